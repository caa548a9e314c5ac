#pragma once

// What opens when the player has got something, by the reason. Features that show their rewards themselves
// stand there too.
namespace vessa::PropReactions {

void Begin();  // with each run

}  // namespace vessa::PropReactions
