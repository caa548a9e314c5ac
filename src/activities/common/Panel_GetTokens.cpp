#include "activities/common/Panel_GetTokens.h"

#include "engine/PostToMain.h"
#include "ui/UITweenHelper.h"

namespace vessa {

void Panel_GetTokens::ShowView(Ref<const Tracked> owner, OpenData data)
{
  if (data.onClose)
    PostToMain(owner.Get(), [onClose = std::move(data.onClose)] { onClose(0); });
}

void Panel_GetTokens::OnInitProperty(UIWindowProperty& property)
{
  property.windowType = UIWindowType::Popup;
  property.bgMaskMode = UIWindowBgMaskMode::Black;
}

void Panel_GetTokens::OnBeforeShow(UIWindowContextData*) {}

void Panel_GetTokens::OnBeforeHide(UIWindowContextData*) {}

void Panel_GetTokens::EnterAnimation(UIWindowContextData*, std::function<void()> onComplete)
{
  UITweenHelper::PopViewMoveUp(m_content.Get(), GetBgMask(), std::move(onComplete));
}

void Panel_GetTokens::ExitAnimation(UIWindowContextData*, std::function<void()> onComplete)
{
  UITweenHelper::PopViewMoveDown(m_content.Get(), GetBgMask(), std::move(onComplete));
}

}  // namespace vessa
