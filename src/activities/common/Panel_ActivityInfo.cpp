#include "activities/common/Panel_ActivityInfo.h"

#include "engine/PostToMain.h"
#include "ui/UITweenHelper.h"

namespace vessa {

void Panel_ActivityInfo::ShowView(Ref<const Tracked> owner, OpenData data)
{
  if (data.onClose)
    PostToMain(owner.Get(), [onClose = std::move(data.onClose)] { onClose(LeftBy::Itself); });
}

void Panel_ActivityInfo::OnInitProperty(UIWindowProperty& property)
{
  property.windowType = UIWindowType::Popup;
  property.bgMaskMode = UIWindowBgMaskMode::Black;
}

void Panel_ActivityInfo::OnBeforeShow(UIWindowContextData*) {}

void Panel_ActivityInfo::OnAfterHide(UIWindowContextData*) {}

void Panel_ActivityInfo::Leave(LeftBy how)
{
  m_leftBy = how;
  Hide();
}

void Panel_ActivityInfo::EnterAnimation(UIWindowContextData*, std::function<void()> onComplete)
{
  UITweenHelper::PopupOpen2(m_trContent.Get(), GetBgMask(), std::move(onComplete));
}

void Panel_ActivityInfo::ExitAnimation(UIWindowContextData*, std::function<void()> onComplete)
{
  UITweenHelper::PopupClose2(m_trContent.Get(), GetBgMask(), std::move(onComplete));
}

}  // namespace vessa
