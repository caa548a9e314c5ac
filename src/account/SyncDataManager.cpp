#include "account/SyncDataManager.h"

#include "account/AccountDeletion.h"
#include "account/PlayerLoginProxy.h"
#include "data/DataHelper.h"
#include "data/PlayerDataProxy.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "framework/ScreenOpeners.h"
#include "framework/events/Data.h"
#include "net/AskUntilAnswered.h"
#include "net/NetConfigDataLoadHelper.h"
#include "paint/PaintController.h"

namespace vessa {

void SyncDataManager::OnInit()
{
  GameResponse::Data::onSyncPicFinish.Subscribe(this, &SyncDataManager::OnSyncPicFinish);
}

void SyncDataManager::OnSyncPicFinish(const SyncPicFinishArgs& args)
{
  const int session = PlayerLoginProxy::Get()->GetSession();
  if (std::exchange(m_session, session) != session) {
    m_routine.Stop();
    m_picListQueue.clear();
  }
  const Batch& pictures = args.pics_downloaded;
  for (std::size_t i = 0; i < pictures.size(); i += RequestPicMaxCountOnce)
    m_picListQueue.emplace_back(pictures.begin() + i,
                                pictures.begin() + std::min(i + RequestPicMaxCountOnce, pictures.size()));
  Log::Info(Format("SyncDataManager.__OnSyncPicFinish total({0}) queue({1})", pictures.size(),
                   m_picListQueue.size()));
  if (m_routine.IsDone())
    m_routine = Run(Load(this));
}

// Adds the queued paintings to this device. Requests the catalogue entries that this device doesn't have yet.
Routine SyncDataManager::Load(SyncDataManager* self)
{
  for (; !self->m_picListQueue.empty(); self->m_picListQueue.pop_front()) {
    if (PlayerLoginProxy::Get()->GetSession() != self->m_session)
      co_return;  // The remaining paintings belong to a player who has signed out.
    const Batch batch = self->m_picListQueue.front();
    std::vector<std::string> unknown;
    for (const PicSyncInfo& picture : batch) {
      if (!DataHelper::GetGenericPicData(picture.picNameID))
        unknown.push_back(picture.picNameID);
    }
    Log::Info(Format("SyncDataManager.__LoadPictureFromNet list_count({0}) pic_count({1})", batch.size(),
                     unknown.size()));
    if (!unknown.empty()) {
      const Routine request = AskUntilAnswered("SyncPic", 60, [self, unknown](auto onAnswer) {
        NetConfigDataLoadHelper::LoadMultiPicture(
            self, unknown, MultiPicFromType::SyncPic,
            [onAnswer](NetLoadResponseType result, const FinishLoadPictureConfigArgs*) { onAnswer(result); });
      });
      co_yield request;
      co_yield Frames{1};  // The catalogue stores the answer in the meantime.
    }
    const Routine save = Save(self->m_session, batch);
    co_yield save;
    co_yield Seconds{0.2};
  }
}

// Whether the player is opening or painting the picture. Its first strokes may not be saved yet.
static bool IsOpen(const std::string& picName)
{
  const PaintController* const painting = PaintController::InstanceNotAutoCreate();
  return (painting && painting->GetCurrentPicNameID() == picName) ||
         ScreenOpeners::GetPictureLoadState(picName) != PictureLoadState::Idle;
}

Routine SyncDataManager::Save(int session, Batch batch)
{
  constexpr std::size_t worksInFrame = 50;
  PlayerDataProxy& player = *PlayerDataProxy::Get();
  for (std::size_t i = 0; i < batch.size(); ++i) {
    co_yield Until{[] { return !AccountDeletion::IsPending(); }};
    if (PlayerLoginProxy::Get()->GetSession() != session)
      co_return;
    const auto& [name, time] = batch[i];
    // Pictures that the player has started or deleted on this device since the merge aren't changed. Pictures
    // that are open or not in the server's catalogue are skipped; the next merge lists them again.
    if (!DataHelper::GetMyPic(name) && !IsOpen(name) && !player.IsPicDeleted(name, time) &&
        DataHelper::GetGenericPicData(name))
      player.SaveFinishedPicBySync(name, time);
    if (i % worksInFrame == worksInFrame - 1)
      co_yield Frames{1};
  }
  co_yield Frames{1};
  player.WriteToFile();
  GameResponse::Data::onMyPictureSyncFinish.Raise({});
}

}  // namespace vessa
