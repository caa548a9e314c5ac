#pragma once

#include "engine/base/Reflect.h"
#include "framework/Engine.h"

namespace vessa {

// What saved records have in common: the version of their form. Older ones are brought up to it, step by
// step, when they are read.
//
//   struct HatSaveData : BaseSaveData {
//     HatSaveData() : BaseSaveData(2) {}
//     bool DoPatch(int oldVersion, int newVersion) override;
//     std::vector<std::string> hats;
//   };
//   REFLECT_FROM(HatSaveData, BaseSaveData, hats)
struct BaseSaveData {
  int version;

  // A new record is of the target version; so is one that was stored without a version.
  explicit BaseSaveData(int targetVersion = 1) : version(targetVersion), m_targetVersion(targetVersion) {}
  virtual ~BaseSaveData() = default;

  virtual void OnDeSerialize() {}  // after it was read
  // One step from an old version to the next. False: it can't be done now, and comes again at the next start.
  virtual bool DoPatch(int oldVersion, int newVersion) { return (void)oldVersion, (void)newVersion, true; }
  void Check();

private:
  int m_targetVersion;
};
REFLECT(BaseSaveData, version)

}  // namespace vessa
