#include "paintview/BlockItem.h"

#include "engine/scene/Canvas.h"
#include "engine/scene/Motion.h"

namespace vessa {

static constexpr float selectedScale = 1.1f;
static constexpr float flightHeight = 200, flightSecondsPerUnit = 0.0002f;

void BlockItem::OnCreated()
{
  Subscribe(m_button->onClick, &BlockItem::OnClick);
}

void BlockItem::OnClick()
{
  const bool isPlaying = m_selection.IsActive() || m_finish.IsActive() || IsFlying();
  if (!isPlaying && m_onClick)
    m_onClick(*this);
}

void BlockItem::SetAdjustScale(float scale)
{
  m_adjustNode->SetScale(scale);
}

float BlockItem::GetWidth() const
{
  return GetObject().GetRect().width * m_adjustNode->GetScale().x * m_scaleNode->GetScale().x;
}

void BlockItem::Refresh(RuntimeRoomGroupPtr group)
{
  m_group = std::move(group);
  m_isSelected = false;
  m_txt_id->SetText(std::to_string(m_group->groupID));
  // Moves a 4 slightly to the left, because it looks off-centre otherwise.
  m_txt_id->GetObject().SetPosition({m_group->groupID == 4 ? -2.0f : 0.0f, 0});
  const Color color = m_group->color;
  const bool isLight = 0.299f * color.r + 0.587f * color.g + 0.114f * color.b > 0.5f;
  const Color onColor = isLight ? Color{0, 0, 0, 1} : Color{1, 1, 1, 1};
  m_img_item->SetColor(color);
  m_txt_id->SetColor(onColor);
  m_img_correctFrame->SetColor(onColor);
  m_img_subColor->SetColor(m_group->subColor);
  m_particle->SetStartColor(color);
  m_obj_effect->SetStartColor(color);
  EndAnimations();
}

// Shows at most 97 % until 99.8 % of the rooms are painted, so that the ring doesn't look complete too early.
void BlockItem::RefreshFillAmount()
{
  if (!m_group)
    return;
  const float all = float(m_group->allRooms.size());
  const float progress = all > 0 ? m_group->paintedRooms.size() / all : 0;
  m_img_progress->SetFill(progress >= 0.97f && progress < 0.998f ? 0.97f : progress);
  m_shadow->GetObject().SetActive(!IsFinish() && (progress > 0.001f || m_isSelected));
  m_ring->SetStyleColor(m_isSelected && !IsFinish() ? "text" : "line");
}

void BlockItem::ShowUnfinished()
{
  m_img_subColor->GetObject().SetActive(m_group->subColor.a > 0);
  m_img_correctFrame->GetObject().SetActive(false);
  m_img_progress->GetObject().SetActive(true);
  m_img_progress->SetAlpha(1);
  m_txt_id->SetAlpha(1);
  m_scaleNode->Get<Image>()->m_takesTouches = true;
}

void BlockItem::SetFinishStatus()
{
  m_img_subColor->GetObject().SetActive(false);
  m_img_correctFrame->GetObject().SetActive(true);
  m_img_correctFrame->SetFill(1);
  m_img_progress->GetObject().SetActive(false);
  m_txt_id->SetAlpha(0);
  // the flying button must not catch touches on the picture
  m_scaleNode->Get<Image>()->m_takesTouches = false;
}

// Plays the particles in front of the window. Particles have a z-order of their own, which must be set for
// that.
static void PlayOnTop(Particles& particles)
{
  particles.SetOrder(particles.GetObject().GetAbove<Canvas>()->GetOrder() + 1);
  particles.GetObject().SetActive(true);
  particles.Play();
}

void BlockItem::PlaySelectAnimation(bool isSelected, Done onUpdate)
{
  m_selection.Kill();
  m_isSelected = isSelected;
  RefreshFillAmount();
  m_selection = Tween();
  if (isSelected)
    m_selection.Append(ScaleTo(*m_scaleNode, 1.15f, 0.3f)).Append(ScaleTo(*m_scaleNode, selectedScale, 0.1f));
  else
    m_selection.Append(ScaleTo(*m_scaleNode, 1, 0.3f));
  m_selection.OnUpdate(std::move(onUpdate));
}

void BlockItem::PlayFinishAnimation(Done onFinish)
{
  m_finish.Kill();
  RefreshFillAmount();
  m_img_subColor->GetObject().SetActive(false);
  m_img_correctFrame->GetObject().SetActive(true);
  m_img_correctFrame->SetFill(0);
  PlayOnTop(*m_particle);
  m_finish = Tween();
  m_finish.Append(FadeTo(*m_txt_id, 0, 0.1f))
      .Join(FadeTo(*m_img_progress, 0, 0.1f))
      .Append(FillTo(*m_img_correctFrame, 1, 0.3f))
      .AppendInterval(0.2f)
      .OnComplete([this, onFinish = std::move(onFinish)] {
        SetFinishStatus();
        onFinish();
      });
}

void BlockItem::FlyTo(float x, Done onFinish)
{
  const float from = GetX(), way = std::abs(x - from) * flightSecondsPerUnit;
  const auto setX = [this](float value) { SetX(value); };
  const auto setY = [this](float value) { GetObject().SetPosition({GetX(), value}); };
  m_flight.Kill();
  m_flight = Tween();
  m_flight.Append(NumberTo(0, flightHeight, 0.2f, setY).With(Ease::OutQuart))
      .Join(ScaleTo(GetObject(), 0.65f, 0.2f))
      .AppendCall([this] { PlayOnTop(*m_obj_effect); })
      .Append(NumberTo(from, x, way, setX).With(Ease::Linear))
      .AppendCall([this] { m_obj_effect->Stop(); })
      .Append(NumberTo(flightHeight, 0, 0.2f, setY).With(Ease::OutQuint))
      .Join(ScaleTo(GetObject(), 1, 0.2f))
      .OnComplete(std::move(onFinish));
}

void BlockItem::PlayBounce(float delay)
{
  m_bounce.Kill();
  m_bounce = Tween();
  m_bounce.AppendInterval(delay)
      .Append(ScaleTo(GetObject(), 0.8f, 0.18f))
      .Append(ScaleTo(GetObject(), 1.15f, 0.12f))
      .Append(ScaleTo(GetObject(), 0.95f, 0.1f))
      .Append(ScaleTo(GetObject(), 1, 0.08f));
}

void BlockItem::EndAnimations()
{
  for (Sequence* sequence : {&m_selection, &m_finish, &m_flight, &m_bounce})
    sequence->Kill();
  m_scaleNode->SetScale(m_isSelected ? selectedScale : 1);
  GetObject().SetScale(1);
  GetObject().SetPosition({GetX(), 0});
  m_particle->GetObject().SetActive(false);
  m_obj_effect->GetObject().SetActive(false);
  detour = 0;
  if (!m_group)
    return;
  RefreshFillAmount();
  if (IsFinish())
    SetFinishStatus();
  else
    ShowUnfinished();
}

}  // namespace vessa
