#pragma once

namespace vessa {

// Whether a click on a picture, or on a button among pictures, may be handled now. Clicks are ignored if
// several fingers touch the screen, while a tab slides in, and directly after another click. Call this only
// once for each click: after "true", further clicks are ignored for a moment.
bool AcceptsPictureTouch();

}  // namespace vessa
