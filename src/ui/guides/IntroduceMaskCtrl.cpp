/*
 * Shows one shared bubble at a world position and keeps it on the screen. The static functions
 * pass calls on to the instance whose Init ran last, and do nothing before that.
 */
#include "ui/guides/IntroduceMaskCtrl.h"

#include "engine/scene/SceneObject.h"

namespace vessa {

static Ref<IntroduceMaskCtrl> registered;

void IntroduceMaskCtrl::Init(Ref<const Tracked> owner, std::function<void()> clickAction)
{
  registered = this;
  m_clickBtnAct.Set(std::move(owner), std::move(clickAction));
  // Init may run again on the same object; without this, one touch would call OnClick twice.
  m_ClickBtn->onClick.Unsubscribe(this, &IntroduceMaskCtrl::OnClick);
  Subscribe(m_ClickBtn->onClick, &IntroduceMaskCtrl::OnClick);
  Hide();
}

void IntroduceMaskCtrl::ShowIntroduceMask(const std::string& text, Vec3 position)
{
  if (registered)
    registered->Show(text, position);
}

void IntroduceMaskCtrl::HideIntroduceMask()
{
  if (registered)
    registered->Hide();
}

void IntroduceMaskCtrl::Show(const std::string& text, Vec3 position)
{
  GetObject().SetActive(true);
  m_IntroduceMaskText->SetText(text);
  m_Trans->SetWorldPosition(position);
  // Moves the bubble sideways until it is completely on the screen.
  const Matrix toLayer = GetObject().GetToWorld().Inverse();
  const auto corners = m_Trans->GetWorldCorners();
  const Rect layer = GetObject().GetRect();
  const float left = (toLayer * corners[0]).x - layer.x, right = layer.Max().x - (toLayer * corners[2]).x;
  // A bubble from -600 to -300 on a layer that starts at -540 has left = -60 and moves 60 to the
  // right. If it sticks out on both sides, the left edge decides.
  const float way = left < 0 ? -left : std::min(right, 0.0f);
  m_Trans->SetWorldPosition(position + GetObject().GetToWorld().Turn({way, 0, 0}));
}

void IntroduceMaskCtrl::Hide()
{
  GetObject().SetActive(false);
}

}  // namespace vessa
