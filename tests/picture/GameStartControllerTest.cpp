#include <gtest/gtest.h>

#include "app/GameManager.h"
#include "app/Modules.h"
#include "data/DataHelper.h"
#include "data/FileHelper.h"
#include "data/GlobalData.h"
#include "data/PathDefine.h"
#include "data/PlayerDataProxy.h"
#include "engine/app/Application.h"
#include "engine/drawing/Resources.h"
#include "engine/files/Files.h"
#include "engine/net/HttpClient.h"
#include "framework/events/Paint.h"
#include "loading/ImageData.h"
#include "net/NetAssetDataProxy.h"
#include "net/NetDataHelper.h"
#include "net/NetUrlDefine.h"
#include "paint/PaintController.h"
#include "picture/GameStartController.h"
#include "picture/PaintRecoverTools.h"
#include "sample/SampleServer.h"
#include "tests/engine/Unreadable.h"
#include "tools/pictures/TestPicture.h"

using namespace vessa;

namespace {

struct PictureOpening : testing::Test, Tracked {
  PictureOpening()
  {
    RegisterModules();
    HttpClient::SetTransport(".test", std::make_shared<SampleTransport>(server));
    EXPECT_TRUE(app.Start("Game"));
    GameManager::Instance();
    EXPECT_TRUE(app.StepUntil([] { return bool(GlobalData::OfThisRun().dataInitFinished); }));
    // Waits until the gallery has loaded its list.
    EXPECT_TRUE(app.StepUntil([] { return !NetDataHelper::IsNeedRequestData(0); }));
    const auto& list = *NetDataHelper::GetNetPictureList(0);
    std::ranges::copy_if(list, std::back_inserter(names),
                         [](const std::string& name) { return !DataHelper::IsBuiltinPicData(name); });
    for (const std::string& name : {names[0], names[1]})
      SetFile(name, MakeFile({.rooms = 6, .colours = 2}));
    GameResponse::Paint::onPaintInitProcess.Subscribe(this, &PictureOpening::OnProcess);
  }
  static std::string MakeFile(const pictures::TestPicture& wanted)
  {
    return pictures::MakeTestPicture(wanted).file;
  }
  void SetFile(const std::string& name, const std::string& file)
  {
    server->SetFile(NetAssetDataProxy::Get()->GetPicAssetConfig(name)->npicUrl, file);
  }
  void OnProcess(const PaintInitProcessArgs& args)
  {
    if (args.phase == PaintInitProcessArgs::ProcessPhase::LoadImageDataFailed)
      failed.push_back(args.picNameID + (args.isDamaged            ? " is damaged"
                                         : args.isRecordUnreadable ? " has a record that can't be read"
                                                                   : ""));
  }
  bool WaitFor(const std::string& name)
  {
    return app.StepUntil([&] {
      return PaintController::Instance()->GetCurrentState() == PaintController::State::Ready &&
             PaintController::Instance()->GetCurrentPicNameID() == name;
    });
  }

  std::shared_ptr<SampleServer> server =
      std::make_shared<SampleServer>(SampleContent::Load(&SampleContent::ReadShipped).value());
  Application app;
  std::vector<std::string> names;  // names of pictures that must be downloaded
  std::vector<std::string> failed;
  GameStartController& starts = *GameStartController::Instance();
};

}  // namespace

TEST_F(PictureOpening, OpensTheLastTouchedPicture)
{
  for (const auto state :
       {PictureLoadState::LoadingImageDataFromNet, PictureLoadState::ProcessingImageData}) {
    starts.StartGame(names[0]);
    ASSERT_TRUE(app.StepUntil([&] { return starts.GetState(names[0]) == state; }));
    starts.StartGame(names[1]);
    EXPECT_EQ(starts.GetState(names[0]), PictureLoadState::Idle);
    EXPECT_TRUE(WaitFor(names[1]));
    app.StepUntil([&] { return starts.GetState(names[1]) == PictureLoadState::Idle; });
    PaintController::Instance()->ResetPaint();
  }
  EXPECT_TRUE(failed.empty());
}

TEST_F(PictureOpening, AllowsRepeatedTouchesWhileLoading)
{
  server->AddFault({.path = ".npic", .delay = 1});
  for (const std::string& name : {names[0], names[1], names[0], names[0]}) {
    starts.StartGame(name);
    app.Step(0.3f);
  }
  EXPECT_TRUE(WaitFor(names[0]));
  EXPECT_TRUE(failed.empty());
}

