#include <gtest/gtest.h>

#include "app/Modules.h"
#include "data/ServerConfig.h"
#include "framework/events/NetLoad.h"
#include "phone/LocalPhone.h"
#include "sdk/SDKManager.h"
#include "ui/screen/AdBannerHeight.h"
#include "ui/screen/GameUtilUI.h"
#include "ui/windows/UIManager.h"

using namespace vessa;

TEST(AdBannerHeight, UsesThePhonesHeightWithinLimits)
{
  struct Case {
    int adaptive, ofFiftyDp;  // heights reported by the phone, in pixels of a screen that is 2000 pixels high
    float share;              // expected height as a fraction of the canvas height, without `more`
    float more;
  };
  for (const Case& test : std::initializer_list<Case>{{200, 100, 0.1f * 1.125f, 0},
                                                      {0, 280, 0.14f, 30},
                                                      {-1, 280, 0.14f, 30},
                                                      {0, 600, 0.2f, 30},
                                                      {0, -1, 0.0625f, 30}}) {
    Application app({.size = {1000, 2000}});
    RegisterModules();
    UIManager::Instance();
    SDKManager::Instance();
    LocalPhone::Current()->SetValue("GetAdaptiveBannerHeight", test.adaptive);
    LocalPhone::Current()->SetValue("GetPXByDP", test.ofFiftyDp);
    EXPECT_NEAR(DataHelper::GetAdBannerHeight(), GameUtil::GetUICanvasSize().y * test.share + test.more, 0.1f)
        << test.adaptive << " " << test.ofFiftyDp;
  }
}

TEST(AdBannerHeight, CanBeIncreasedByTheServer)
{
  const Application app;
  ServerConfig::Instance();
  for (const auto& [pixel, percent] :
       {std::pair("0.1", 1.125f), {"0.3", 1.3f}, {"0.9", 1.5f}, {"x", 1.125f}}) {
    GameResponse::NetLoad::onFinishLoadGroupConfig.Raise({{{"banner_up_pixel", pixel}}});
    EXPECT_FLOAT_EQ(DataHelper::GetBannerOffsetPercent(), percent) << pixel;
  }
}
