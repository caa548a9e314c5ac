#include "paintview/HintTool.h"

#include "analytics/AdEvents.h"
#include "analytics/StatisticsProxy.h"
#include "analytics/ToolEvents.h"
#include "app/TokenOrVideo.h"
#include "data/DataHelper.h"
#include "data/GamePrefs.h"
#include "data/GlobalData.h"
#include "data/ShowProxy.h"
#include "engine/scene/Canvas.h"
#include "framework/Ask.h"
#include "framework/ScreenOpeners.h"
#include "framework/events/Common.h"
#include "framework/events/Data.h"
#include "framework/events/Paint.h"
#include "framework/events/Painting.h"
#include "paint/PaintController.h"
#include "paintview/BlockItem.h"
#include "paintview/PaintHint.h"
#include "paintview/ToolGuides.h"
#include "ui/screen/UITweenHelper.h"
#include "ui/texts/StaticToolUI.h"
#include "ui/windows/AfterQuiet.h"
#include "ui/windows/UIManager.h"

namespace vessa {

using namespace StatisticsHelper;

void HintTool::OnWindowInitEnd()
{
  m_btn->SetClickInterval(0.5f);
  Subscribe(m_btn->onClick, &HintTool::OnClick);
}

void HintTool::OnWindowBeforeShow(UIWindowContextData*)
{
  m_flyingIcon->SetActive(false);
  if (ShowProxy* const shown = ShowProxy::Get())
    shown->SyncAllData();  // also counts hints whose reward animation is still due
  m_newCount = DataHelper::GetPropCount_Show(PropType::Hint);
  ShowCount(m_newCount);
  SubscribeWhileShown(GameResponse::Common::onAdReadyChanged, &HintTool::OnAdReadyChanged);
  SubscribeWhileShown(GameResponse::Data::onShowProxyChanged, &HintTool::OnShowProxyChanged);
  SubscribeWhileShown(GameResponse::Paint::onPaintRoom, &HintTool::OnPaintRoom);
  SubscribeWhileShown(GameResponse::Paint::onPaintHint, &HintTool::OnPaintHint);
}

void HintTool::OnWindowBeforeHide(UIWindowContextData*)
{
  m_counting.Kill();
  m_reminder.Stop();
  m_isNewUserMode = false;
}

void HintTool::ShowCount(int count)
{
  using enum ZephTools::CoinsDisplayType;
  m_count = count;
  const bool costsVideo = count < 1 && ScreenOpeners::IsVideoReady();
  ZephTools::SetCoinsCountDisplay(m_lb_count,
                                  m_isNewUserMode ? Free
                                  : costsVideo    ? AD
                                                  : Count,
                                  count, m_countDisplayBGRect.Get());
}

void HintTool::OnAdReadyChanged(bool, UICustomAdType type)
{
  if (m_count < 1 && type == UICustomAdType::VideoAd)
    ShowCount(m_count);
}

void HintTool::SetNewUserMode(bool isNewUserMode)
{
  m_isNewUserMode = isNewUserMode;
  ShowCount(m_count);
}

// Flies the icon of a new hint to the button, then changes the number on the label.
void HintTool::OnShowProxyChanged()
{
  const int old = std::exchange(m_newCount, DataHelper::GetPropCount_Show(PropType::Hint));
  if (m_newCount == old)
    return;
  m_counting.Kill();
  m_flyingIcon->SetActive(false);
  if (m_newCount < old)
    return ShowCount(m_newCount);
  m_flyingIcon->SetActive(true);
  m_flyingIcon->SetScale(1);  // each flight leaves the icon smaller
  m_flyingIcon->SetWorldPosition(GetObject().GetAbove<Canvas>()->GetObject().GetWorldPosition());
  UITweenHelper::DoAnchorPathToTargetPos(m_flyingIcon.Get(), {}, Ease::InOutCirc, [this] {
    m_flyingIcon->SetActive(false);
    m_counting =
        Tween(float(m_count), float(m_newCount), 0.4f, [this](float count) { ShowCount(int(count)); });
  });
}

void HintTool::OnClick()
{
  PaintViewHost* const view = PaintViewHost::Instance();
  const PaintController* const controller = PaintController::InstanceNotAutoCreate();
  PaintHint* const hint = controller ? controller->GetSide<PaintHint>() : nullptr;
  if (!view || !hint)
    return;
  const BlockItem* const colour = view->GetCurSelBlockItem();
  if (!colour)
    return view->DoRemindSelBlock();
  if (hint->GetCanHintState() == PaintHintAvailableState::AlreadyHint)
    return hint->PlayHintEffectOnLastHintRoom();
  if (!hint->CanHint(colour->GetGroupID()))
    return;
  if (m_isNewUserMode) {
    if (UseHint())
      SetNewUserMode(false);
  } else if (DataHelper::GetPropCount(PropType::Hint) < 1) {
    Pay();
  } else if (UseHint()) {
    DataHelper::AddPropCount(-1, PropType::Hint, PropChangedReason::Use);
    Send_UseTool(Object_UseTool::hint, Status_UseTool::balance);
  }
}

// Moves the view to an unpainted area of the selected colour. Returns false if that isn't possible; the
// player then keeps the hint.
bool HintTool::UseHint(bool isPaidByVideo)
{
  const PaintViewHost* const view = PaintViewHost::Instance();
  const BlockItem* const colour = view ? view->GetCurSelBlockItem() : nullptr;
  if (!colour)
    return false;
  const PaintHint& hint = *PaintController::Instance()->GetSide<PaintHint>();
  const int used = hint.GetUseHintCount();
  UIBridge::onClickHelpGame.Raise({.groupId = colour->GetGroupID(), .isPaidByVideo = isPaidByVideo});
  if (hint.GetUseHintCount() == used)
    return false;
  DataHelper::AddAchievementFinishCount(1, AchievementRewardType::UseHint, -1);
  return true;
}

void HintTool::Pay()
{
  using TokenOrVideo::Paid;
  const int picture = PaintController::Instance()->GetPictureNumber();
  const auto use = [self = Ref(this), picture](bool isPaidByVideo) {
    const bool isHere =
        self && PaintViewHost::Instance() && PaintController::Instance()->GetPictureNumber() == picture;
    return isHere && self->UseHint(isPaidByVideo);
  };
  const auto give = [use](Paid paid) {
    if (paid == Paid::Token)
      return use(false);
    GamePrefs::SetBool(GamePrefsKey::IsActivatePopReward, true);
    if (use(true))
      Send_AddProp(Object_GetTool::hint, Source_AddProp::hint_ad);
    else  // the hint couldn't be used, so the player keeps it for later
      DataHelper::AddPropCount(1, PropType::Hint, PropChangedReason::WatchVideo, {.savesAtOnce = true});
    Send_UseTool(Object_UseTool::hint, Status_UseTool::ad_ready);
    return true;
  };
  const auto hasVideo = std::make_shared<bool>(false);
  TokenOrVideo::Ask(this, {.label = "Hint",
                           .scene = Scenes_ShowAd::click_hint,
                           .picName = PaintController::Instance()->GetCurrentPicNameID(),
                           .give = give,
                           .onEnd =
                               [hasVideo](Paid paid) {
                                 if (*hasVideo && paid == Paid::Nothing)
                                   Send_UseTool(Object_UseTool::hint, Status_UseTool::no_ad);
                               },
                           .thing = "reward/hint",
                           .question = "One more hint?",
                           .onVideoStart = [hasVideo] { *hasVideo = true; }});
}

static bool HasEverUsedHint()
{
  return Ask(&StatisticsProxy::GetUseHintTotalCount) > 0;
}

// Shows the guide to the hint button once, when a player who has never used a hint pauses for 3 seconds and
// the button is visible.
void HintTool::OnPaintRoom(const PaintRoomArgs& args)
{
  if (args.result != PaintResultType::Success || GlobalData::OfThisRun().IsInPaintGuide ||
      GamePrefs::GetBool(GamePrefsKey::HasTipHintToolSpecialAni) || HasEverUsedHint())
    return;
  m_reminder.Stop();
  m_reminder = Run(AfterQuiet("Panel_PaintView", 3, [] {
    const bool canHint = DataHelper::GetPropCount(PropType::Hint) > 0 || ScreenOpeners::IsVideoReady();
    if (!canHint || !PaintViewHost::Instance()->IsHintShow() ||
        PaintController::Instance()->GetIsFinishAllPaint())
      return;
    GamePrefs::SetBool(GamePrefsKey::HasTipHintToolSpecialAni, true);
    UIManager::Instance()->ShowWindow<Panel_Guide_Hint>();
  }));
}

void HintTool::OnPaintHint()
{
  m_reminder.Stop();
  GamePrefs::SetBool(GamePrefsKey::HasTipHintToolSpecialAni, true);
}

}  // namespace vessa
