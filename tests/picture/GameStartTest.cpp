#include <gtest/gtest.h>

#include "app/GameManager.h"
#include "app/Modules.h"
#include "data/DataHelper.h"
#include "data/GlobalData.h"
#include "data/PathDefine.h"
#include "engine/Application.h"
#include "engine/Files.h"
#include "engine/HttpClient.h"
#include "framework/events/Paint.h"
#include "net/NetAssetDataProxy.h"
#include "net/NetDataHelper.h"
#include "paint/ImageData.h"
#include "paint/PaintController.h"
#include "picture/GameStartController.h"
#include "sample/SampleServer.h"
#include "tools/pictures/TestPicture.h"

using namespace vessa;

namespace {

struct GameStartTest : testing::Test, Tracked {
  GameStartTest()
  {
    RegisterModules();
    HttpClient::SetTransport(".test", std::make_shared<SampleTransport>(server));
    EXPECT_TRUE(app.Start("Game"));
    GameManager::Instance();
    EXPECT_TRUE(app.StepUntil([] { return bool(GlobalData::OfThisRun().dataInitFinished); }));
    EXPECT_TRUE(app.StepUntil([] { return !NetDataHelper::IsNeedRequestData(0); }));  // by the gallery
    const auto& list = *NetDataHelper::GetNetPictureList(0);
    std::ranges::copy_if(list, std::back_inserter(names),
                         [](const std::string& name) { return !DataHelper::IsBuiltinPicData(name); });
    for (const std::string& name : {names[0], names[1]})
      SetFile(name, MakeFile({.rooms = 6, .colours = 2}));
    GameResponse::Paint::onPaintInitProcess.Subscribe(this, &GameStartTest::OnProcess);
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
      failed.push_back(args.picNameID);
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
  std::vector<std::string> names;  // of pictures that only the server has
  std::vector<std::string> failed;
  GameStartController& starts = *GameStartController::Instance();
};

}  // namespace

TEST_F(GameStartTest, TheLastTouchedPictureOpens)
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

TEST_F(GameStartTest, APictureCanBeTouchedAgainWhileItLoads)
{
  server->AddFault({.path = ".npic", .delay = 1});
  for (const std::string& name : {names[0], names[1], names[0], names[0]}) {
    starts.StartGame(name);
    app.Step(0.3f);
  }
  EXPECT_TRUE(WaitFor(names[0]));
  EXPECT_TRUE(failed.empty());
}

TEST_F(GameStartTest, APictureThatCannotBePaintedLeavesTheWayFree)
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
  EXPECT_EQ(failed, (std::vector<std::string>{broken, blank, "unknown"}));
  starts.StartGame(names[0]);
  EXPECT_TRUE(WaitFor(names[0]));
}

// Offline, a picture that was opened before is still there.
TEST_F(GameStartTest, AFailedDownloadCostsNoStoredPicture)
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

TEST_F(GameStartTest, APictureWaitsForItsVideo)
{
  starts.StartGame(names[0], true);
  app.Step(1);
  EXPECT_EQ(PaintController::Instance()->GetCurrentState(), PaintController::State::None);
  EXPECT_TRUE(starts.EnterPreparedPicture(names[0]));
  EXPECT_TRUE(WaitFor(names[0]));
  EXPECT_FALSE(starts.EnterPreparedPicture(names[1]));
}
