#pragma once

#include <vector>

#include "data/Props.h"
#include "engine/base/Ref.h"
#include "framework/DataSets.h"

namespace vessa {

struct PropCountChangedInfo;

// The numbers of hints, tokens and buckets that counters on the screen show. Spent props are subtracted at
// once. New props are added at the end of the frame, but later if an animation carries them to the counter
// (see HeldProps).
class ShowProxy : public IDataSet, public Tracked {
public:
  static ShowProxy* Get() { return DataSets<LocalData>::Get<ShowProxy>(LocalData::ShowProxy); }

  void Init() override;

  int GetCount(PropType type) const;
  void Add(PropType type, int count);  // changes the shown number, but never beyond the real one
  void Sync(PropType type);
  void SyncAllData();
  void Follow(const std::vector<PropCountChangedInfo>& changes);
  void CatchUp();  // Updates all numbers at the end of this frame, unless a HeldProps object exists then.

private:
  void SetCount(PropType type, int count);
  static Routine SyncAtEndOfFrame(ShowProxy* self);

  int m_counts[3] = {};  // indexed by PropType
  Routine m_catchingUp;
};

}  // namespace vessa
