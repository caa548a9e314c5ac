#include "rewards/PropReactions.h"

#include <algorithm>

#include "app/PopUITaskMananger.h"
#include "data/GlobalData.h"
#include "data/HeldProps.h"
#include "data/UserPropDataProxy.h"
#include "engine/base/PerRun.h"
#include "framework/GameStatus.h"
#include "framework/events/Data.h"
#include "rewards/CommonRewardAnimWindow.h"
#include "rewards/IPropStartWindow.h"
#include "rewards/RewardAniWindow.h"

namespace vessa {

namespace {

enum class Reaction : std::uint8_t {
  Fly,  // from the window that shows them
  List  // one after the other
};

// All other reasons open nothing by themselves: whoever pays wishes for a flight (PropChangeWish), his
// feature shows the rewards, or the painting screen counts them.
constexpr std::pair<PropChangedReason, Reaction> reactions[] = {
    {PropChangedReason::DeepLinkReward, Reaction::List},
    {PropChangedReason::FeatureReward, Reaction::Fly},
    {PropChangedReason::FeatureReward_Story, Reaction::Fly},
    {PropChangedReason::EasterActivity, Reaction::Fly},
    {PropChangedReason::CheckIn, Reaction::Fly}};

using ShowView = PopUITaskMananger::ShowView;

// What was paid is always told.
void Queue(PopWindowScene scene, std::string_view className, const ShowView& show)
{
  const auto held = std::make_shared<HeldProps>();
  PopUITaskMananger::Instance()->AddWindow(
      scene, className, [] { return true; }, [show, held] { return show(); }, PopUpKind::Answer);
}

// Nothing covers a picture that somebody paints.
void Open(std::string_view className, const ShowView& show)
{
  if (GameStatus::isInPainting)
    Queue(PopWindowScene::Main, className, show);
  else
    show();
}

BaseWindow* ShowFlight()
{
  return RewardAniWindow::ShowView();
}

BaseWindow* ShowList(std::vector<CommonRewardAnimWindow::RewardItemData> rewards)
{
  IPropStartWindow* const start = FindPropStartWindow();
  for (auto& reward : rewards) {
    if (const SceneObject* const icon = start ? start->GetStartRect(reward.ItemType) : nullptr)
      reward.ShowObjInitPos = icon->GetWorldPosition();
  }
  BaseWindow* const window = CommonRewardAnimWindow::ShowView(std::move(rewards));
  if (start)
    start->OnFinishAni();
  return window;
}

struct Listener : Tracked {
  void OnPropCountChanged(const PropCountChangedArgs& args)
  {
    const auto reaction =
        std::ranges::find(reactions, args.reason, &std::pair<PropChangedReason, Reaction>::first);
    std::vector<CommonRewardAnimWindow::RewardItemData> gains;
    for (const PropCountChangedInfo& change : args.changeList) {
      if (change.count_new > change.count_old)
        gains.push_back({.ItemType = change.type, .ItemGetNum = change.count_new - change.count_old});
    }
    if (reaction == std::end(reactions) || gains.empty() || !GlobalData::OfThisRun().dataInitFinished)
      return;
    if (reaction->second == Reaction::Fly)
      Open(RewardAniWindow::className, &ShowFlight);
    else
      Open(CommonRewardAnimWindow::className, [gains] { return ShowList(gains); });
  }
};
PerRun<Listener> listener;

// For those who ask for it with any reason: one flight takes all that wait.
void QueueFlight(PropChangedReason)
{
  PopUITaskMananger& queues = *PopUITaskMananger::Instance();
  PopWindowScene scene{};
  if (GameStatus::isInPainting || !queues.GetActiveScene(scene))
    scene = PopWindowScene::Main;
  if (!queues.IsExistWindow(scene, RewardAniWindow::className))
    Queue(scene, RewardAniWindow::className, &ShowFlight);
}

}  // namespace

void PropReactions::Begin()
{
  PropOwners::ShowRewardAnimation.Fill(&QueueFlight);
  GameResponse::Data::onPropCountChanged.Subscribe(&*listener, &Listener::OnPropCountChanged);
}

}  // namespace vessa
