#include "activities/cards/Panel_NextRound_SeasonFlip.h"

#include "analytics/ActivityEvents.h"
#include "framework/OwnedCallback.h"
#include "ui/windows/UIManager.h"

namespace vessa {

using namespace StatisticsHelper;

void Panel_NextRound_SeasonFlip::ShowView(Ref<const Tracked> owner, OpenData data)
{
  data.onNext = OwnedBy(owner, std::move(data.onNext));
  data.onRest = OwnedBy(owner, std::move(data.onRest));
  UIManager::Instance()->ShowWindow<Panel_NextRound_SeasonFlip>(
      std::make_shared<UIWindowContextData>("", std::move(data)));
}

void Panel_NextRound_SeasonFlip::OnBeforeShow(UIWindowContextData* showData)
{
  const OpenData* const data = OpenedWith<OpenData>(showData);
  m_data = data ? *data : OpenData();
  Send_Act_SeasonFlip_Activity_Funnel(Action_SeasonFlip::show_activity_nextround_page);
}

// Keeps the dialog open after a touch on the video button, so that the player can choose again if no video is
// played.
void Panel_NextRound_SeasonFlip::OnClickButton(SceneObject& button)
{
  if (&button == m_btn_ad.Get())
    return m_data.onRest ? m_data.onRest() : void();
  Hide();
  if (&button == m_btn_yes.Get() && m_data.onNext)
    m_data.onNext();
}

}  // namespace vessa
