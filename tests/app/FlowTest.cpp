#include <gtest/gtest.h>

#include <cstdlib>
#include <limits>

#include "app/GameMainWindow.h"
#include "app/GameManager.h"
#include "app/Modules.h"
#include "data/DataHelper.h"
#include "engine/Application.h"
#include "engine/HttpClient.h"
#include "engine/kit/PictureSheet.h"
#include "framework/events/UIBridge.h"
#include "net/NetAssetDataProxy.h"
#include "net/NetConfigDataLoadHelper.h"
#include "net/NetDataHelper.h"
#include "paint/PaintController.h"
#include "pictures/TestPicture.h"
#include "sample/SampleServer.h"
#include "sdk/LocalPhone.h"
#include "ui/UIManager.h"
#include "ui/UISkinManager.h"

using namespace vessa;

namespace {

// The whole game, with the sample server.
struct FlowTest : testing::Test, Tracked {
  explicit FlowTest(Drawing drawing = Drawing::None) : app({.drawing = drawing})
  {
    RegisterModules();
    HttpClient::SetTransport(".test", std::make_shared<SampleTransport>(server));
    EXPECT_TRUE(app.Start("Game"));
    GameManager::Instance();
    EXPECT_TRUE(WaitFor("GameMainWindow"));
    bool isLoaded = false;
    NetConfigDataLoadHelper::LoadGalleryPictureListByPullDown(this, 0, "",
                                                              [&](auto, auto) { isLoaded = true; });
    EXPECT_TRUE(app.StepUntil([&] { return isLoaded; }));
    for (const std::string& name : *NetDataHelper::GetNetPictureList(0)) {
      if (DataHelper::IsBuiltinPicData(name))
        continue;
      const PicDataPtr picture = DataHelper::GetGenericPicData(name);
      (picture->GetPicUnlockType() == PicUnlockType::Video ? locked : open).push_back(name);
    }
    const std::string file = pictures::MakeTestPicture({.rooms = 6, .colours = 2}).file;
    for (const auto* const names : {&open, &locked}) {
      for (const std::string& name : *names)
        server->SetFile(NetAssetDataProxy::Get()->GetPicAssetConfig(name)->npicUrl, file);
    }
  }
  void Pass(float seconds)
  {
    app.StepUntil([] { return false; }, seconds);
  }
  bool WaitFor(const std::string& window, float seconds = 10)
  {
    return app.StepUntil(
        [&] {
          const BaseWindow* const shown = UIManager::Instance()->GetWindow(window);
          return shown && shown->IsShown() && !shown->IsLock();
        },
        seconds);
  }
  static void Touch(const std::string& picture, PicViewType type = PicViewType::Gallery)
  {
    UIBridge::onPictureItemClick.Raise(
        {.picName = picture,
         .extraData = std::make_shared<NormalPicClickExtraData>(type, DataHelper::PicTypeInUI::gallery)});
  }
  void GoBack()
  {
    app.SendKey("Escape");
    Pass(0.1f);
  }
  bool IsVisible(const char* path) const
  {
    const SceneObject* const object = app.Find(path);
    return object && object->IsActiveInTree();
  }
  // The painting screen with this picture, and nothing above it.
  bool IsPainting(const std::string& picture)
  {
    return WaitFor("Panel_PaintView") && !UIManager::Instance()->IsWindowShown("GameMainWindow") &&
           PaintController::Instance()->GetCurrentPicNameID() == picture;
  }

  std::shared_ptr<SampleServer> server =
      std::make_shared<SampleServer>(SampleContent::Load(&SampleContent::ReadShipped).value());
  Application app;
  std::vector<std::string> open, locked;  // of pictures that only the server has
};

struct DrawnFlowTest : FlowTest {
  DrawnFlowTest() : FlowTest(Drawing::Headless) {}
};

}  // namespace

TEST_F(FlowTest, ASlowDownloadOffersTheWayBack)
{
  server->AddFault({.path = ".npic", .delay = std::numeric_limits<double>::infinity()});
  Touch(open[0]);
  ASSERT_TRUE(WaitFor("Panel_Loading"));
  EXPECT_FALSE(UIManager::Instance()->IsWindowShown("GameMainWindow"));
  Pass(4.8f);
  GoBack();
  EXPECT_TRUE(IsVisible("Panel_Loading/progressBar"));
  EXPECT_FALSE(IsVisible("Panel_Loading/btn_back"));
  Pass(0.3f);
  EXPECT_TRUE(IsVisible("Panel_Loading/btn_back"));
  EXPECT_FALSE(IsVisible("Panel_Loading/lb_networkTip"));
  Pass(1);
  EXPECT_TRUE(IsVisible("Panel_Loading/lb_networkTip"));
  GoBack();
  EXPECT_TRUE(UIManager::Instance()->IsWindowShown("GameMainWindow"));
  server->ClearFaults();
  Touch(open[0]);
  EXPECT_TRUE(IsPainting(open[0]));
}

TEST_F(FlowTest, AFailedDownloadSaysSoOnce)
{
  server->AddFault({.path = ".npic", .refuses = true});
  Touch(open[0]);
  ASSERT_TRUE(WaitFor("Panel_MessageBox", 60));
  EXPECT_TRUE(UIManager::Instance()->IsWindowShown("GameMainWindow"));
  Pass(1);
  EXPECT_TRUE(app.Tap("btn1_ok"));
  Pass(1);
  EXPECT_FALSE(UIManager::Instance()->IsWindowShown("Panel_MessageBox"));
  server->ClearFaults();
  Touch(open[0]);
  EXPECT_TRUE(IsPainting(open[0]));
}

TEST_F(FlowTest, AVideoUnlocksAPicture)
{
  ASSERT_FALSE(locked.empty());
  LocalPhone& phone = *LocalPhone::Current();
  phone.SetAnswer("ShowRewardVideo", PhoneAnswer::Failed, 1);
  Touch(locked[0]);
  Pass(2);
  EXPECT_TRUE(UIManager::Instance()->IsWindowShown("GameMainWindow"));
  EXPECT_FALSE(DataHelper::IsPicHasWatchedUnlockVideo(locked[0]));

  phone.SetAnswer("ShowRewardVideo", PhoneAnswer::Finished, 60);
  server->AddFault({.path = ".npic", .refuses = true});  // its download fails meanwhile
  Touch(locked[0]);
  Pass(59);
  server->ClearFaults();
  EXPECT_TRUE(IsPainting(locked[0]));
  EXPECT_TRUE(DataHelper::IsPicHasWatchedUnlockVideo(locked[0]));
}

// To look at: VESSA_SHEETS names a folder.
TEST_F(DrawnFlowTest, ASlowDownloadInLightAndDark)
{
  const char* const folder = std::getenv("VESSA_SHEETS");
  if (!folder)
    GTEST_SKIP();
  PictureSheet sheet(6, 400);
  UISkinManager::Instance();
  server->AddFault({.path = ".npic", .delay = 20});
  for (const bool dark : {false, true}) {
    UISkinManager::Instance()->TryChangeSkin(dark);
    Touch(open[0]);
    for (const float time : {0.3f, 2.0f, 4.5f}) {
      Pass(time);
      sheet.Add(app.Screenshot(), dark ? "dark" : "light");
    }
    GoBack();
  }
  EXPECT_TRUE(sheet.Save(std::string(folder) + "/loading.png"));
}
