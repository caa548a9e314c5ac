#include "picture/more/Panel_MoreBtnTipView.h"

#include "ui/screen/UITweenHelper.h"
#include "ui/windows/UIManager.h"

namespace vessa {

void Panel_MoreBtnTipView::ShowView(const SceneObject& place, Action replay, Action remove)
{
  if (!replay && !remove)
    return;
  const auto context = std::make_shared<UIWindowContextData>();
  context->Add("pos", place.GetWorldCorners()[2]);
  context->AddAction("replay", std::move(replay));
  context->AddAction("delete", std::move(remove));
  UIManager::Instance()->ShowWindow<Panel_MoreBtnTipView>(context);
}

void Panel_MoreBtnTipView::OnInitProperty(UIWindowProperty& property)
{
  property.windowType = UIWindowType::Popup;
  property.bgMaskMode = UIWindowBgMaskMode::Normal;
}

void Panel_MoreBtnTipView::OnBeforeShow(UIWindowContextData* showData)
{
  m_onReplay = showData ? showData->GetAction("replay") : nullptr;
  m_onDelete = showData ? showData->GetAction("delete") : nullptr;
  m_replay->GetObject().SetActive(bool(m_onReplay));
  m_delete->GetObject().SetActive(bool(m_onDelete));
  if (const Vec3* const place = OpenedWith<Vec3>(showData, "pos"))
    m_panel->SetWorldPosition(*place);
}

void Panel_MoreBtnTipView::OnClickButton(SceneObject& button)
{
  const Action action = &button == &m_replay->GetObject() ? m_onReplay : m_onDelete;
  Hide(false);
  action();
}

void Panel_MoreBtnTipView::OnAndroidBackDown()
{
  if (!IsLock())
    Hide();
}

void Panel_MoreBtnTipView::OnAfterHide(UIWindowContextData*)
{
  m_onReplay = m_onDelete = nullptr;
}

void Panel_MoreBtnTipView::EnterAnimation(UIWindowContextData*, std::function<void()> onComplete)
{
  UITweenHelper::PopupOpen(m_panel.Get(), std::move(onComplete));
}

void Panel_MoreBtnTipView::ExitAnimation(UIWindowContextData*, std::function<void()> onComplete)
{
  UITweenHelper::PopupClose(m_panel.Get(), nullptr, std::move(onComplete));
}

}  // namespace vessa
