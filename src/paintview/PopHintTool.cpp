#include "paintview/PopHintTool.h"

#include "analytics/AdEvents.h"
#include "analytics/ToolEvents.h"
#include "app/TokenOrVideo.h"
#include "data/DataHelper.h"
#include "data/GamePrefs.h"
#include "data/GlobalData.h"
#include "data/ServerConfigHelper.h"
#include "engine/scene/Motion.h"
#include "framework/events/Common.h"
#include "paint/PaintController.h"
#include "paintview/PaintViewHost.h"
#include "paintview/PopRewardChecker.h"
#include "ui/screen/GameUtilUI.h"

namespace vessa {

using namespace StatisticsHelper;

static constexpr float slideTime = 0.2f;

void PopHintTool::OnWindowInitEnd()
{
  m_originPosition = m_root->GetPosition();
  Subscribe(m_btn->onClick, &PopHintTool::OnClick);
}

void PopHintTool::OnWindowBeforeShow(UIWindowContextData*)
{
  m_root->SetActive(false);
  const PaintTextureData* const picture = PaintController::Instance()->GetCurrentPaintTextureData();
  m_isInTopBar = m_placeInTopBar && GameUtil::IsIPad() && picture && !picture->IsWallpaper();
  m_root->SetParent(m_isInTopBar ? *m_placeInTopBar : GetObject());
  m_shownPopRewardCount = 0;
  SubscribeWhileShown(GameResponse::Common::onTriggerPopReward, &PopHintTool::OnTriggerPopReward);
  PopRewardChecker::Instance()->StartCheck();
}

void PopHintTool::OnWindowBeforeHide(UIWindowContextData*)
{
  PopRewardChecker::Instance()->StopCheck();
  m_motion.Kill();
}

// Whether the button may appear. Unless the server says otherwise, only players who have watched a video for
// a hint before get the offer.
bool PopHintTool::IsWanted() const
{
  const PaintViewHost* const view = PaintViewHost::Instance();
  return view && !view->IsInNewUserGuide() &&
         GlobalData::activeDayCount >= ServerConfigHelper::GetPopHintShowDayCount() &&
         (ServerConfigHelper::GetHint2FirstVideoABTest() ||
          GamePrefs::GetBool(GamePrefsKey::IsActivatePopReward)) &&
         DataHelper::GetPropCount(PropType::Hint) <= ServerConfigHelper::GetPopHintLimitTest() &&
         m_shownPopRewardCount < ServerConfigHelper::GetPopRewardShowCount();
}

Vec2 PopHintTool::GetOutside() const
{
  const Vec2 way = m_isInTopBar ? Vec2{0, 1} : Vec2{-1, 0};
  return m_originPosition + way * (m_root->GetRect().Size() + Vec2{50, 50});
}

void PopHintTool::OnTriggerPopReward(const TriggerPopRewardArgs& args)
{
  if (!IsWanted())
    return;
  ++m_shownPopRewardCount;
  m_progress->SetFill(1);
  m_root->SetPosition(GetOutside());
  m_root->SetActive(true);
  m_btn->SetInteractable(true);
  m_motion.Kill();
  m_motion = Tween()
                 .Append(MoveTo(*m_root, m_originPosition, slideTime))
                 .Append(FillTo(*m_progress, 0, args.duration).With(Ease::Linear))
                 .OnComplete([this] { OnTimeEnd(); });
  Send_HintPopup_PaintView(Action_Hint::show);
}

void PopHintTool::OnTimeEnd()
{
  PopRewardChecker::Instance()->RecordUseStatus(false);
  Leave();
}

void PopHintTool::Leave()
{
  m_btn->SetInteractable(false);
  m_motion.Kill();
  m_motion = Tween().Append(MoveTo(*m_root, GetOutside(), slideTime)).OnComplete([this] {
    m_root->SetActive(false);
  });
}

void PopHintTool::OnClick()
{
  PopRewardChecker::Instance()->RecordUseStatus(true);
  Send_HintPopup_PaintView(Action_Hint::click);
  const auto give = [](TokenOrVideo::Paid) {
    return DataHelper::AddPropCount(2, PropType::Hint, PropChangedReason::PopVideo,
                                    {.opensRewardWindow = true, .savesAtOnce = true});
  };
  TokenOrVideo::Ask(this, {.label = "Hint",
                           .scene = Scenes_ShowAd::hint_pop,
                           .picName = PaintController::Instance()->GetCurrentPicNameID(),
                           .give = give,
                           .thing = "reward/hint",
                           .question = "Two more hints?"});
  Leave();
}

}  // namespace vessa
