#pragma once

// How much room the ad at the lower edge of the screen takes.
namespace vessa::DataHelper {

float GetBannerOffsetPercent();  // what the server adds to it
float GetPadAdBannerHeight();
float GetAdBannerHeight();  // in units of the canvas

}  // namespace vessa::DataHelper
