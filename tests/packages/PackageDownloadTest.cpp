#include <gtest/gtest.h>

#include <cerrno>

#include "engine/base/Codec.h"
#include "engine/drawing/Resources.h"
#include "engine/files/Bundle.h"
#include "engine/files/Files.h"
#include "engine/kit/KillRuns.h"
#include "engine/kit/StepFor.h"
#include "packages/GamePackageLoader.h"
#include "packages/GamePackageRecord.h"
#include "tests/packages/PackageSite.h"

using namespace vessa;

namespace {

const std::vector<std::string> oneBundle{"made7.aba", "manifest.json", "version"};

AssetPackageState GetState()
{
  return GamePackageRecord::Instance()->GetPackageState(MadePackage::name).state;
}

}  // namespace

TEST(PackageDownload, NeedsAllBundlesAndThenWorksOffline)
{
  const std::pair<const char*, SampleFault> troubles[] = {
      {"refused", {.refuses = true}},
      {"not found", {.status = 404}},
      {"silent", {.delay = 100}},
      {"cut short", {.cutAfter = 90}},
      {"another file", {.body = "<html>Please log in</html>"}},
      {"larger than announced", {.body = std::string(1'000'000, ' ')}},
  };
  for (auto [name, fault] : troubles) {
    SCOPED_TRACE(name);
    Application app;
    PackageSite site(app);
    const MadePackage package;
    package.Serve(site);
    fault.path = "/made7.aba";
    site.server->AddFault(fault);
    EXPECT_EQ(site.Load(package.name, 400), 0);
    EXPECT_EQ(package.CountFound(), 0);
    EXPECT_EQ(GetState(), AssetPackageState::None);

    site.server->ClearFaults();
    site.TakeRequests();
    EXPECT_EQ(site.Load(package.name), 1);
    EXPECT_EQ(site.TakeRequests(), oneBundle);
    EXPECT_EQ(package.CountFound(), 20);

    // A complete package can be opened again without a network.
    GamePackageLoader::Instance()->ReleasePack(package.name);
    EXPECT_EQ(package.CountFound(), 0);
    EXPECT_EQ(GetState(), AssetPackageState::HaveDownButUnloaded);
    site.server->AddFault({.refuses = true});
    EXPECT_EQ(site.Load(package.name), 1);
    EXPECT_EQ(package.CountFound(), 20);
  }
}

// Requests wait while the server can't be reached. Afterwards, one package is loaded every 10 seconds, so
// that the server isn't overloaded.
TEST(PackageDownload, WaitsUntilTheServerIsBack)
{
  Application app;
  PackageSite site(app);
  MadePackage().Serve(site);
  site.server->AddFault({.refuses = true});
  std::string ready;
  for (const char* const name : {"ZephTest", MadePackage::name})
    GamePackageLoader::Instance()->InitLoader(&site, name,
                                              [&](bool isReady) { ready += isReady ? "+" : "-"; });
  StepFor(app, 60);
  EXPECT_EQ(ready, "");
  site.server->ClearFaults();
  EXPECT_TRUE(app.StepUntil([&] { return ready == "+"; }, 11));
  StepFor(app, 9);
  EXPECT_EQ(ready, "+");
  StepFor(app, 2);
  EXPECT_EQ(ready, "++");
}

// The caller requests the package again after each failure. The pauses between the attempts grow, but have an
// upper limit.
TEST(PackageDownload, PausesLongerAfterEachFailure)
{
  Application app;
  PackageSite site(app);
  MadePackage().Serve(site);
  site.server->AddFault({.path = "/made7.aba", .status = 404});
  int failures = 0;
  std::function<void()> ask;
  ask = [&] {
    GamePackageLoader::Instance()->InitLoader(&site, MadePackage::name, [&](bool isReady) {
      if (isReady)
        return;
      ++failures;
      ask();
    });
  };
  ask();
  const auto countIn = [&](float seconds) {
    failures = 0;
    for (float time = 0; time < seconds; time += 0.5f)
      app.Step(0.5f);
    return failures;
  };
  EXPECT_GE(countIn(100), 3) << "at once, then after 10 and 20 seconds";
  countIn(1500);
  EXPECT_LE(countIn(3600), 6);
  site.server->ClearFaults();
  EXPECT_EQ(site.Load(MadePackage::name, 610), 1);
}

TEST(PackageDownload, KeepsTheOldVersionOnAFullDisk)
{
  Application app;
  PackageSite site(app);
  const MadePackage old(0), next(3);
  old.Serve(site);
  int room = 12;
  Files::SetFault([&](Files::Step step, const std::string& path) {
    const bool isBundle = path.find(".aba") != path.npos;
    return isBundle && step == Files::Step::Write && room-- <= 0 ? ENOSPC : 0;
  });
  EXPECT_EQ(site.Load(old.name), 0);
  EXPECT_EQ(old.CountFound(), 0);
  room = 8;
  site.TakeRequests();
  EXPECT_EQ(site.Load(old.name), 1);
  EXPECT_EQ(site.TakeRequests().size(), 8 + 2);
  EXPECT_EQ(old.CountFound(), 20);

  // If there is no space for a new version, the old one is used.
  next.Serve(site);
  room = 1;
  GamePackageLoader::Instance()->ReleasePack(old.name);
  EXPECT_EQ(site.Load(old.name), 1);
  EXPECT_EQ(old.CountFound(), 20);
  Files::SetFault(nullptr);
}

TEST(PackageDownload, KeepsACompletePackageAfterACrash)
{
  KillRuns runs({.times = 100, .longestSeconds = 0.5f, .leastConfirmed = 1});
  runs.Play([](Application& app, KillRuns::Child& child) {
    PackageSite site(app);
    for (int version = child.Confirmed() + 1; !testing::Test::HasFailure(); ++version) {
      const MadePackage package(version);
      package.Serve(site);
      EXPECT_EQ(site.Load(package.name), 1);
      EXPECT_EQ(package.CountFound(), 20);
      GamePackageLoader::Instance()->ReleasePack(package.name);
      child.Confirm(version);
    }
  });
  runs.Check([](Application& app, int confirmed) {
    PackageSite site(app);
    const MadePackage old(confirmed), next(confirmed + 1);
    next.Serve(site);
    site.server->AddFault({.refuses = true});
    const bool isThere = site.Load(old.name, 1) == 1;
    EXPECT_TRUE(isThere || confirmed == 0);
    if (isThere) {
      EXPECT_EQ(std::max(old.CountFound(), next.CountFound()), 20);
    }
    GamePackageLoader::Instance()->ReleasePack(old.name);
    site.server->ClearFaults();
    EXPECT_EQ(site.Load(next.name), 1);
    EXPECT_EQ(next.CountFound(), 20);
  });
}
