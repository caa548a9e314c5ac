#include "data/DataHelper.h"
#include "engine/net/HttpClient.h"
#include "framework/ScreenOpeners.h"
#include "net/NetDataHelper.h"
#include "tests/analytics/Reports.h"
#include "tests/play/Player.h"
#include "tests/play/SmallServer.h"

using namespace vessa;

namespace {

// Returns a server with so many collections that the last one isn't loaded at the start. This collection has
// the two given pictures.
std::shared_ptr<SampleServer> MakeServer(const std::string& first, const std::string& second)
{
  const auto read = [=](const std::string& path) -> std::optional<std::string> {
    if (path != "features.json")
      return SampleContent::ReadShipped(path);
    const auto make = [](const std::string& id, const char* day, const std::string& pictures) {
      return R"({"featureId":")" + id + R"(","titleKey":"T","listPicPath":"","detailPicPath":"",)" +
             R"("unlockDate":")" + day + R"(","featureLength":2,"pics":[)" + pictures +
             R"(],"rewardList":[{"rewardType":"Hint","rewardCount":2}]})";
    };
    std::string list = "[";
    for (int i = 0; i < 12; ++i)
      list +=
          make("new" + std::to_string(i), "today-1", R"("picture:down-in-the-blue","picture:candle-cake")") +
          ",";
    return list + make("old", "today-90", R"("picture:)" + first + R"(","picture:)" + second + "\"") + "]";
  };
  return std::make_shared<SampleServer>(SampleContent::Load(read).value());
}

}  // namespace

// The collection's last picture ships with the game, and its built-in record doesn't name the collection. The
// picture must still count as part of it.
TEST(OlderCollection, CountsItsBuiltInPictures)
{
  const std::string pictures[] = {"candle-cake", "cat"};
  const auto server = MakeServer(pictures[0], pictures[1]);
  Player player({}, [&] { HttpClient::SetTransport(".test", std::make_shared<SampleTransport>(server)); });
  EXPECT_FALSE(NetDataHelper::GetNetFeatureConfig("old"));
  EXPECT_TRUE(DataHelper::IsBuiltinPicData(pictures[1]));
  Reports reports;
  for (int count = 1; count <= 2; ++count) {
    const std::string& picture = pictures[count - 1];
    SCOPED_TRACE(picture);
    ScreenOpeners::StartPicture(picture, false);
    ASSERT_TRUE(player.WaitForWindow("Panel_PaintView"));
    player.Wait(1);
    if (UIManager::Instance()->IsWindowShown("Panel_NewUserGuide"))
      player.GoBack();
    reports.Take();
    for (const RoomGroupPtr& group : player.Picture().GetCurrentPaintTextureData()->roomGroups)
      player.Picture().PaintRoomGroup(group->groupID, false, {});
    player.Wait(10);
    const std::string told = reports.Take();
    const std::string step = R"("finish_)" + std::to_string(count) + R"(","e_object":"old")";
    EXPECT_NE(told.find(step), std::string::npos) << told;
    for (int i = 0; i < 20 && !UIManager::Instance()->IsWindowShown("GameMainWindow"); ++i)
      player.GoBack();
  }
  EXPECT_NE(DataHelper::GetFeatureRewardType("old"), FeatureRewardStatus::UnFinish);
}
