#include <gtest/gtest.h>
#include <sys/resource.h>

#include <filesystem>

#include "engine/base/Codec.h"
#include "engine/drawing/Resources.h"
#include "engine/files/Bundle.h"
#include "engine/files/Files.h"
#include "engine/files/Settings.h"
#include "engine/pictures/AtlasFile.h"
#include "packages/GamePackageLoader.h"
#include "tests/packages/PackageSite.h"

using namespace vessa;

namespace {

constexpr char smallPackage[] = "ZephTest", changed[] = "ui/ZephTestWindow.xml";

// Returns the bundles of the example package by file name, as the build has made them.
std::map<std::string, std::string> ReadBundles()
{
  std::map<std::string, std::string> bundles;
  const std::filesystem::path version = Resources::FindFile("sample/files/packages/ZephTest/version");
  for (const std::string& file : Files::List(version.parent_path(), ".aba"))
    bundles[file] = Files::Read(version.parent_path() / file);
  return bundles;
}

std::string ChangeTemplate(const std::string& archive)
{
  std::vector<Zip::Entry> entries;
  for (const std::string& name : Zip::ListNames(archive)) {
    entries.push_back({name, Zip::Unpack(archive, 100'000, name).bytes});
    if (name == changed)
      entries.back().bytes += "<!-- another one -->";
  }
  return Zip::Pack(entries);
}

}  // namespace

TEST(PackageFiles, UpdatesDownloadOnlyChangedBundles)
{
  Application app;
  PackageSite site(app);
  ASSERT_EQ(site.Load(smallPackage), 1);
  GamePackageLoader::Instance()->ReleasePack(smallPackage);
  auto bundles = ReadBundles();
  std::string& small = bundles.at("files.aba");
  small = ChangeTemplate(small);
  EXPECT_LT(small.size(), 90'000);
  site.server->SetPackage("DIRazuza/QVX/Android/Test/v1", bundles);
  site.TakeRequests();
  ASSERT_EQ(site.Load(smallPackage), 1);
  EXPECT_EQ(site.TakeRequests(), (std::vector<std::string>{"files.aba", "manifest.json", "version"}));
  EXPECT_TRUE(Resources::ReadBytes(changed)->ends_with("<!-- another one -->"));
}

// Bundles are open only while the game reads them, so many of them don't use up the system's file handles.
TEST(PackageFiles, ThousandBundlesDoNotExhaustFileHandles)
{
  rlimit handles;
  getrlimit(RLIMIT_NOFILE, &handles);
  const rlimit few{200, handles.rlim_max};
  Application app;
  PackageSite site(app);
  MadePackage made;
  for (int i = 0; i < 1000; ++i)
    made.tables["tables/small" + std::to_string(i) + ".json"] = std::to_string(i);
  made.Serve(site);
  setrlimit(RLIMIT_NOFILE, &few);
  EXPECT_EQ(site.Load(MadePackage::name, 60), 1);
  EXPECT_EQ(made.CountFound(), 1020);
  setrlimit(RLIMIT_NOFILE, &handles);
}

TEST(PackageFiles, EachPlatformHasItsOwnServerFolder)
{
  for (const std::string platform : {"Android", "IOS"}) {
    Application app;
    Settings::Set("platform", platform);
    PackageSite site(app);
    EXPECT_EQ(site.Load(smallPackage), 1);
    const std::string folder = platform == "IOS" ? "iOS" : platform;
    EXPECT_EQ(site.server->TakeLog().at(0).path, "/DIRazuza/QVX/" + folder + "/Test/v1/version");
  }
}

TEST(PackageFiles, ImagesAreCompressedToAtMost5Percent)
{
  const Application app;
  const std::string archive = ReadBundles().at("art-zephyr.aba");
  const auto atlas = ReadAtlas(Bundle::Read(archive)->ReadBytes("art/zephyr.atlas").value());
  EXPECT_LT(archive.size() * 20, atlas->pixels.bytes.size());
}
