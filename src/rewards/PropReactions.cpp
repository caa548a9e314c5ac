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
  Fly,  // RewardAniWindow: props fly from the window that shows them
  List  // CommonRewardAnimWindow: props fly one after the other
};

// Changes of props for any other reason open no window automatically. In these cases the caller requests an
// animation (PropChangeWish), the feature shows its rewards itself, or the painting screen does.
constexpr std::pair<PropChangedReason, Reaction> reactions[] = {
    {PropChangedReason::DeepLinkReward, Reaction::List},
    {PropChangedReason::FeatureReward, Reaction::Fly},
    {PropChangedReason::FeatureReward_Story, Reaction::Fly},
    {PropChangedReason::EasterActivity, Reaction::Fly},
    {PropChangedReason::CheckIn, Reaction::Fly}};

using ShowView = PopUITaskMananger::ShowView;

// Queues a window that shows paid rewards. It opens as soon as its turn comes, because it is a
// PopUpKind::Answer.
void Queue(PopWindowScene scene, std::string_view className, const ShowView& show)
{
  const auto held = std::make_shared<HeldProps>();
  PopUITaskMananger::Instance()->AddWindow(
      scene, className, [] { return true; }, [show, held] { return show(); }, PopUpKind::Answer);
}

// Shows the window now, or after painting if the player is painting.
void Open(std::string_view className, const ShowView& show)
{
  if (GameStatus::isInPainting)
    Queue(PopWindowScene::Main, className, show);
  else
    show();
}

// Returns null if the counters have already shown the new props.
BaseWindow* ShowFlight()
{
  return RewardAniWindow::HasWork() ? RewardAniWindow::ShowView() : nullptr;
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

// Shows the animation that "reactions" lists when the player has got hints, tokens or buckets.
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

// Queues a RewardAniWindow, whatever the reason. If one is already queued, that one shows these props, too.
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
