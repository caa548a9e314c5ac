/*
 * Checks that the built-in pictures have their data files and thumbnails, and that the thumbnails
 * are completed after the game was killed while copying them. Both tests load the picture list
 * with LoadPictures and compare each copied thumbnail with the resource it comes from, byte by
 * byte.
 */
#include <gtest/gtest.h>

#include "config/ConfigDataProxy.h"
#include "data/DataHelper.h"
#include "data/GamePrefs.h"
#include "data/PathDefine.h"
#include "engine/drawing/Resources.h"
#include "engine/files/Files.h"
#include "engine/kit/KillRuns.h"
#include "framework/events/Common.h"

using namespace vessa;

namespace {

// Needs a living Application. The proxy is entered into the data sets before Create, because Init
// and Load then work on the instance that Get returns.
void LoadPictures()
{
  DataSets<LocalData>::Fill<ConfigDataProxy>(LocalData::Config);
  DataSets<LocalData>::Create();
  ConfigDataProxy::Get()->Init();
  ConfigDataProxy::Get()->Load();
}

bool HasThumbnail(const std::string& name)
{
  return Files::Read(PathDefine::GetBuiltinThumbnailPath(name)) ==
         Resources::ReadBytes("Builtin/ImageIcons/" + name + ".png");
}

TEST(BuiltinPictures, HaveTheirFilesAndThumbnails)
{
  Application app;
  EXPECT_FALSE(DataHelper::IsBuiltinPicData("cat"));
  LoadPictures();
  EXPECT_TRUE(DataHelper::IsBuiltinPicData("cat"));
  EXPECT_FALSE(DataHelper::IsBuiltinPicData(""));
  // This is a reference to the proxy's own list, which is empty once onDataInitFinish was raised.
  // So the loop has to come before that event, while single pictures can still be found by name
  // afterwards.
  const auto& records = ConfigDataProxy::Get()->GetPicConfigList();
  EXPECT_GE(records.size(), 12u);
  for (const TempData_GalleryPicture& record : records) {
    const PicDataPtr picture = ConfigDataProxy::Get()->GetBuiltinPicture(record.picName);
    EXPECT_TRUE(picture->GetIsLocal());
    EXPECT_TRUE(Resources::Exists(PathDefine::GetLocalImageDataSubPath(record.picName))) << record.picName;
    EXPECT_TRUE(HasThumbnail(record.picName)) << record.picName;
  }
  GameResponse::Common::onDataInitFinish.Raise({});
  EXPECT_TRUE(records.empty());
  EXPECT_NE(ConfigDataProxy::Get()->GetBuiltinPicture("cat"), nullptr);
}

TEST(BuiltinPictures, ThumbnailsAreCompletedAfterACrashWhileCopying)
{
  KillRuns runs({.times = 20, .longestSeconds = 0.03f});
  runs.Play([](Application& app, KillRuns::Child&) {
    // Ends only when the process is killed. Removing both the saved mark and the folder makes the
    // next Load copy the thumbnails again.
    for (;;) {  // repeats the copying of pictures that happens after the installation
      GamePrefs::DeleteKey("__IsCopyImagesIconToBuiltinFolder_v2");
      GamePrefs::Save();
      Files::DeleteFolder("BuiltinPicTex");
      ConfigDataProxy pictures;
      pictures.Load();
      Files::WaitForAll();
      app.Step();
    }
  });
  runs.Check([](Application&, int) {
    // An ordinary start has to repair whatever state the kill left behind.
    LoadPictures();
    for (const TempData_GalleryPicture& record : ConfigDataProxy::Get()->GetPicConfigList())
      EXPECT_TRUE(HasThumbnail(record.picName)) << record.picName;
  });
}

}  // namespace
