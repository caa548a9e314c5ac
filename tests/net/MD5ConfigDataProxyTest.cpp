/*
 * Checks when MD5ConfigDataProxy wants a picture or bundle to be downloaded: a Check call is true,
 * success is reported, and the next Check call must be false. The first test runs the game twice
 * in one folder. WriteToFile carries the state from one run to the next, and LoadPage fetches the
 * server's current list, with which the second run can notice a change.
 */
#include <gtest/gtest.h>

#include "data/GlobalData.h"
#include "data/PathDefine.h"
#include "engine/files/Files.h"
#include "engine/kit/LastingFolder.h"
#include "engine/net/HttpClient.h"
#include "framework/AppConst.h"
#include "loading/MD5ConfigDataProxy.h"
#include "net/NetConfigDataLoadHelper.h"
#include "net/NetDataHelper.h"
#include "net/NetUrlDefine.h"
#include "net/ServerFiles.h"
#include "net/ServerRecords.h"
#include "tests/net/Site.h"

using namespace vessa;

namespace {

// Returns a copy of the list of class 0 once the callback has come. The callback writes to a local
// variable, so the function has to wait for it before it returns.
std::vector<std::string> LoadPage(Application& app)
{
  const Tracked owner;
  bool isAnswered = false;
  NetConfigDataLoadHelper::LoadGalleryPictureListByPullDown(
      &owner, 0, "All", [&](NetLoadResponseType, int) { isAnswered = true; });
  app.StepUntil([&] { return isAnswered; });
  return *NetDataHelper::GetNetPictureList(0);
}

}  // namespace

// The game compares checksums with the server, so that a second run downloads only the files that have
// changed.
TEST(MD5ConfigDataProxy, DetectsPicturesChangedOnTheServer)
{
  const LastingFolder folder;
  std::vector<std::string> names;
  {
    Application app({.dataFolder = folder.path});
    HostServer(MakeContent());
    StartGame(app);
    names = LoadPage(app);
    auto& manifest = *MD5ConfigDataProxy::Get();
    EXPECT_FALSE(manifest.CheckPicUpdate("", PicMD5Type::ImageData));
    for (const std::string& name : names) {
      EXPECT_TRUE(manifest.CheckPicUpdate(name, PicMD5Type::ImageIcon));
      manifest.OnPicUpdateSuccess(name, PicMD5Type::ImageIcon, "");
      EXPECT_FALSE(manifest.CheckPicUpdate(name, PicMD5Type::ImageIcon));
    }
    EXPECT_TRUE(manifest.CheckPicUpdate(names.back(), PicMD5Type::ImageData)) << "only its thumbnail is here";
    manifest.OnPicUpdateSuccess(names.back(), PicMD5Type::ImageData, "");
    manifest.OnPicUpdateSuccess("not listed", PicMD5Type::ImageData, "bytes");
    manifest.WriteToFile();
  }
  {
    Application app({.dataFolder = folder.path});
    // Read before StartGame, so this is the file as the first run left it.
    EXPECT_TRUE(
        Files::Read(PathDefine::GetConfigMD5DataPath()).ends_with(R"("version":1,"targetVersion":1})"));
    const auto server = HostServer(MakeContent());
    // Only the image data changes. The thumbnails stay the same, which the last loop relies on.
    server->SetFile("vessa/1.0/pictures/" + names.back() + ".npic", "another one");
    // Offline, the game knows only the checksums from its first run, so nothing can look changed
    // yet.
    HttpClient::SetOffline(true);
    StartGame(app);
    const auto& manifest = *MD5ConfigDataProxy::Get();
    EXPECT_FALSE(manifest.CheckPicUpdate(names.back(), PicMD5Type::ImageData))
        << "the server has not spoken yet";
    EXPECT_FALSE(manifest.CheckPicUpdate("not listed", PicMD5Type::ImageData));
    HttpClient::SetOffline(false);
    EXPECT_EQ(LoadPage(app), names);
    EXPECT_TRUE(manifest.CheckPicUpdate(names.back(), PicMD5Type::ImageData));
    for (const std::string& name : names)
      EXPECT_FALSE(manifest.CheckPicUpdate(name, PicMD5Type::ImageIcon));
  }
}

TEST(MD5ConfigDataProxy, BuiltInPicturesNeedNoDownload)
{
  Site site;
  HttpClient::SetOffline(true);
  GlobalData::OfThisRun().isNewUser = true;
  StartGame(site.app);
  // The picture has a URL, so the next check isn't false merely because the game doesn't know it.
  // The bear is the contrast: it does need a download.
  EXPECT_TRUE(NetUrlDefine::GetPicImageDataUrl("butterfly"));
  EXPECT_FALSE(MD5ConfigDataProxy::Get()->CheckPicUpdate("butterfly", PicMD5Type::ImageData));
  EXPECT_TRUE(MD5ConfigDataProxy::Get()->CheckPicUpdate("bear", PicMD5Type::ImageData));
}

// The server may omit the checksum of a bundle. Such a bundle must be downloaded only once.
TEST(MD5ConfigDataProxy, BundlesWithoutAHashAreDownloadedOnce)
{
  Site site;
  StartGame(site.app);
  TempData_GalleryPicture living;
  living.picName = "living";
  living.picType = int(PictureSelfType::Animate);
  // The event gets a pointer to a local object, which lives until the test ends. No hash is set in
  // it.
  onServerFiles.Raise({.pictures = {&living}, .hasBundles = true});
  auto& manifest = *MD5ConfigDataProxy::Get();
  const std::string file = "living" + std::string(AppConst::kAssetbundleExtension);
  EXPECT_TRUE(manifest.CheckAssetbundleUpdate(file));
  manifest.OnAssetbundleUpdateSuccess(file, "bytes");
  EXPECT_FALSE(manifest.CheckAssetbundleUpdate(file));
}
