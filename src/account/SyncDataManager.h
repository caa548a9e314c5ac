#pragma once

#include <deque>
#include <string>
#include <vector>

#include "account/AccountInfoManager.h"
#include "framework/SceneSingleton.h"

namespace vessa {

struct SyncPicFinishArgs;

// Adds finished paintings to this device that so far exist only in the account. Missing catalogue entries are
// requested from the server, at most 2000 at a time.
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
  // Login session to which the queued paintings belong, see PlayerLoginProxy::GetSession()
  int m_session = 0;
  Routine m_routine;
};

}  // namespace vessa
