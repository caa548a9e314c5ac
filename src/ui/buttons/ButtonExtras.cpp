#include "ui/buttons/ButtonExtras.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Clock.h"
#include "engine/base/PerRun.h"
#include "ui/buttons/UIEventListener.h"
#include "ui/screen/GameSoundHelp.h"

namespace vessa {

void UIButtonClickStateSync::OnFirstFrame()
{
  for (Graphic* const graphic : GetObject().GetAllBelow<Graphic>()) {
    if (std::ranges::find(m_ExcludeGraphics, Ref<Graphic>(graphic)) == m_ExcludeGraphics.end())
      m_allGraphics.push_back(graphic);
  }
}

void UIButtonClickStateSync::Show()
{
  const Graphic* const face = GetObject().Get<Graphic>();
  if (!face)
    return;
  for (const Ref<Graphic>& graphic : m_allGraphics) {
    if (graphic && graphic.Get() != face)
      graphic->SetTint(IsActive() ? face->GetTint() : Color());
  }
}

void UIButtonTargetEnableCtrl::CheckState(bool toggle)
{
  m_IsEnable ^= toggle;
  m_enableTarget->GetObject().SetActive(m_IsEnable);
  m_disableTarget->GetObject().SetActive(!m_IsEnable);
  if (m_titleInfo.titleLabel)
    m_titleInfo.titleLabel->SetStyleColor(m_IsEnable ? m_titleInfo.enableTextColor
                                                     : m_titleInfo.disableTextColor);
  if (toggle)
    onStateChanged.Raise(m_IsEnable);
}

void UIButtonTargetEnableCtrl::SetTargetEnable(bool enable)
{
  m_IsEnable = enable;
  CheckState(false);
}

void UIButtonTargetEnableCtrl::OnCreated()
{
  CheckState(false);
  SetCheckClick(m_CheckClick);
}

void UIButtonTargetEnableCtrl::SetCheckClick(bool checkClick)
{
  m_CheckClick = checkClick;
  UIClickListener* const listener = checkClick ? UIClickListener::Get(&GetObject()) : nullptr;
  if (!listener)
    return;
  listener->onClick.Unsubscribe(this, &UIButtonTargetEnableCtrl::OnClick);
  Subscribe(listener->onClick, &UIButtonTargetEnableCtrl::OnClick);
}

void UIButtonTargetEnableCtrl::OnClick()
{
  if (m_CheckClick)
    CheckState(true);
}

void BasePressScale::OnCreated()
{
  m_ownScale = GetTarget().GetScale();
}

void BasePressScale::OnDisabled()
{
  Release();
  m_tweener.Complete();
}

void BasePressScale::Press(float share)
{
  ScaleBy(share);
}

void BasePressScale::ScaleBy(float share)
{
  const float seconds = GetSeconds(std::abs(share - std::exchange(m_share, share)));
  m_tweener.Kill();
  m_tweener = Tween().Append(engine::ScaleTo(GetTarget(), m_ownScale * share, seconds));
  if (seconds <= 0)
    m_tweener.Complete();
}

void ButtonClickScale::OnPointerDown(PointerEvent&)
{
  if (m_isShouldResponse)
    Press(m_clickDownScale);
}

void AddBtnSoundTool::OnCreated()
{
  if (!m_btn)
    m_btn = GetObject().Get<Button>();
  if (m_btn && !m_audioStr.empty())
    Subscribe(m_btn->onClick, &AddBtnSoundTool::PlaySound);
}

void AddBtnSoundTool::PlaySound()
{
  GameSoundHelp::PlaySound2D(m_audioStr);
}

void ReadFirst::OnEnabled()
{
  if (Button* const button = GetObject().Get<Button>())
    button->BlockFor(0.6f);
}

static PerRun<std::optional<double>> lastRelease;

bool IntervalEmptyImage::TakesTouch(Vec2)
{
  return !*lastRelease || Clock::GameTime() - **lastRelease >= 1;
}

void IntervalEmptyImage::OnPointerUp(PointerEvent&)
{
  *lastRelease = Clock::GameTime();
}

}  // namespace vessa
