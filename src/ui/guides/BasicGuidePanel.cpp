#include "ui/guides/BasicGuidePanel.h"

#include "data/DataHelper.h"
#include "engine/app/Application.h"
#include "framework/GameEvents.h"
#include "ui/screen/UITweenHelper.h"

namespace vessa {

void BasicGuidePanel::OnBeforeShow(UIWindowContextData*)
{
  SubscribeWhileShown(eventOf<AppEventType::GUIDE_CLICK_MASK_>, &BasicGuidePanel::OnClickGuideMask);
  SubscribeWhileShown(eventOf<AppEventType::GUIDE_NEXT_STEP>, &BasicGuidePanel::OnNextStep);
  guideMask->Init();
  guideMask->SetPointDownAct([this](bool onTarget) {
    m_recordPointDownIndex = m_step;
    if (guidePointDown)
      guidePointDown(onTarget, m_step);
  });
  m_recordPointDownIndex = m_step = -1;
  m_stageList.clear();
  SetStages();
  NextStep();
  UITweenHelper::DoFadeIn(&GetObject(), {}, 0.2f);
}

void BasicGuidePanel::OnBeforeHide(UIWindowContextData*)
{
  m_stageList.clear();
  m_step = -1;
}

void BasicGuidePanel::AddStep(std::shared_ptr<Sprite> maskTexture, std::string targetName,
                              GuideType guideType, std::function<void()> successAct, bool autoNextStep)
{
  m_stageList.push_back(
      {true, std::move(targetName), guideType, std::move(maskTexture), std::move(successAct), autoNextStep});
}

void BasicGuidePanel::AddStep(GuideType guideType, std::function<void()> successAct, bool autoNextStep)
{
  m_stageList.push_back({false, {}, guideType, {}, std::move(successAct), autoNextStep});
}

const BasicGuidePanel::GuideStage* BasicGuidePanel::GetCurrentStage() const
{
  return m_step >= 0 && m_step < int(m_stageList.size()) ? &m_stageList[m_step] : nullptr;
}

void BasicGuidePanel::NextStep()
{
  ++m_step;
  const GuideStage* const stage = GetCurrentStage();
  if (!stage) {
    DataHelper::AddGuideStep(GetObject().name);
    return Hide();
  }
  if (stage->needOperateMask)
    PlaceTarget(*stage);
  if (guideBeginAct)
    guideBeginAct(m_step);
}

void BasicGuidePanel::PlaceTarget(const GuideStage& stage)
{
  const bool hasTarget = stage.guideType != GuideType::AlwaysPass && !stage.targetName.empty();
  SceneObject* const target = hasTarget ? Application::Current()->Find(stage.targetName) : nullptr;
  if (target && stage.maskTexture)
    guideMask->SetSprite(stage.maskTexture);
  guideMask->SetTarget(target);
}

void BasicGuidePanel::OnClickGuideMask(bool isHit)
{
  const GuideStage* stage = GetCurrentStage();
  if (!stage)
    return;
  if (!isHit) {
    if (guideFailedAct && m_recordPointDownIndex == m_step)
      guideFailedAct(m_step);
    return;
  }
  if (const auto act = stage->successAct)
    act();
  stage = GetCurrentStage();  // the action may have ended the guide
  if (!stage)
    return;
  const bool autoNextStep = stage->autoNextStep;
  if (guideSuccessAct)
    guideSuccessAct(m_step);
  if (autoNextStep)
    NextStep();
}

void BasicGuidePanel::OnAndroidBackDown()
{
  const GuideStage* const stage = GetCurrentStage();
  if (stage && stage->guideType == GuideType::AlwaysPass)
    NextStep();
}

}  // namespace vessa
