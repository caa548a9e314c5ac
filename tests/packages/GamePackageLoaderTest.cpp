#include <gtest/gtest.h>

#include "engine/base/Codec.h"
#include "engine/drawing/Resources.h"
#include "engine/files/Files.h"
#include "engine/kit/Counts.h"
#include "engine/kit/StepFor.h"
#include "framework/sound/SoundManager.h"
#include "packages/ResourceManager.h"
#include "tests/packages/PackageSite.h"
#include "ui/pictures/PackageContent.h"
#include "ui/windows/UIManager.h"

using namespace vessa;

namespace {

void Release(const std::string& package)
{
  Game::ResourceManager::Instance()->Release_Ab_Package(package, true);
}

}  // namespace

TEST(PackageLoader, CanReleasePackagesInUseWithoutLeaks)
{
  Application app;
  PackageSite site(app);
  int answers = 0;
  const auto load = [&] {
    Game::ResourceManager::Instance()->LoadAsync<Template>(&site, "ZephTestWindow", "ZephTest",
                                                           [&](const auto&) { ++answers; });
  };
  const auto show = [&] { UIManager::Instance()->ShowWindow("ZephTestWindow"); };
  const std::pair<const char*, std::function<void()>> moments[] = {
      {"ready", [] {}},
      {"its template loads", load},
      {"its window opens", show},
      {"its window closes",
       [&] {
         show();
         StepFor(app, 1);
         UIManager::Instance()->HideWindowAndDestroy("ZephTestWindow");
         app.Step();
       }},
      {"its sound plays", [] { SoundManager::Instance()->PlaySound2D("windChimes", 1); }},
  };
  for (const auto& [moment, reach] : moments) {
    SCOPED_TRACE(moment);
    Counts after[3];
    for (Counts& counts : after) {
      EXPECT_FALSE(Resources::GetSprite("zephyr/sail")) << "asked for before it comes";
      ASSERT_EQ(site.Load("ZephTest"), 1);
      EXPECT_TRUE(Resources::GetSprite("zephyr/sail"));
      reach();
      Release("ZephTest");
      app.Step(4);
      counts = Counts::Now();
    }
    EXPECT_EQ(after[1].Differences(after[2]), "");
  }
  EXPECT_EQ(answers, 3);
}

TEST(PackageLoader, LoadsNewVersionsAfterARelease)
{
  Application app;
  PackageSite site(app);
  GamePackageLoader& loader = *GamePackageLoader::Instance();
  const MadePackage versions[] = {MadePackage(0), MadePackage(1), MadePackage(2), MadePackage(3)};
  const auto serve = [&](int version) { versions[version].Serve(site, "v" + std::to_string(version)); };

  // An open package keeps its version until it is released.
  serve(0);
  EXPECT_EQ(site.Load(MadePackage::name), 1);
  serve(1);
  EXPECT_EQ(site.Load(MadePackage::name), 1);
  EXPECT_EQ(versions[0].CountFound(), 20);
  site.TakeRequests();
  loader.ReleasePack(MadePackage::name);
  EXPECT_EQ(site.Load(MadePackage::name), 1);
  EXPECT_EQ(versions[1].CountFound(), 20);
  EXPECT_EQ(site.TakeRequests(), (std::vector<std::string>{"made1.aba", "manifest.json", "version"}));
  loader.ReleasePack(MadePackage::name);

  // A request during the download of an older version gets the new version, and so do the earlier requests.
  serve(2);
  int answer = -1;
  loader.InitLoader(&site, MadePackage::name, [&](bool isReady) { answer = isReady; });
  app.Step();
  serve(3);
  EXPECT_EQ(site.Load(MadePackage::name), 1);
  EXPECT_EQ(answer, 1);
  EXPECT_EQ(versions[3].CountFound(), 20);
}

TEST(PackageLoader, LoadsTheNewVersionIfItAppearsDuringADownload)
{
  for (const char* const file : {"/version", "/manifest.json", "/made3.aba"}) {
    SCOPED_TRACE(file);
    Application app;
    PackageSite site(app);
    const MadePackage old(2), next(3);
    old.Serve(site);
    const auto address = "https://cdn1.vessa.test/DIRazuza/QVX/Android/made/v1" + std::string(file);
    const std::string oldFile = site.server->Answer({.url = address}).body;
    ASSERT_FALSE(oldFile.empty());
    next.Serve(site);
    site.server->AddFault({.path = file, .times = 1, .body = oldFile});
    EXPECT_EQ(site.Load(MadePackage::name), 1);
    EXPECT_EQ(next.CountFound(), 20);
  }
}

