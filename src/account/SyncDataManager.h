#pragma once

#include <deque>
#include <string>
#include <vector>

#include "account/AccountInfoManager.h"
#include "framework/SceneSingleton.h"

namespace vessa {

struct SyncPicFinishArgs;

// Brings the works that only the account has: their records come from the server, 2000 at a time.
class SyncDataManager : public SceneSingleton<SyncDataManager> {
public:
  static constexpr std::size_t RequestPicMaxCountOnce = 2000;

protected:
  void OnInit() override;

private:
  using Batch = std::vector<PicSyncInfo>;

  void OnSyncPicFinish(const SyncPicFinishArgs& args);
  static Routine Load(SyncDataManager* self);
  static Routine Save(int session, Batch batch);

  std::deque<Batch> m_picListQueue;
  int m_session = 0;  // whose works they are
  Routine m_routine;
};

}  // namespace vessa
