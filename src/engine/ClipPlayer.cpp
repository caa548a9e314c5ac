#include "engine/ClipPlayer.h"

namespace engine {

void ClipPlayer::OnCreated() {}

void ClipPlayer::OnFrame() {}

void ClipPlayer::Play() {}

void ClipPlayer::Stop() {}

}  // namespace engine
