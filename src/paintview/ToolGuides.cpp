#include "paintview/ToolGuides.h"

#include "data/ServerConfigHelper.h"
#include "engine/base/Clock.h"
#include "framework/CInput.h"
#include "framework/GameEvents.h"
#include "framework/events/Painting.h"
#include "ui/texts/LocalizationAgent.h"

namespace vessa {

void ToolGuide::OnInit()
{
  guideBeginAct = [this](int) {
    const Rect hole = GetBounds();
    m_circleBorder->SetPosition(hole.Center());
    m_rect_hand->SetPosition({hole.Center().x, hole.Center().y - 50});
    m_rect_tip->SetPosition({0, hole.y - 450});
  };
}

void Panel_Guide_Hint::OnBeforeShow(UIWindowContextData* showData)
{
  ToolGuide::OnBeforeShow(showData);
  m_playerClick = false;
  m_preShowTime = Clock::GameTime();
  SubscribeWhileShown(UIBridge::OnPaintViewHide, &Panel_Guide_Hint::OnPaintViewHide);
}

void Panel_Guide_Hint::OnUpdate()
{
  if (!IsShown() || m_playerClick)
    return;
  const double shownFor = Clock::GameTime() - m_preShowTime;
  const bool isTouched = CInput::touchCount() > 0 || CInput::GetMouseButtonDown();
  m_playerClick = shownFor >= 3 || (isTouched && shownFor > 1);
  if (m_playerClick)
    Hide();
}

void Panel_Guide_Bucket::OnInit()
{
  ToolGuide::OnInit();
  guideFailedAct = [](int) {
    UIBridge::OnBucketGuide.Raise(false);
    eventOf<AppEventType::GUIDE_NEXT_STEP>.Raise();
  };
}

void Panel_Guide_Bucket::SetStages()
{
  AddStep(
      nullptr, "Guide_Bucket", GuideType::EnForce, [] { UIBridge::OnBucketGuide.Raise(true); }, true);
}

void Panel_Guide_Bucket::OnBeforeShow(UIWindowContextData* showData)
{
  ToolGuide::OnBeforeShow(showData);
  m_rect_tip->GetAllBelow<LocalizationAgent>()[0]->SetText(
      "Paints {0} areas at once. Try it for free!", {std::to_string(ServerConfigHelper::BucketShotNum())});
  UIBridge::OnBucketGuideBeforeShow.Raise();
}

}  // namespace vessa
