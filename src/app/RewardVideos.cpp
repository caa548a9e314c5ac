/*
 * Plays reward videos through SDKManager and joins its separate callbacks for success and failure
 * into one answer, with a report at the start and at the end. Play() sets both callbacks before it
 * requests the video, so that an immediate result isn't lost.
 */
#include "app/RewardVideos.h"

#include "analytics/AdEvents.h"
#include "sdk/SDKManager.h"

namespace vessa {

using namespace StatisticsHelper;

bool RewardVideos::IsReady()
{
  return SDKManager::Instance()->IsCanPlayVideo("");
}

void RewardVideos::Play(const Tracked* owner, const std::string& picName, Scenes_ShowAd scene,
                        ScreenOpeners::Answer onFinish)
{
  SDKManager& sdk = *SDKManager::Instance();
  sdk.mPlayFailed.Call();
  const auto end = [=](bool success) {
    SDKManager& phone = *SDKManager::Instance();
    // Both are cleared before onFinish, so that it can start another video without losing the new
    // callbacks.
    phone.PlayVideoComplete.Clear();
    phone.mPlayFailed.Clear();
    Send_ShowAd(picName, success ? Action_ShowAd::show_success : Action_ShowAd::show_failed,
                Object_ShowAd::reward, scene);
    if (onFinish)
      onFinish(success);
  };
  sdk.PlayVideoComplete.Set(owner, [end] { end(true); });
  sdk.mPlayFailed.Set(owner, [end] { end(false); });
  Send_ShowAd(picName, Action_ShowAd::show, Object_ShowAd::reward, scene);
  sdk.ShowRewardVideo("");
}

}  // namespace vessa
