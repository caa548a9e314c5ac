#pragma once

#include <vector>

#include "data/Props.h"
#include "engine/base/Ref.h"
#include "framework/DataSets.h"

namespace vessa {

struct DataInitFinishArgs;
struct PropCountChangedInfo;

// The counts of props as the counters show them. Spending shows at once; what the player gets waits as long
// as HeldProps live, and shows when its animation lands.
class ShowProxy : public IDataSet, public Tracked {
public:
  static ShowProxy* Get() { return DataSets<LocalData>::Get<ShowProxy>(LocalData::ShowProxy); }

  void Init() override;

  int GetCount(PropType type) const;
  void Add(PropType type, int count);  // never more than there are
  void Sync(PropType type);
  void SyncAllData();
  void Follow(const std::vector<PropCountChangedInfo>& changes);
  void CatchUp();  // at the end of this frame, unless there are HeldProps by then

private:
  void OnDataInitFinish(const DataInitFinishArgs&) { SyncAllData(); }
  void SetCount(PropType type, int count);
  static Routine SyncAtEndOfFrame(ShowProxy* self);

  int m_counts[3] = {};  // by PropType
  Routine m_catchingUp;
};

}  // namespace vessa
