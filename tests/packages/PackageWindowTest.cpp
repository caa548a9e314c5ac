/*
 * Opens a window from a package ten times, checks its pictures, animation and sound, and releases
 * the package after each round. Open loads everything afresh each time, because the release has
 * removed the package's template. The counts taken after each round then show whether objects pile
 * up.
 */
#include <gtest/gtest.h>

#include "data/UIConfigHelper.h"
#include "engine/animation/SkeletonGraphic.h"
#include "engine/drawing/Resources.h"
#include "engine/kit/Counts.h"
#include "engine/widgets/TextureImage.h"
#include "framework/sound/SoundManager.h"
#include "packages/ResourceManager.h"
#include "tests/packages/PackageSite.h"
#include "ui/windows/UIManager.h"

using namespace vessa;

namespace {

constexpr char package[] = "ZephTest", windowClass[] = "ZephTestWindow";

// Opens a window of a package as features do: loads the package, then the template of the window, and shows
// the window by its class name.
BaseWindow* Open(PackageSite& site)
{
  // Uses EXPECT because gtest's ASSERT can't stand in a function that returns a value. The test
  // itself checks the window for null.
  EXPECT_EQ(site.Load(package), 1);
  bool isLoaded = false;
  Game::ResourceManager::Instance()->LoadAsync<Template>(
      &site, windowClass, package,
      [&](const std::shared_ptr<Template>& loaded) { isLoaded = loaded != nullptr; });
  EXPECT_TRUE(site.app.StepUntil([&] { return isLoaded; }));
  BaseWindow* const window = UIManager::Instance()->ShowWindow(windowClass);
  site.app.Step(1);
  return window;
}

}  // namespace

TEST(PackageWindow, ShowsItsAssetsAndLeaksNothing)
{
  Application app;
  PackageSite site(app);
  UIConfigHelper::SetSoundSwitch(true);
  Counts after[10];
  for (Counts& counts : after) {
    BaseWindow* const window = Open(site);
    ASSERT_TRUE(window);
    const SceneObject& card = *window->GetObject().Find("card");
    EXPECT_TRUE(card.Find("near")->Get<Image>()->GetSprite());
    EXPECT_TRUE(card.Find("sky")->Get<TextureImage>()->GetTexture());
    EXPECT_TRUE(card.Find("kite")->Get<SkeletonGraphic>()->GetSkeleton());
    const auto& kites = card.Find("kites")->GetChildren();
    ASSERT_EQ(kites.size(), 5);
    window->OnClickButton(*kites[1]);
    app.Step(0.1f);
    EXPECT_TRUE(SoundManager::Instance()->IsSoundPlaying("windChimes"));

    Game::ResourceManager::Instance()->Release_Ab_Package(package, true);
    EXPECT_FALSE(UIManager::Instance()->GetWindow(windowClass));
    EXPECT_FALSE(Resources::Exists("ui/ZephTestWindow.xml"));
    app.Step(4);  // waits until the sound has ended
    counts = Counts::Now();
  }
  // Compares the second round with the tenth, so what the first round sets up once isn't taken for
  // a leak, while objects left behind by each later round show up as a difference.
  EXPECT_EQ(after[1].Differences(after[9]), "");
}
