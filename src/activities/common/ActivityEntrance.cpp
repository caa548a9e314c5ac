/*
 * Builds an event's entrance from its template while the event is open and removes it otherwise.
 * Refresh() does both; it runs on enabling and then whenever onFeaturePlacesChanged is raised.
 */
#include "activities/common/ActivityEntrance.h"

#include "activities/common/ActivityKinds.h"
#include "activities/common/CountDownComp.h"
#include "engine/animation/StatePlayer.h"
#include "engine/scene/Templates.h"
#include "engine/widgets/Button.h"
#include "framework/events/Screens.h"
#include "ui/buttons/EntranceBadge.h"
#include "ui/screen/GameUtilUI.h"

namespace vessa {

void ActivityEntrance::OnEnabled()
{
  SubscribeWhileShown(UIBridge::onFeaturePlacesChanged, &ActivityEntrance::Refresh);
  Refresh();
}

void ActivityEntrance::OnDisabled()
{
  if (m_look)
    m_look->Destroy();
  // Cleared so that IsThere() is false at once and the next Refresh() builds a new entrance.
  m_look = nullptr;
}

void ActivityEntrance::Refresh()
{
  const ActivityMemoryData* const data = ActivityKinds::Find(m_type);
  if (!data && m_look)
    m_look->DestroyNow();
  if (!data)
    return;
  // The entrance is built only if there is none, so repeated calls don't subscribe OnClick()
  // twice. Badges and countdowns below are updated each time.
  if (!m_look) {
    m_look = Templates::Make("ui/" + ActivityKinds::GetKind(m_type)->gardenEntrance, GetObject());
    if (!m_look)
      return;
    Subscribe(m_look->Get<Button>()->onClick, &ActivityEntrance::OnClick);
  }
  for (EntranceBadge* const badge : m_look->GetAllBelow<EntranceBadge>())
    badge->Show(data->GetBadge());
  for (CountDownComp* const countDown : m_look->GetAllBelow<CountDownComp>()) {
    // Counts down to the end of a started event, otherwise to its start.
    if (data->HasStarted())
      countDown->SetEndTime(data->endDt, &GameUtil::GetActivityTimeShowStr);
    else
      countDown->SetEndTime(data->GetPlayStart(), &GameUtil::GetActivityPrewarmTimeShowStr);
  }
}

void ActivityEntrance::OnClick()
{
  ActivityKinds::Open(m_type);
}

float ActivityEntrance::PlayAni()
{
  StatePlayer* const player = m_look ? m_look->Get<StatePlayer>() : nullptr;
  const bool isCalling = player && player->Play("call");
  return isCalling ? player->GetLength("call") : 0;
}

}  // namespace vessa
