#pragma once

#include "activities/common/ActivityKinds.h"
#include "data/DataProxy.h"

namespace vessa {

// Opens and closes the timed activities, and keeps what the player has done in them: one JSON object in which
// each kind has a member of its own. Members that no kind knows stay as they are.
class CommonActivityDataProxy : public VitalDataProxy {
public:
  CommonActivityDataProxy() : VitalDataProxy("CommonActivityDataProxy") {}
  static CommonActivityDataProxy* Get();  // null before its data set was made

  void Load() override;

  // Takes over from another device the records that are further.
  void MergeData(const JsonValue& stored);
  const JsonValue& GetSaveData() const { return m_saveData; }

private:
  JsonValue m_saveData;
};

}  // namespace vessa
