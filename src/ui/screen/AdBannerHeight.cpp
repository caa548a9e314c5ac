/*
 * Works out how much canvas height to keep for the ad banner. The SDK's pixel height comes first,
 * scaled from screen to canvas and enlarged by the server's factor. If the SDK gives none, tablets
 * get a share of the canvas height and other devices the usual ratio plus 30 units.
 */
#include "ui/screen/AdBannerHeight.h"

#include <algorithm>

#include "data/ServerConfigHelper.h"
#include "engine/app/Application.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "framework/Ask.h"
#include "sdk/SDKManager.h"
#include "ui/screen/GameUtilUI.h"

namespace vessa {

float DataHelper::GetBannerOffsetPercent()
{
  const float added = ServerConfigHelper::GetBannerUpPixel();
  // Values below 0.125 all give 1.125, a value of 0.3 gives 1.3, and 0.8 is cut to 0.5 and gives
  // 1.5.
  return added < 0.125f ? 1.125f : 1 + std::min(added, 0.5f);
}

float DataHelper::GetPadAdBannerHeight()
{
  return std::max(50.f, 0.15f * GameUtil::GetUICanvasSize().y);
}

// Returns the share of the screen height that an ad banner of the standard 50 dp takes.
static float GetUsualRatio(float screenHeight)
{
  constexpr float usual = 0.0625f, highest = 0.2f;
  const int pixels = Ask(&SDKManager::GetPXByDP, 50);
  // A missing pixel count becomes 0, which selects the usual ratio below.
  const float ratio = pixels >= 1 ? pixels / screenHeight : 0;
  if (ratio > highest) {
    Log::Error(Format("GetAdBannerHeight error: {0} over max adbanner heightRatio,use 0.2f instead ", ratio));
    return highest;
  }
  if (ratio <= 0) {
    Log::Error(Format("GetAdBannerHeight error: use default adbanner heightRatio {0}", usual));
    return usual;
  }
  return ratio;
}

float DataHelper::GetAdBannerHeight()
{
  const float canvas = GameUtil::GetUICanvasSize().y, screen = Application::GetScreenSize().y;
  const int pixels = Ask(&SDKManager::GetADBannerHeight);
  Log::Info(Format("AdaptiveBannerHeight:{0} Screen.height:{1}", pixels, screen));
  // With a canvas height of 1920, a screen height of 2400, 150 pixels and a factor of 1.125, the
  // first term is 135.
  if (pixels >= 1)
    return canvas * pixels * GetBannerOffsetPercent() / screen +
           (GameUtil::IsIPadWithoutPhysicalHomeButton() ? 50 : 0);
  return GameUtil::IsIPad() ? GetPadAdBannerHeight() : canvas * GetUsualRatio(screen) + 30;
}

}  // namespace vessa
