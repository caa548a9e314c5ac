#include "ui/windows/Panel_CommonTipView.h"

#include "engine/input/Input.h"
#include "ui/screen/UIConst.h"
#include "ui/windows/UIManager.h"

namespace vessa {

void Panel_CommonTipView::ShowView(const std::string& tipStrKey, bool keepLoading, float showTime)
{
  UIManager* const manager = UIManager::Instance();
  auto* const view = manager ? manager->ShowWindow<Panel_CommonTipView>() : nullptr;
  if (!view)
    return;
  view->ShowTip(tipStrKey, showTime);
  view->SwitchLoading(keepLoading);
}

void Panel_CommonTipView::CheckToShowView(const std::string& tipStrKey, bool keepLoading, float showTime)
{
  UIManager* const manager = UIManager::Instance();
  if (manager && !manager->IsWindowShown<Panel_CommonTipView>())
    ShowView(tipStrKey, keepLoading, showTime);
}

void Panel_CommonTipView::HideView()
{
  UIManager* const manager = UIManager::InstanceNotAutoCreate();
  if (!manager || !manager->IsWindowShown<Panel_CommonTipView>())
    return;
  manager->GetWindow<Panel_CommonTipView>()->StopTween();
  manager->HideWindow<Panel_CommonTipView>();
}

void Panel_CommonTipView::OnInitProperty(UIWindowProperty& property)
{
  property.windowType = UIWindowType::Popup2;
  property.allowBecomeTopWindow = false;
}

void Panel_CommonTipView::OnInit()
{
  SceneObject& toast = m_canvasGroup->GetObject();
  toast.SetPosition(toast.GetPosition() - Vec2{0, UIConst::GetIphoneXDistanceIfNeed()});
}

void Panel_CommonTipView::ShowTip(const std::string& key, float showTime)
{
  m_tip->SetText(key);
  m_showViewTween.Kill();
  PlayShowAnimation(showTime);
  FitText();
}

void Panel_CommonTipView::PlayShowAnimation(float showTime)
{
  m_canHideNow = false;
  m_canvasGroup->SetAlpha(0);
  m_showViewTween = Tween()
                        .Insert(0, FadeTo(*m_canvasGroup, 1, 0.5f))
                        .Insert(showTime > 0 ? showTime + 0.5f : 3, FadeTo(*m_canvasGroup, 0, 0.5f))
                        .InsertCall(2, [this] { m_canHideNow = true; })
                        .OnComplete([this] { Hide(); });
}

// Makes the box narrow for short texts. Longer texts break into lines in a wide box.
void Panel_CommonTipView::FitText()
{
  Text& text = *m_tip->GetObject().Get<Text>();
  text.GetObject().SetWidth(text.GetPreferredSize().x < 300 ? 300 : 700);
}

void Panel_CommonTipView::SwitchLoading(bool open)
{
  if (m_obj_loading)
    m_obj_loading->SetActive(open);
}

void Panel_CommonTipView::GoNow()
{
  if (std::exchange(m_canHideNow, false))
    CompleletTween();
}

void Panel_CommonTipView::OnUpdate()
{
  if (!Input::GetTouches().empty())
    GoNow();
}

void Panel_CommonTipView::OnAndroidBackDown()
{
  if (!IsLock())
    GoNow();
}

}  // namespace vessa
