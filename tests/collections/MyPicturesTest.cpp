#include <algorithm>

#include "collections/NewPaintedWindow.h"
#include "data/DataHelper.h"
#include "data/GamePrefs.h"
#include "data/PlayerDataProxy.h"
#include "engine/net/HttpClient.h"
#include "gallery/lists/GalleryScrollView.h"
#include "net/NetDataHelper.h"
#include "tests/play/Player.h"
#include "tests/play/SmallServer.h"

using namespace vessa;

// The player scrolls down, opens a picture, paints an area and returns. The list must then begin with this
// picture, followed by those that were painted before.
TEST(MyPictures, BeginWithTheLatestPaintings)
{
  const auto server = MakeQuickServer();
  Player player({}, [&] { HttpClient::SetTransport(".test", std::make_shared<SampleTransport>(server)); });
  GamePrefs::SetBool(GamePrefsKey::IsNeedShowNewUserGuide, false);
  std::vector<std::string> latest;
  for (const std::string& name : *NetDataHelper::GetNetPictureList(0)) {
    if (latest.size() == 30 || !DataHelper::GetPicUnlokData(name, {}) || DataHelper::IsJigsawPic(name))
      continue;
    latest.insert(latest.begin(), name);
    PlayerDataProxy::Get()->SavePicByDataRecover(name, false, 0.5f, std::to_string(latest.size()));
  }
  player.Touch("GameMainWindow/item_Mine");
  for (int round = 0; round < 4; ++round) {
    player.Swipe(900);
    player.Wait(2);
    // The last visible picture. When it becomes the first one, all others move on by one place.
    const auto found =
        std::find_if(latest.rbegin(), latest.rend(), [&](auto& name) { return player.FindPicture(name); });
    ASSERT_NE(found, latest.rend());
    const auto seen = std::prev(found.base());
    player.OpenPicture(*seen);
    ASSERT_TRUE(player.WaitForWindow("Panel_PaintDetail"));
    player.Wait(1);
    player.Touch("Panel_PaintDetail/btn_enter");
    ASSERT_TRUE(player.WaitForWindow("Panel_PaintView"));
    player.PaintColour(1);
    player.GoBack();
    ASSERT_TRUE(player.WaitForWindow("GameMainWindow"));
    std::rotate(latest.begin(), seen, seen + 1);
    const auto lists = NewPaintedWindow::m_instance->GetObject().GetAllBelow<GalleryScrollView>();
    std::vector<std::string> listed;
    for (const auto& entry : lists.front()->GetDataList())
      listed.push_back(entry->GetId());
    EXPECT_EQ(listed, latest);
  }
}
