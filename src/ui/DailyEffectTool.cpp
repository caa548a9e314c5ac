#include "ui/DailyEffectTool.h"

namespace vessa {

void DailyEffectTool::Play()
{
  m_obj_main->SetActive(false);
  m_obj_main->SetActive(true);
  m_player->completeHandler.Set(this, [this] { m_obj_main->SetActive(false); });
  m_player->Play("animation", false, true);
}

}  // namespace vessa
