#pragma once

// Opens an animation when the player has got hints, tokens or buckets, if the reason of the change requires
// one.
namespace vessa::PropReactions {

void Begin();  // called at each start of the game

}  // namespace vessa::PropReactions