TEST_F(PictureOpening, ReportsDamagedPicturesAndOpensTheNext)
{
  const std::string broken = names[2], blank = names[3];
  SetFile(broken, "no picture");
  auto withoutRooms = ImageDataParser::ToImageData(MakeFile({.rooms = 6, .colours = 2})).value();
  withoutRooms.metaData = {};
  SetFile(blank, ImageDataParser::ToImageDataBytes(withoutRooms));
  for (const std::string& name : {broken, blank, std::string("unknown")}) {
    starts.StartGame(name);
    EXPECT_TRUE(app.StepUntil([&] { return starts.GetState(name) == PictureLoadState::Idle; }));
    Files::WaitForAll();
    EXPECT_FALSE(Files::Exists(PathDefine::GetDownloadedImageDataPath(name))) << name;
  }
  EXPECT_EQ(failed, (std::vector<std::string>{broken + " is damaged", blank + " is damaged", "unknown"}));
  starts.StartGame(names[0]);
  EXPECT_TRUE(WaitFor(names[0]));
}

TEST_F(PictureOpening, KeepsASavedPaintingThatCannotBeRead)
{
  const std::string name = names[0], path = Files::DataFolder() + PathDefine::GetPicSaveDataPath(name);
  PictureSaveData painted{.picNameID = name, .record = {{{.roomID = 1}, {.roomID = 2}}}};
  FileHelper::SavePicData(painted);
  Files::WaitForAll();
  {
    const Unreadable unreadable(path);
    starts.StartGame(name);
    EXPECT_TRUE(app.StepUntil([&] { return !failed.empty(); }));
    EXPECT_EQ(failed, std::vector{name + " has a record that can't be read"});
    EXPECT_EQ(PaintController::Instance()->GetCurrentState(), PaintController::State::None);
    bool isRepaired = true;
    PlayerDataProxy::Get()->SavePicByDataRecover(name, false, 0.5f, "");
    PaintRecoverTools::RecoverPic(this, name, [&](bool success) { isRepaired = success; });
    EXPECT_TRUE(app.StepUntil([&] { return !isRepaired; }));
    PlayerDataProxy::Get()->SaveFinishedPicBySync(name, "");
    isRepaired = false;
    PaintRecoverTools::RecoverPic(this, name, [&](bool success) { isRepaired = success; });
    EXPECT_TRUE(app.StepUntil([&] { return isRepaired; }));
    Files::WaitForAll();
  }
  EXPECT_EQ(FileHelper::LoadPicSaveData(name)->record.steps.size(), 2u);
  starts.StartGame(name);
  EXPECT_TRUE(WaitFor(name));
}

TEST_F(PictureOpening, OpensAStoredPictureWhenTheServerFails)
{
  starts.StartGame(names[0]);
  ASSERT_TRUE(WaitFor(names[0]));
  PaintController::Instance()->ResetPaint();
  server->AddFault({.refuses = true});
  starts.StartGame(names[1]);
  EXPECT_TRUE(app.StepUntil([&] { return !failed.empty(); }, 100));
  starts.StartGame(names[0]);
  EXPECT_TRUE(WaitFor(names[0]));
}

// Opens the picture at different steps of the repairs, online and offline.
TEST_F(PictureOpening, IsNotDelayedWhileOtherPicturesAreRepaired)
{
  const std::string& picture = names[0];
  const auto open = [&] {
    starts.StartGame(picture);
    ASSERT_TRUE(WaitFor(picture));
    PaintController::Instance()->ResetPaint();
    app.Step();
  };
  open();  // downloads the picture
  const std::string file = PathDefine::GetDownloadedImageDataPath(picture);
  ASSERT_TRUE(Files::Exists(file));
  int begun = 0, ended = 0;
  for (const bool isOffline : {false, true}) {
    HttpClient::SetOffline(isOffline);
    for (int frames = 0; frames < 12; ++frames) {
      SCOPED_TRACE(frames);
      for (const char* const work : {"cottage", "cat", "fish"}) {
        ++begun;
        PaintRecoverTools::RecoverPic(this, work, [&](bool) { ++ended; });
      }
      for (int i = 0; i < frames; ++i)
        app.Step();
      open();
      EXPECT_TRUE(Files::Exists(file));
    }
  }
  EXPECT_TRUE(failed.empty());
  EXPECT_TRUE(app.StepUntil([&] { return ended == begun; }, 60));
}

TEST_F(PictureOpening, WaitsForTheEndOfAVideoAd)
{
  starts.StartGame(names[0], true);
  app.Step(1);
  EXPECT_EQ(PaintController::Instance()->GetCurrentState(), PaintController::State::None);
  EXPECT_TRUE(starts.EnterPreparedPicture(names[0]));
  EXPECT_TRUE(WaitFor(names[0]));
  EXPECT_FALSE(starts.EnterPreparedPicture(names[1]));
}

