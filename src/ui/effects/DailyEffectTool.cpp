#include "ui/effects/DailyEffectTool.h"

namespace vessa {

void DailyEffectTool::Play()
{
  m_player->Stop();
  m_obj_main->SetActive(true);
  m_player->Play();
}

}  // namespace vessa
