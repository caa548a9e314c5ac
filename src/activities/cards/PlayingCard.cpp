#include "activities/cards/PlayingCard.h"

#include "data/DataHelper.h"
#include "framework/events/Opening.h"

namespace vessa {

// Moment of the turning animation in which only the card's edge is visible, as a fraction of the animation's
// length. Must match assets/animations/cards/turn.xml.
static constexpr float edge = 0.4375f;

void PlayingCard::OnCreated()
{
  Subscribe(GetObject().Get<Button>()->onClick, &PlayingCard::OnClick);
}

void PlayingCard::SetBack(const std::string& sprite)
{
  m_back->Get<Image>()->SetSprite(sprite);
}

void PlayingCard::ShowPicture(const std::string& picName)
{
  const bool isFinished = !picName.empty() && DataHelper::IsPictureHasFinished(picName);
  m_picName = picName;
  m_present->GetObject().SetActive(false);
  m_picture->GetObject().SetActive(!picName.empty());
  m_paint->SetActive(!picName.empty() && !isFinished);
  m_finishTag->SetActive(isFinished);
  if (picName.empty())
    m_picture->ReleaseTexture(false);
  else
    m_picture->LoadSimplePictureWithNetCheck(picName, MultiPicFromType::Sign, PicViewType::FlipActivity);
}

void PlayingCard::ShowPresent(const RewardItem::RewardData& present)
{
  ShowPicture("");
  m_present->Refresh(present);
}

void PlayingCard::ShowSameAs(const PlayingCard& other)
{
  if (!other.m_picName.empty())
    ShowPicture(other.m_picName);
  SetFaceUp(other.m_isFaceUp);
}

void PlayingCard::ShowSide(bool isFaceUp)
{
  m_front->SetActive(isFaceUp);
  m_back->SetActive(!isFaceUp);
  if (m_blank && !isFaceUp)
    m_blank->SetActive(false);
}

void PlayingCard::SetFaceUp(bool isFaceUp)
{
  if (m_turn.IsActive())
    m_turn.Complete();
  m_isFaceUp = isFaceUp;
  ShowSide(isFaceUp);
}

bool PlayingCard::ShowBlank()
{
  if (!m_blank || m_isFaceUp)
    return false;
  SetFaceUp(true);
  m_blank->SetActive(true);
  return true;
}

Sequence PlayingCard::Turn(float seconds)
{
  SetFaceUp(m_isFaceUp);
  m_light.Complete();
  m_isFaceUp = !m_isFaceUp;
  m_shownShare = 0;
  m_run = ClipRun(AnimationClip::Load("cards/turn"), GetObject());
  m_turn = Tween(0, 1, seconds, [this](float share) { ShowTurn(share); }).SetEase(Ease::Linear);
  return m_turn;
}

// Shows one moment of the turning animation. If a frame would skip the moment when only the edge is visible,
// that moment is shown instead, so that the player never sees the card change sides.
void PlayingCard::ShowTurn(float share)
{
  if (m_shownShare < edge && share > edge && share < 1)
    share = edge;
  m_shownShare = share;
  m_run.Show(share * m_run.GetLength());
  if (share >= edge)
    ShowSide(m_isFaceUp);
}

void PlayingCard::SetGlow(bool glows)
{
  if (m_glow->GetObject().IsActive() == glows)
    return;
  m_glowing.Kill();
  m_glow->GetObject().SetActive(glows);
  m_glow->SetAlpha(glows ? 0 : 1);
  if (glows)
    m_glowing = Tween().Append(FadeTo(*m_glow, 1, 0.3f));
}

void PlayingCard::PlayLight(float delay, float seconds)
{
  const auto move = [this](float way) { m_flowLight->ChangeAmountFactor(way); };
  m_light.Complete();
  m_light = Tween()
                .InsertCall(delay, [this] { m_flowLight->GetObject().SetActive(true); })
                .Insert(delay, NumberTo(0, 1, seconds, move).With(Ease::InOutSine))
                .OnComplete([this] { m_flowLight->GetObject().SetActive(false); });
}

}  // namespace vessa
