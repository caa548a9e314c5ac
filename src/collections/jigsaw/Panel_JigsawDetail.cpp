#include "collections/jigsaw/Panel_JigsawDetail.h"

#include "framework/events/Opening.h"
#include "ui/screen/UITweenHelper.h"
#include "ui/windows/UIManager.h"

namespace vessa {

void Panel_JigsawDetail::ShowView(const std::string& picName, const PictureItemClickArgs& clickArgs)
{
  if (picName.empty())
    return;
  const auto context = std::make_shared<UIWindowContextData>();
  context->Add("picName", picName);
  context->Add("clickArgs", clickArgs);
  UIManager::Instance()->ShowWindow<Panel_JigsawDetail>(context);
}

void Panel_JigsawDetail::OnInitProperty(UIWindowProperty& property)
{
  property.windowType = UIWindowType::Popup;
  property.bgMaskMode = UIWindowBgMaskMode::Black;
  property.bgMaskAlpha = 0.6f;
}

void Panel_JigsawDetail::Adapt(Vec2 size)
{
  const float top = m_rect_topPanel->GetRect().height;
  m_rect_picPanel->SetSize(size);
  m_rect_picPanel->SetPosition({0, -size.y / 2 - top});
  m_content->SetHeight(top + size.y + m_rect_bottomPanel->GetRect().height);
}

void Panel_JigsawDetail::OnAndroidBackDown()
{
  if (!IsLock())
    Hide();
}

void Panel_JigsawDetail::EnterAnimation(UIWindowContextData*, std::function<void()> onComplete)
{
  UITweenHelper::PopViewMoveUp(m_content.Get(), GetBgMask(), std::move(onComplete));
}

void Panel_JigsawDetail::ExitAnimation(UIWindowContextData*, std::function<void()> onComplete)
{
  UITweenHelper::PopViewMoveDown(m_content.Get(), GetBgMask(), std::move(onComplete));
}

}  // namespace vessa
