#include "engine/kit/RandomPlayer.h"

namespace engine {

void RandomPlayer::Play(int frames)
{
  for (int i = 0; i < frames; ++i)
    m_app.Step();
}

void RandomPlayer::LiftAll() {}

}  // namespace engine
