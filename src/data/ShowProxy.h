#pragma once

#include "data/Props.h"
#include "engine/Ref.h"
#include "framework/DataSets.h"

namespace vessa {

struct DataInitFinishArgs;
struct SyncShowProxyArgs;

// The counts of props as the counters show them. Spending shows at once; what the player gets shows when its
// animation lands.
class ShowProxy : public IDataSet, public Tracked {
public:
  static ShowProxy* Get() { return DataSets<LocalData>::Get<ShowProxy>(LocalData::ShowProxy); }

  void Init() override;

  int GetCount(PropType type) const;
  void Add(PropType type, int count);  // never more than there are
  void Sync(PropType type);
  void SyncAllData();

private:
  void OnDataInitFinish(const DataInitFinishArgs&) { SyncAllData(); }
  void OnSyncShowProxy(const SyncShowProxyArgs& args);

  int m_counts[3] = {};  // by PropType
};

}  // namespace vessa
