#include "engine/ClipPlayer.h"

namespace engine {

void ClipPlayer::OnCreated() {}

void ClipPlayer::OnFrame() {}

void ClipPlayer::Play() {}

void ClipPlayer::Stop() {}

void ClipPlayer::Pause()
{
  m_playing = false;
}

}  // namespace engine
