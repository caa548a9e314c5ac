#include "app/pay/Panel_UseVideoTokenTip.h"

#include <cmath>

#include "engine/input/Input.h"
#include "engine/scene/Motion.h"
#include "ui/windows/UIManager.h"

namespace vessa {

void Panel_UseVideoTokenTip::ShowView(int oldValue, int newValue)
{
  if (auto* const notice = UIManager::Instance()->ShowWindow<Panel_UseVideoTokenTip>())
    notice->Count(oldValue, newValue);
}

void Panel_UseVideoTokenTip::OnInitProperty(UIWindowProperty& property)
{
  property.windowType = UIWindowType::Top3;
}

void Panel_UseVideoTokenTip::Count(int oldValue, int newValue)
{
  constexpr float fadeTime = 0.3f;
  const float countTime = 2 + 2 * std::min(std::abs(newValue - oldValue), 1000) / 1000.f;
  const auto show = [this](float count) { m_lb_iconNum->SetText(std::to_string(int(std::floor(count)))); };
  show(float(oldValue));
  CanHideNow = false;
  m_leaving->Play();
  m_tween_countText.Kill();
  m_tween_countText = Tween()
                          .AppendInterval(fadeTime)
                          .Append(NumberTo(float(oldValue), float(newValue), countTime, show))
                          .InsertCall(fadeTime + 1.5f, [this] { CanHideNow = true; })
                          .AppendInterval(0.2f)
                          .OnComplete([this] { Hide(); });
}

void Panel_UseVideoTokenTip::OnBeforeHide(UIWindowContextData*)
{
  CanHideNow = false;
  m_tween_countText.Kill();
}

void Panel_UseVideoTokenTip::OnUpdate()
{
  if (CanHideNow && !Input::GetTouches().empty())
    Hide();
}

void Panel_UseVideoTokenTip::OnAndroidBackDown()
{
  if (CanHideNow && !IsLock())
    Hide();
}

}  // namespace vessa
