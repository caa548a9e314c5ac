#pragma once

// Height of the ad banner at the lower edge of the screen, in canvas units.
namespace vessa::DataHelper {

float GetBannerOffsetPercent();  // factor for the banner's height, 1.125 to 1.5, from the server's settings
float GetPadAdBannerHeight();
float GetAdBannerHeight();

}  // namespace vessa::DataHelper
