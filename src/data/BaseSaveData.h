#pragma once

#include "engine/base/Reflect.h"
#include "framework/Engine.h"

namespace vessa {

// Base of saved records. Stores the format version; records of an older version are updated step by step
// after reading.
//
//   struct HatSaveData : BaseSaveData {
//     HatSaveData() : BaseSaveData(2) {}
//     bool DoPatch(int oldVersion, int newVersion) override;
//     std::vector<std::string> hats;
//   };
//   REFLECT_FROM(HatSaveData, BaseSaveData, hats)
struct BaseSaveData {
  int version;

  // targetVersion is the current format version. New records have this version, and so do stored records
  // without a version number.
  explicit BaseSaveData(int targetVersion = 1) : version(targetVersion), m_targetVersion(targetVersion) {}
  virtual ~BaseSaveData() = default;

  // Called after the record was read and before DoPatch() updates it. Overrides can correct invalid values.
  virtual void OnDeSerialize() {}
  // Updates the record from one version to the next. Return false if this isn't possible now; the update is
  // tried again at the next start.
  virtual bool DoPatch(int oldVersion, int newVersion) { return (void)oldVersion, (void)newVersion, true; }
  void Check();

private:
  int m_targetVersion;
};
REFLECT(BaseSaveData, version)

}  // namespace vessa
