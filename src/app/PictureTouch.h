#pragma once

namespace vessa {

// Whether a touch that opens a picture, or anything else that stands among pictures, counts now: with one
// finger, while no tab slides, and not twice.
bool AcceptsPictureTouch();

}  // namespace vessa