TEST(PackageLoader, DownloadsDamagedBundlesAgain)
{
  Application app;
  PackageSite site(app);
  const MadePackage package;
  package.Serve(site);
  EXPECT_EQ(site.Load(package.name), 1);
  GamePackageLoader::Instance()->ReleasePack(package.name);
  const std::string table = "tables/made5.json";
  const std::string path = PackageFiles::GetBundlePath(Md5::Hex(package.Pack(table)));
  std::string bytes = Files::Read(path);
  bytes[bytes.find(table) + table.size() + 1] ^= 1;
  Files::Save(path, bytes);
  Files::WaitForAll();

  EXPECT_EQ(site.Load(package.name), 1);
  EXPECT_EQ(package.CountFound(), 19);
  GamePackageLoader::Instance()->ReleasePack(package.name);
  site.TakeRequests();
  EXPECT_EQ(site.Load(package.name), 1);
  EXPECT_EQ(package.CountFound(), 20);
  EXPECT_EQ(site.TakeRequests(), (std::vector<std::string>{"made5.aba", "version"}));
}

TEST(PackageLoader, SurvivesCallbacksThatThrowOrRelease)
{
  Application app;
  PackageSite site(app);
  MadePackage().Serve(site);
  GamePackageLoader& loader = *GamePackageLoader::Instance();
  std::string heard;
  auto gone = std::make_unique<Tracked>();
  loader.InitLoader(gone.get(), "ZephTest", [&](bool) { heard += "gone "; });
  loader.InitLoader(&site, "ZephTest", [&](bool isReady) {
    heard += isReady ? "ready " : "closed ";
    Release("ZephTest");
    throw std::runtime_error("somebody's own mistake");
  });
  loader.InitLoader(&site, "ZephTest", [&](bool isReady) { heard += isReady ? "ready " : "closed "; });
  loader.InitLoader(&site, "nobody's", [&](bool isReady) { heard += isReady ? "ready " : "unknown "; });
  loader.InitLoader(&site, MadePackage::name, nullptr);
  gone.reset();
  EXPECT_EQ(heard, "") << "nobody hears before the next frame";
  EXPECT_TRUE(app.StepUntil([&] { return heard.find("closed") != heard.npos; }));
  EXPECT_EQ(heard, "unknown ready closed ");
  EXPECT_EQ(site.Load(MadePackage::name), 1);
}

TEST(PackageLoader, ResumesAFailedDownloadAfterLoadingAnotherPackage)
{
  Application app;
  PackageSite site(app);
  const MadePackage package;
  package.Serve(site);
  site.server->AddFault({.path = "/made7.aba", .refuses = true});
  EXPECT_EQ(site.Load(package.name, 400), 0);
  EXPECT_EQ(site.Load("ZephTest"), 1);
  app.Step(1);
  site.server->ClearFaults();
  site.TakeRequests();
  EXPECT_EQ(site.Load(package.name), 1);
  EXPECT_EQ(site.TakeRequests(), (std::vector<std::string>{"made7.aba", "manifest.json", "version"}));
}

// A screen that isn't part of a package shows a button from this package. The button must keep its images
// when the package is released.
TEST(PackageContent, KeepsItsImagesAfterThePackageIsReleased)
{
  Application app;
  PackageSite site(app);
  UIManager& manager = *UIManager::Instance();
  Counts after[4];
  for (Counts& counts : after) {
    SceneObject& place = manager.GetRootCanvas()->GetObject().AddChild("place");
    PackageContent& content = place.Add<PackageContent>();
    content.Show("ZephTest", "ZephTestKite");
    place.SetActive(false);  // hides the place before the content is loaded
    app.Step(1);
    EXPECT_FALSE(content.GetContent());
    place.SetActive(true);
    EXPECT_TRUE(app.StepUntil([&] { return content.GetContent() != nullptr; }));
    Release("ZephTest");
    EXPECT_TRUE(content.GetContent()->Find("sail")->Get<Image>()->GetSprite()) << "it lives on";
    place.DestroyNow();
    app.Step(1);
    counts = Counts::Now();
  }
  EXPECT_EQ(after[1].Differences(after[3]), "");
}
