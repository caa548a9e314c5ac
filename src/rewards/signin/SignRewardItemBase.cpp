#include "rewards/signin/SignRewardItemBase.h"

#include "engine/scene/Group.h"
#include "engine/scene/SceneObject.h"

namespace vessa {

void SignRewardItemBase::Refresh(const SignDayConfig& day, const RoundData& round)
{
  const bool isSigned = round.DayIsSigned(day.dayOrder);
  const bool isToday = !isSigned && day.dayOrder == round.todaySignDayOrder;
  m_title->SetText("Day {0}", {std::to_string(day.dayOrder)});
  // Today's house and the painted ones have other labels instead of the title.
  m_title->GetObject().SetActive(!isToday && !isSigned);

  // Resets everything that an interrupted animation may have changed.
  StatePlayer& player = *GetObject().Get<StatePlayer>();
  player.Stop(true);
  m_house->SetScale(1);
  m_imgIcon->SetScale(1);
  m_imgIcon->SetRotation({});
  m_imgIcon->SetActive(true);
  m_imgIcon->Get<Group>()->SetAlpha(0.55f);
  m_painted->SetFill(1);
  m_halo->SetActive(isToday);
  m_goToday->SetActive(isToday);
  m_goFinish->SetActive(isSigned);
  if (isToday) {
    player.SetLoops(true);
    player.Play("today");
  }
}

void SignRewardItemBase::PlaySigned()
{
  StatePlayer& player = *GetObject().Get<StatePlayer>();
  player.SetLoops(false);
  player.Play("sign");
}

}  // namespace vessa