// Damaged images are replaced by backup images from the server. Without a backup, flat colours replace
// damaged colours, and a picture with damaged lines doesn't open.
TEST_F(PictureOpening, ReplacesDamagedImagesUnlessTheLinesAreLost)
{
  enum class Lines { Whole, Unreadable, Solid };
  enum class Colors { Whole, Unreadable, Black };
  enum class Backup { Good, Late, OfAnotherSize, Missing };
  const std::string name = names[0];
  const auto whole = ImageDataParser::ToImageData(
                         pictures::MakeTestPicture({.rooms = 12, .colours = 3}, {.paint = "png"}).file)
                         .value();
  Pixels solid(256, 256), black(256, 256), small(128, 128);
  for (std::size_t i = 3; i < solid.bytes.size(); i += 4)
    solid.bytes[i] = black.bytes[i] = 255;
  const std::string lineUrl = NetUrlDefine::GetBackupImageDataTextureUrl(name, false).GetContent().substr(1),
                    colorUrl = NetUrlDefine::GetBackupImageDataTextureUrl(name, true).GetContent().substr(1);
  std::size_t painted = 0;
  for (const Backup backup : {Backup::Good, Backup::Late, Backup::OfAnotherSize, Backup::Missing}) {
    for (const Lines lines : {Lines::Whole, Lines::Unreadable, Lines::Solid}) {
      for (const Colors colors : {Colors::Whole, Colors::Unreadable, Colors::Black}) {
        SCOPED_TRACE(testing::Message() << int(lines) << int(colors) << int(backup));
        ImageData damaged = whole;
        if (lines != Lines::Whole)
          damaged.imageBytes = lines == Lines::Solid ? EncodePng(solid) : "no image";
        if (colors != Colors::Whole)
          damaged.imageOriginalColorBytes = colors == Colors::Black ? EncodePng(black) : "no image";
        SetFile(name, ImageDataParser::ToImageDataBytes(damaged));
        Files::Delete(PathDefine::GetDownloadedImageDataPath(name));
        Files::DeleteFolder("PicTex_Backup");
        Files::WaitForAll();
        // Gives the cache time to release the picture.
        app.StepUntil([] { return false; }, 4);
        server->ClearFaults();
        if (backup == Backup::Late)
          server->AddFault({.path = "release/", .delay = 3});
        if (backup == Backup::Missing)
          server->AddFault({.path = "release/", .status = 404});
        const bool isMended = backup == Backup::Good || backup == Backup::Late;
        server->SetFile(lineUrl, isMended ? whole.imageBytes : EncodePng(small));
        server->SetFile(colorUrl, isMended ? whole.imageOriginalColorBytes : EncodePng(small));
        failed.clear();

        starts.StartGame(name);
        const PaintController& painting = *PaintController::Instance();
        ASSERT_TRUE(app.StepUntil([&] { return starts.GetState(name) == PictureLoadState::Idle; }, 60));
        if (lines != Lines::Whole && !isMended) {
          EXPECT_EQ(failed.size(), 1u);
          continue;
        }
        ASSERT_EQ(painting.GetCurrentState(), PaintController::State::Ready);
        EXPECT_EQ(painting.GetCurrentPaintTextureData()->useOriginalPicColors,
                  colors == Colors::Whole || isMended);
        EXPECT_EQ(painting.GetDamage().colors, colors != Colors::Whole && !isMended);
        EXPECT_EQ(painting.GetCurrentRuntimeData()->GetFinishedRooms().size(), painted)
            << "all that was painted";
        if (painted == 0) {
          PaintController::Instance()->PaintRoomGroup(1, false, {});
          PaintController::Instance()->CheckSave();
          painted = painting.GetCurrentRuntimeData()->GetFinishedRooms().size();
        }
        PaintController::Instance()->ResetPaint();
      }
    }
  }
}

// The picture's file is damaged. The picture must open with the backup files that the sample server has for
// each listed picture.
TEST_F(PictureOpening, LoadsBackupsFromTheSampleServer)
{
  const std::string& name = names[2];
  const std::string url = NetAssetDataProxy::Get()->GetPicAssetConfig(name)->npicUrl;
  ImageData damaged =
      ImageDataParser::ToImageData(Resources::ReadBytes("sample/files/" + url).value()).value();
  damaged.imageBytes = "no image";
  SetFile(name, ImageDataParser::ToImageDataBytes(damaged));
  starts.StartGame(name);
  EXPECT_TRUE(WaitFor(name));
}

TEST_F(PictureOpening, CancelsBackupDownloadsWhenAnotherPictureIsChosen)
{
  auto damaged = ImageDataParser::ToImageData(MakeFile({.rooms = 6, .colours = 2})).value();
  damaged.imageBytes = "no image";
  SetFile(names[0], ImageDataParser::ToImageDataBytes(damaged));
  server->AddFault({.path = "release/", .delay = 5});
  starts.StartGame(names[0]);
  ASSERT_TRUE(
      app.StepUntil([&] { return starts.GetState(names[0]) == PictureLoadState::LoadingBackupTextures; }));
  starts.StartGame(names[1]);
  EXPECT_TRUE(WaitFor(names[1]));
  app.StepUntil([] { return false; }, 6);
  EXPECT_EQ(PaintController::Instance()->GetCurrentPicNameID(), names[1]);
  EXPECT_TRUE(failed.empty());
}
