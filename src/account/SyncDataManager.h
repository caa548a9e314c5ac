#pragma once

#include <deque>
#include <string>
#include <vector>

#include "account/AccountInfoManager.h"
#include "framework/SceneSingleton.h"

namespace vessa {

struct SyncPicFinishArgs;

// Adds works that exist only in the account to this device. Their catalogue entries are requested from the
// server, at most 2000 at a time.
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
  int m_session = 0;  // login session to which the queued works belong, see PlayerLoginProxy::GetSession()
  Routine m_routine;
};

}  // namespace vessa
