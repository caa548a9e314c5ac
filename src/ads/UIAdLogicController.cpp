#include "ads/UIAdLogicController.h"

#include <memory>

#include "ads/AdManager.h"
#include "analytics/AdEvents.h"
#include "config/ServerConfigHelper.h"
#include "ui/MessageBox.h"

namespace vessa {

using namespace StatisticsHelper;

namespace {

using Moment = AdManager::Moment;

// One ad for one request, from the first report to the answer.
class Showing : public std::enable_shared_from_this<Showing> {
public:
  explicit Showing(const ScreenOpeners::VideoRequest& request) : m_request(request) {}

  void WatchVideo();

private:
  void OnVideo(Moment moment);
  void Start() const
  {
    if (m_request.onStart)
      m_request.onStart();
  }
  void Pay()
  {
    if (const auto onWatched = std::exchange(m_request.onWatched, nullptr))
      onWatched();
  }
  void End(bool success)
  {
    if (const auto onEnd = std::exchange(m_request.onEnd, nullptr))
      onEnd(success);
  }
  void Report(Action_ShowAd action, Object_ShowAd object) const
  {
    Send_ShowAd(m_request.picName, action, object, m_request.scene);
  }
  // Whoever has just paid with a video is left alone for a while.
  bool StartsCooldown() const
  {
    return m_request.scene == Scenes_ShowAd::unlock_pic || ServerConfigHelper::Get_reward_ad_cd_trigger();
  }

  ScreenOpeners::VideoRequest m_request;
};

void Showing::WatchVideo()
{
  using enum Action_ShowAd;
  Report(try_to_show, Object_ShowAd::reward);
  AdManager& ads = *AdManager::Instance();
  if (!ads.CanWatchVideoAD())
    return End(false);
  Start();
  Report(show, Object_ShowAd::reward);
  const auto listener = [self = shared_from_this()](Moment moment) { self->OnVideo(moment); };
  if (!ads.WatchVideoAD(StartsCooldown(), listener))
    End(false);
}

void Showing::OnVideo(Moment moment)
{
  switch (moment) {
    case Moment::Shown:
      return;
    case Moment::Watched:
      Report(Action_ShowAd::show_success, Object_ShowAd::reward);
      Pay();
      return End(true);
    case Moment::Refused:
      Report(Action_ShowAd::show_failed, Object_ShowAd::reward);
      return End(false);
    case Moment::BrokenOff:
    case Moment::GivenUp:
      return End(false);
  }
}

}  // namespace

void UIAdLogicController::PlayVideo(const ScreenOpeners::VideoRequest& request)
{
  AdManager& ads = *AdManager::Instance();
  if (ads.IsShowingAD())
    return request.onEnd(false);
  if (!ads.CanWatchVideoAD()) {
    MessageBox::ShowNetError(&ads);
    return request.onEnd(false);
  }
  std::make_shared<Showing>(request)->WatchVideo();
}

}  // namespace vessa
