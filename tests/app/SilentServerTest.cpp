#include <gtest/gtest.h>

#include <limits>

#include "collections/jigsaw/Panel_JigsawDetail.h"
#include "data/DataHelper.h"
#include "data/PlayerDataProxy.h"
#include "engine/widgets/Text.h"
#include "framework/ScreenOpeners.h"
#include "gallery/NewGalleryWindow.h"
#include "gallery/Panel_LoadPictureTip.h"
#include "loading/ImageData.h"
#include "net/NetAssetDataProxy.h"
#include "net/NetConfigDataLoadHelper.h"
#include "tests/app/WholeGame.h"
#include "tools/pictures/TestPicture.h"
#include "ui/lists/ScrollView.h"
#include "ui/windows/UIManager.h"

using namespace vessa;

namespace {

// Tests with a server that fails to answer. In most of them it accepts requests but stays silent, and the
// game must tell the player within 12 seconds.
struct SilentServer : testing::Test, WholeGame {
  static constexpr double never = std::numeric_limits<double>::infinity();
  static constexpr float patience = 12;  // in seconds

  std::string ReadTip()
  {
    const SceneObject* const tip =
        IsShown("Panel_CommonTipView") ? app.Find("Panel_CommonTipView/tip") : nullptr;
    return tip ? tip->Get<Text>()->GetText() : "";
  }
  // Serves the picture with an unreadable drawing, so that the game needs the picture's backup files.
  void Damage(const std::string& picture)
  {
    auto file =
        ImageDataParser::ToImageData(pictures::MakeTestPicture({.rooms = 6, .colours = 2}).file).value();
    file.imageBytes = "no image";
    server->SetFile(NetAssetDataProxy::Get()->GetPicAssetConfig(picture)->npicUrl,
                    ImageDataParser::ToImageDataBytes(file));
    // Loads the picture's record again, since its file has changed.
    bool isKnown = false;
    NetConfigDataLoadHelper::LoadMultiPicture(this, {picture}, MultiPicFromType::GotoPic,
                                              [&](NetLoadResponseType, const auto*) { isKnown = true; });
    ASSERT_TRUE(app.StepUntil([&] { return isKnown; }));
  }
};

}  // namespace

TEST_F(SilentServer, LetsTheForYouListScrollAgainAfterATimeout)
{
  ScreenOpeners::ChangeGalleryClass(1000, true);
  ASSERT_TRUE(app.StepUntil([] { return !NewGalleryWindow::m_instance->GetPicNameByIndex(1).empty(); }));
  Pass(1);
  server->AddFault({.delay = never});
  const ScrollView& list = *NewGalleryWindow::m_instance->GetMainList()->Get<ScrollView>();
  app.Drag({540, 900}, {540, 300}, 0.3f);
  Pass(1);
  ASSERT_FALSE(list.IsEnabled());
  EXPECT_TRUE(app.StepUntil([&] { return list.IsEnabled(); }, patience));
  EXPECT_EQ(ReadTip(), "The pictures could not be loaded");
}

TEST_F(SilentServer, MakesPictureLinksTimeOut)
{
  server->AddFault({.delay = never});
  Panel_LoadPictureTip::ShowView({"unknown"});
  ASSERT_TRUE(WaitFor("Panel_LoadPictureTip"));
  EXPECT_TRUE(app.StepUntil([&] { return IsVisible("Panel_LoadPictureTip/offline"); }, patience));
}

TEST_F(SilentServer, SyncedJigsawStopsLoadingWithAMessage)
{
  ScreenOpeners::ChangeGalleryClass(29, true);
  ASSERT_TRUE(
      app.StepUntil([] { return DataHelper::GetJigsawPictureByPicName("lagoon-jigsaw-1") != nullptr; }));
  const auto pieces = DataHelper::GetJigsawPictureByPicName("lagoon-jigsaw-1")->GetPicList();
  ASSERT_EQ(pieces.size(), 4u);
  for (const PicDataPtr& piece : pieces)
    PlayerDataProxy::Get()->SaveFinishedPicBySync(piece->GetPicNameID(), "");
  server->AddFault({.delay = never});
  Panel_JigsawDetail::ShowView("lagoon-jigsaw-1", {});
  ASSERT_TRUE(WaitFor("Panel_LoadingMask"));
  EXPECT_TRUE(app.StepUntil([&] { return !IsShown("Panel_LoadingMask"); }, patience));
  EXPECT_EQ(ReadTip(), "The pictures could not be loaded");
  EXPECT_TRUE(IsShown("Panel_JigsawDetail"));
}

TEST_F(SilentServer, ShowsABackButtonWhileBackupFilesLoad)
{
  Damage(open[0]);
  server->AddFault({.path = "release/", .delay = never});
  Touch(open[0]);
  ASSERT_TRUE(app.StepUntil([&] {
    return ScreenOpeners::GetPictureLoadState(open[0]) == PictureLoadState::LoadingBackupTextures;
  }));
  Pass(5.5f);
  EXPECT_TRUE(IsVisible("Panel_Loading/btn_back"));
  EXPECT_TRUE(WaitFor("Panel_MessageBox", patience - 5));
}

// Opening a picture has failed two times. As soon as the server has a correct file, the picture must open.
TEST_F(SilentServer, OpensAPictureOnceItsFileIsRepaired)
{
  Damage(open[0]);
  server->AddFault({.path = "release/", .status = 500});
  const auto touch = [&] {
    Touch(open[0]);
    ASSERT_TRUE(WaitFor("Panel_MessageBox", 30));
    Pass(0.5f);  // buttons don't react during the window's enter animation
    EXPECT_TRUE(app.Tap("btn1_ok"));
    app.StepUntil([&] { return !IsShown("Panel_MessageBox"); });
  };
  touch();
  touch();
  server->SetFile(NetAssetDataProxy::Get()->GetPicAssetConfig(open[0])->npicUrl,
                  pictures::MakeTestPicture({.rooms = 6, .colours = 2}).file);
  Touch(open[0]);
  EXPECT_TRUE(IsPainting(open[0]));
}
