#include <optional>

#include "data/DataHelper.h"
#include "data/GamePrefs.h"
#include "engine/files/Files.h"
#include "engine/kit/LastingFolder.h"
#include "engine/net/HttpClient.h"
#include "loading/ImageData.h"
#include "net/NetAssetDataProxy.h"
#include "net/NetDataHelper.h"
#include "sample/SampleServer.h"
#include "tests/play/Player.h"

using namespace vessa;

namespace {

struct BadConnection : testing::Test {
  const std::shared_ptr<SampleServer> server =
      std::make_shared<SampleServer>(SampleContent::Load(&SampleContent::ReadShipped).value());

  // Returns an unlocked picture that must be downloaded. Leaves out pictures of collections and jigsaws,
  // since their finish screens differ. Returns "" if there is none.
  static std::string FindPictureToLoad()
  {
    for (const std::string& name : *NetDataHelper::GetNetPictureList(0)) {
      const PicDataPtr picture = NetDataHelper::GetGenericPicData(name);
      if (picture && !picture->GetIsLocal() && DataHelper::GetPicUnlokData(name, {}) &&
          !NetDataHelper::GetPicFeaturePicInfo(name) && !DataHelper::IsJigsawPic(name))
        return name;
    }
    return {};
  }
};

}  // namespace

TEST_F(BadConnection, AllowsStartingAPictureAndContinuingItOffline)
{
  server->AddFault({.host = "cdn2", .delay = 1.5});
  server->AddFault({.host = "cdn1", .refuses = true});
  std::string picture, file;
  int rooms = 0;
  const LastingFolder folder;
  std::optional<LastingFolder> after;
  {
    Player player({.dataFolder = folder.path},
                  [&] { HttpClient::SetTransport(".test", std::make_shared<SampleTransport>(server)); });
    GamePrefs::SetBool(GamePrefsKey::IsNeedShowNewUserGuide, false);
    picture = FindPictureToLoad();
    file = NetAssetDataProxy::Get()->GetPicAssetConfig(picture)->npicUrl;
    player.OpenPicture(picture);
    ASSERT_TRUE(player.WaitForWindow("Panel_PaintView"));
    player.GoBack();
    ASSERT_TRUE(player.WaitForWindow("GameMainWindow"));
    player.Wait(1);
    player.OpenPicture(picture);
    ASSERT_TRUE(player.WaitForWindow("Panel_PaintView"));
    player.Wait(1);
    for (int colour = 1; player.Picture().GetCurrentRuntimeData()->CalculateTotalPaintProgress() < 0.3f;
         ++colour)
      player.PaintColour(colour);
    rooms = player.CountPaintedRooms();
    Files::WaitForAll();
    // Copies the data folder as a sudden loss of power would leave the folder.
    after.emplace(folder.path);
  }
  const auto open = [&](Player& player) {
    player.OpenPicture(picture);
    ASSERT_TRUE(player.WaitForWindow("Panel_PaintDetail") || player.WaitForWindow("Panel_PaintView"));
    return player.Wait(1);
  };
  int restored = 0;
  {
    Player player({.dataFolder = after->path}, [] { HttpClient::SetOffline(true); });
    open(player);
    restored = player.CountPaintedRooms();
    // At least three tenths of the picture were painted. The game saves after each tenth, so at most a third
    // of the painted rooms can be lost.
    EXPECT_GE(restored, rooms * 2 / 3);
  }
  server->ClearFaults();
  {
    // The server has a new version of the picture: a different file with the same rooms.
    const auto drawing = ImageDataParser::ToImageData(*SampleContent::ReadShipped("files/" + file));
    server->SetFile(file, ImageDataParser::ToImageDataBytesAndEncode(*drawing, 77));
    server->TakeLog();
    Player player({.dataFolder = after->path},
                  [&] { HttpClient::SetTransport(".test", std::make_shared<SampleTransport>(server)); });
    open(player);
    EXPECT_EQ(player.CountPaintedRooms(), restored);
    const std::vector<SampleRequest> log = server->TakeLog();
    EXPECT_TRUE(std::ranges::any_of(log, [&](const auto& request) { return request.path.ends_with(file); }));
    player.PaintAll();
    EXPECT_TRUE(player.WaitForWindow("Panel_PaintFinish"));
  }
}
