#pragma once

namespace vessa {

// Whether a click on a picture, or on a button among pictures, may be handled now. Clicks are ignored if
// several fingers touch the screen, while a tab slides in, and directly after another click.
bool AcceptsPictureTouch();

}  // namespace vessa
