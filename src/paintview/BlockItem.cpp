#include "paintview/BlockItem.h"

#include "engine/Motion.h"

namespace vessa {

static constexpr float selectedScale = 1.1f;

void BlockItem::OnCreated()
{
  Subscribe(m_button->onClick, &BlockItem::OnClick);
}

void BlockItem::OnClick()
{
  if (!m_selection.IsActive() && !m_finish.IsActive() && !IsFlying() && m_onClick)
    m_onClick(*this);
}

float BlockItem::GetWidth() const
{
  return GetObject().GetRect().width * m_scaleNode->GetScale().x;
}

void BlockItem::Refresh(RuntimeRoomGroupPtr group)
{
  EndAnimations();
  m_group = std::move(group);
  m_isSelected = false;
  m_scaleNode->SetScale(1);
  m_txt_id->SetText(std::to_string(m_group->groupID));
  m_txt_id->GetObject().SetPosition(
      {m_group->groupID == 4 ? -2.0f : 0.0f, 0});  // its slope makes it look off centre
  const Color color = m_group->color;
  const bool isLight = 0.299f * color.r + 0.587f * color.g + 0.114f * color.b > 0.5f;
  const Color onColor = isLight ? Color{0, 0, 0, 1} : Color{1, 1, 1, 1};
  m_img_item->SetColor(color);
  m_txt_id->SetColor(onColor);
  m_img_correctFrame->SetColor(onColor);
  m_img_subColor->SetColor(m_group->subColor);
  m_img_subColor->GetObject().SetActive(m_group->subColor.a > 0 && !IsFinish());
  m_img_correctFrame->GetObject().SetActive(false);
  m_img_progress->GetObject().SetActive(true);
  RefreshFillAmount();
  if (IsFinish())
    SetFinishStatus();
}

// A colour that is nearly done doesn't look done.
void BlockItem::RefreshFillAmount()
{
  if (!m_group)
    return;
  const float all = float(m_group->allRooms.size());
  const float progress = all > 0 ? m_group->paintedRooms.size() / all : 0;
  m_img_progress->SetFill(progress >= 0.97f && progress < 0.998f ? 0.97f : progress);
}

void BlockItem::SetFinishStatus()
{
  m_img_correctFrame->GetObject().SetActive(true);
  m_img_correctFrame->SetFill(1);
  m_img_progress->GetObject().SetActive(false);
  m_txt_id->SetAlpha(0);
}

void BlockItem::PlaySelectAnimation(bool isSelected, std::function<void()> onUpdate)
{
  m_selection.Kill();
  m_isSelected = isSelected;
  m_selection = Tween();
  if (isSelected)
    m_selection.Append(ScaleTo(*m_scaleNode, 1.15f, 0.3f)).Append(ScaleTo(*m_scaleNode, selectedScale, 0.1f));
  else
    m_selection.Append(ScaleTo(*m_scaleNode, 1, 0.3f));
  m_selection.OnUpdate(std::move(onUpdate));
}

void BlockItem::PlayFinishAnimation(std::function<void()> onFinish)
{
  m_finish.Kill();
  RefreshFillAmount();
  m_img_correctFrame->GetObject().SetActive(true);
  m_img_correctFrame->SetFill(0);
  m_finish = Tween();
  m_finish.Append(FadeTo(*m_txt_id, 0, 0.1f))
      .Join(FadeTo(*m_img_progress, 0, 0.1f))
      .Append(FillTo(*m_img_correctFrame, 1, 0.35f))
      .AppendInterval(0.15f)
      .OnComplete([this, onFinish = std::move(onFinish)] {
        m_img_progress->SetAlpha(1);
        SetFinishStatus();
        onFinish();
      });
}

void BlockItem::MoveTo(float x, float seconds)
{
  m_move.Kill();
  if (seconds <= 0)
    return GetObject().SetPosition({x, 0});
  m_move = Tween();
  m_move.Append(engine::MoveTo(GetObject(), {x, 0}, seconds));
}

void BlockItem::FlyTo(float x, std::function<void()> onFinish)
{
  m_move.Kill();
  const float from = GetX(), way = std::abs(x - from) * 0.0002f;
  const auto setX = [this](float value) { GetObject().SetPosition({value, GetObject().GetPosition().y}); };
  const auto setY = [this](float value) { GetObject().SetPosition({GetX(), value}); };
  m_flight = Tween();
  m_flight.Append(NumberTo(0, 200, 0.2f, setY).With(Ease::OutQuart))
      .Join(ScaleTo(GetObject(), 0.65f, 0.2f))
      .Append(NumberTo(from, x, way, setX).With(Ease::Linear))
      .Append(NumberTo(200, 0, 0.2f, setY).With(Ease::OutQuint))
      .Join(ScaleTo(GetObject(), 1, 0.2f))
      .OnComplete(std::move(onFinish));
}

Sequence BlockItem::PlayBounce(float delay)
{
  m_move.Kill();
  m_move = Tween();
  m_move.AppendInterval(delay)
      .Append(ScaleTo(GetObject(), 0.8f, 0.18f))
      .Append(ScaleTo(GetObject(), 1.15f, 0.12f))
      .Append(ScaleTo(GetObject(), 0.95f, 0.1f))
      .Append(ScaleTo(GetObject(), 1, 0.08f));
  return m_move;
}

void BlockItem::EndAnimations()
{
  for (Sequence* sequence : {&m_selection, &m_finish, &m_move, &m_flight})
    sequence->Kill();
  m_scaleNode->SetScale(m_isSelected ? selectedScale : 1);
  GetObject().SetScale(1);
  GetObject().SetPosition({GetX(), 0});
  m_img_progress->SetAlpha(1);
  m_txt_id->SetAlpha(IsFinish() ? 0 : 1);
}

}  // namespace vessa
