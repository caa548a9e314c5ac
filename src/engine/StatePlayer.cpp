#include "engine/StatePlayer.h"

namespace engine {

std::shared_ptr<AnimationClip> AnimationClip::Load(const std::string&)
{
  return nullptr;
}

void StatePlayer::OnCreated() {}

void StatePlayer::OnFrame() {}

bool StatePlayer::Play(const std::string&, float)
{
  return false;
}

void StatePlayer::Stop(bool) {}

float StatePlayer::GetLength(const std::string&) const
{
  return 0;
}

}  // namespace engine
