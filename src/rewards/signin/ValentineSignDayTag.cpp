#include "rewards/signin/ValentineSignDayTag.h"

#include "engine/scene/SceneObject.h"
#include "ui/texts/LocalizationAgent.h"

namespace vessa {

void ValentineSignDayTag::Show(int day, bool isSelected)
{
  using State = ValentineSignDataProxy::State;
  const State state =
      ValentineSignDataProxy::Get()->GetState(ValentineSignDataProxy::RewardItemType::sign, day);
  const bool isThere = day <= ValentineSignDataProxy::GetTodayDayId();
  m_day = day;
  for (LocalizationAgent* const label : GetObject().GetAllBelow<LocalizationAgent>())
    label->SetText("Day {0}", {std::to_string(day)});
  m_goSelected->SetActive(isSelected);
  m_goUnSelect->SetActive(!isSelected && isThere);
  m_goCanNotSelect->SetActive(!isSelected && !isThere);
  m_goGot->SetActive(!isSelected && state == State::Complete);
  m_goRedDot->SetActive(state == State::CanGet);
}

}  // namespace vessa
