#include "picture/frames/Panel_FrameSelectView.h"

#include "framework/events/Finish.h"
#include "ui/screen/UITweenHelper.h"
#include "ui/windows/UIManager.h"

namespace vessa {

static constexpr float moveTime = 0.2f;

void FrameSelectItem::OnCreated()
{
  m_totalBtn->onClick.Subscribe(this, &FrameSelectItem::OnClick);
}

void Panel_FrameSelectView::ShowView()
{
  UIManager::Instance()->ShowWindow<Panel_FrameSelectView>();
}

void Panel_FrameSelectView::OnInitProperty(UIWindowProperty& property)
{
  property.windowType = UIWindowType::Popup;
  property.bgMaskMode = UIWindowBgMaskMode::Normal;
}

void Panel_FrameSelectView::OnInitEnd()
{
  for (FrameSelectItem* const item : GetObject().GetAllBelow<FrameSelectItem>())
    item->handle.Set(this, [this](FrameType type) {
      if (!IsLock())
        Choose(type);
    });
}

void Panel_FrameSelectView::OnBeforeShow(UIWindowContextData*)
{
  m_frameType = FrameType::none;
  for (FrameSelectItem* const item : GetObject().GetAllBelow<FrameSelectItem>())
    item->ShowChosen(m_frameType);
}

void Panel_FrameSelectView::Choose(FrameType type)
{
  m_frameType = type;
  for (FrameSelectItem* const item : GetObject().GetAllBelow<FrameSelectItem>())
    item->ShowChosen(type);
  UIBridge::onFrameSelected.Raise({.frameType = type, .isSelectViewClose = false});
}

void Panel_FrameSelectView::OnClickButton(SceneObject& button)
{
  if (&button == &m_closeBtn->GetObject())
    Hide();
}

void Panel_FrameSelectView::OnAndroidBackDown()
{
  if (!IsLock())
    Hide();
}

void Panel_FrameSelectView::OnBeforeHide(UIWindowContextData*)
{
  UIBridge::onFrameSelected.Raise({.frameType = m_frameType, .isSelectViewClose = true});
}

void Panel_FrameSelectView::EnterAnimation(UIWindowContextData*, std::function<void()> onComplete)
{
  UITweenHelper::PopViewMoveUp(m_content.Get(), nullptr, std::move(onComplete), moveTime);
}

void Panel_FrameSelectView::ExitAnimation(UIWindowContextData*, std::function<void()> onComplete)
{
  UITweenHelper::PopViewMoveDown(m_content.Get(), nullptr, std::move(onComplete), moveTime);
}

}  // namespace vessa
