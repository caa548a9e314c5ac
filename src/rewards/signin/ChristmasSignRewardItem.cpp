#include "rewards/signin/ChristmasSignRewardItem.h"

#include "engine/animation/StatePlayer.h"
#include "engine/scene/SceneObject.h"

namespace vessa {

void ChristmasSignRewardItem::Refresh(int day)
{
  using State = ChristmasSignDataproxy::ChristmasSignRewardState;
  const ChristmasSignDataproxy& event = *ChristmasSignDataproxy::Get();
  const State state = event.GetState(day);
  m_isOpen = state == State::Signed;
  const std::string number = std::to_string(day);
  const auto show = [&](Image& image, const std::string& sprite, bool isShown) {
    image.SetSprite("christmas/" + sprite + "-" + number);
    image.GetObject().SetActive(isShown);
  };
  StatePlayer& player = *GetObject().Get<StatePlayer>();
  player.Stop();
  GetObject().SetScale(1);  // resets the scale, which the animation of today's box changes
  const bool isThere = state != State::CanNotSign;
  show(*m_blank, "blank", !isThere);
  show(*m_box, "box", isThere);
  show(*m_lid, "lid", isThere && state != State::Signed);
  m_halo->SetActive(state == State::CanSign);
  m_token->SetActive(state == State::CanReSign && event.IsActivityOpen());
  m_tag->GetObject().SetActive(state != State::Signed);
  m_tag->SetStyleColor(state == State::CanSign ? "accent" : "paper");
  m_day->SetText(number);
  if (state == State::CanSign) {
    player.SetLoops(true);
    player.Play("today");
  }
}

void ChristmasSignRewardItem::PlayGetAnim()
{
  m_halo->SetActive(false);
  m_token->SetActive(false);
  m_tag->GetObject().SetActive(false);
  StatePlayer& player = *GetObject().Get<StatePlayer>();
  player.SetLoops(false);
  player.Play("shake");
}

}  // namespace vessa
