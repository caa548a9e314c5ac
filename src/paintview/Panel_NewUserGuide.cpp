#include "paintview/Panel_NewUserGuide.h"

#include "analytics/DialogEvents.h"
#include "data/DataHelper.h"
#include "data/GlobalData.h"
#include "engine/input/Input.h"
#include "engine/input/WheelPinch.h"
#include "framework/events/Paint.h"
#include "framework/events/Painting.h"
#include "ui/windows/UIManager.h"

namespace vessa {

void Panel_NewUserGuide::ShowView(const std::string& picName)
{
  UIManager::Instance()->ShowWindow<Panel_NewUserGuide>(
      std::make_shared<UIWindowContextData>("picName", picName));
}

void Panel_NewUserGuide::OnInitEnd()
{
  for (int i = 0; i < int(m_guideList.size()); ++i) {
    m_guideList[i]->index = i;
    m_guideList[i]->onGuideFinish = [this](int index) { OnStepFinished(index); };
    m_guideList[i]->GetObject().SetActive(false);
  }
}

void Panel_NewUserGuide::OnAfterShow(UIWindowContextData* showData)
{
  const auto* const picName = OpenedWith<std::string>(showData);
  if (picName && DataHelper::IsPictureHasFinished(*picName))
    return Hide();
  Subscribe(GameResponse::Paint::onFinishAllPaint, &Panel_NewUserGuide::OnFinishAllPaint);
  StatisticsHelper::Send_NewUserGuide("show");
  GlobalData::OfThisRun().IsInPaintGuide = true;
  Enter(0);
}

void Panel_NewUserGuide::OnUpdate()
{
  for (const engine::Touch& touch : Input::GetTouches())
    m_usesMouse = touch.kind == TouchKind::Mouse || WheelPinch::IsOwn(touch);
}

void Panel_NewUserGuide::Enter(int index)
{
  m_raycastMask->SetActive(true);
  m_guideList[index]->usesMouse = m_usesMouse;
  m_guideList[index]->OnEnter([this] { m_raycastMask->SetActive(false); });
}

void Panel_NewUserGuide::OnStepFinished(int index)
{
  StatisticsHelper::Send_NewUserGuide("finish_" + std::to_string(index + 1));
  m_raycastMask->SetActive(true);
  m_guideList[index]->OnExit([this, next = index + 1] {
    if (next < int(m_guideList.size()))
      Enter(next);
    else
      Hide();
  });
}

void Panel_NewUserGuide::OnAfterHide(UIWindowContextData*)
{
  UIManager::Instance()->DestroyWindow(*this);
}

void Panel_NewUserGuide::OnDestroyWindow()
{
  GlobalData::OfThisRun().IsInPaintGuide = false;
  UIBridge::onFinishNewUserGuide.Raise({});
}

}  // namespace vessa
