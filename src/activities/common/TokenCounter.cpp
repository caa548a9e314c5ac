#include "activities/common/TokenCounter.h"

#include "activities/common/Panel_GetTokens.h"
#include "engine/scene/SceneObject.h"
#include "ui/screen/GameSoundHelp.h"
#include "ui/screen/UITools.h"
#include "ui/windows/UIManager.h"

namespace vessa {

void TokenCounter::OnCreated()
{
  Subscribe(m_addProp_btn->onClick, &TokenCounter::OnClickAdd);
}

void TokenCounter::Follow(ActivityMemoryData& data, std::function<int()> getCount)
{
  m_getCount = std::move(getCount);
  if (m_data.Get() != &data)
    Subscribe(data.onStored, &TokenCounter::Refresh);
  m_data = &data;
  Refresh();
}

void TokenCounter::Refresh()
{
  if (!UIManager::Instance()->IsWindowShown<Panel_GetTokens>())
    SetCount(CountOwned());
}

void TokenCounter::SetCount(int count)
{
  if (m_landing.IsActive()) {
    m_landing.Kill();
    GetObject().Get<StatePlayer>()->Stop(true);
  }
  m_count = count;
  m_propCount->SetText(m_isWhole ? std::to_string(count) : UITools::CountText(count));
}

void TokenCounter::FlyIn(int gained)
{
  // time in seconds at which the token arrives in the template's animation "gain"
  constexpr float flight = 0.85f;
  SetCount(m_landing.IsActive() ? m_next : m_count);
  m_next = m_count + gained;
  if (gained <= 0)
    return SetCount(m_next);
  m_gain->SetText("+" + std::to_string(gained));
  GetObject().Get<StatePlayer>()->Play("gain");
  GameSoundHelp::PlaySound2D("UI_Booster_Hint_Fly");
  m_landing = Tween().AppendInterval(flight).AppendCall([this] {
    m_landing = {};  // Keeps SetCount() from stopping the animation, which still runs.
    SetCount(m_next);
    GameSoundHelp::PlaySound2D("UI_Booster_Hint_Receive_01");
  });
}

}  // namespace vessa
