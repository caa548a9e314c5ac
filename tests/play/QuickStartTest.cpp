#include "data/DataHelper.h"
#include "data/GamePrefs.h"
#include "engine/kit/LastingFolder.h"
#include "engine/kit/SlowWorkers.h"
#include "tests/ads/UseToken.h"
#include "tests/play/Player.h"

using namespace vessa;

namespace {

constexpr char shippedPicture[] = "cottage";

bool ShowsCard(Player& player)
{
  const SceneObject* const card = player.App().Find("GameMainWindow/quickStart");
  return card && card->IsActiveInTree();
}

struct QuickStartCard : testing::Test {
  // Paints a part of a picture, calls "more" and copies the data folder, as a kill at that moment would leave
  // the folder.
  void PaintUntilKilled(const std::function<void(Player&)>& more = nullptr)
  {
    const LastingFolder folder;
    Player player({.dataFolder = folder.path});
    GamePrefs::SetBool(GamePrefsKey::IsNeedShowNewUserGuide, false);
    player.OpenPicture(shippedPicture);
    UseTokenIfAsked(player.App());
    ASSERT_TRUE(player.WaitForWindow("Panel_PaintView"));
    player.Wait(1);
    player.PaintColour(4);
    rooms = player.CountPaintedRooms();
    progress = player.Picture().GetCurrentRuntimeData()->CalculateTotalPaintProgress();
    player.Wait(11);  // painted rooms are saved after 10 seconds
    if (more)
      more(player);
    player.Wait(1);
    killed.emplace(folder.path);
  }

  // turns off random delays of worker threads, since the tests check exact seconds
  const SlowWorkers none{0, 0};
  int rooms = 0;
  float progress = 0;
  std::optional<LastingFolder> killed;
};

}  // namespace

TEST_F(QuickStartCard, ContinuesThePictureAfterAKill)
{
  PaintUntilKilled();
  Player player({.dataFolder = killed->path});
  ASSERT_TRUE(ShowsCard(player)) << "a second after the gallery";
  EXPECT_EQ(player.App().Find("quickStart/content")->GetPosition().x, 0);
  EXPECT_EQ(DataHelper::GetPictureProgress(shippedPicture), progress);
  player.Touch("quickStart/content");
  ASSERT_TRUE(player.WaitForWindow("Panel_PaintView"));
  player.Wait(1);
  EXPECT_EQ(player.Picture().GetCurrentPaintTextureData()->picNameID, shippedPicture);
  EXPECT_EQ(player.CountPaintedRooms(), rooms);
  player.GoBack();
  player.Wait(2);
  EXPECT_TRUE(UIManager::Instance()->IsWindowShown("GameMainWindow"));
  EXPECT_FALSE(ShowsCard(player)) << "twice in a run";
}

TEST_F(QuickStartCard, DisappearsForGoodAfterSixSecondsOrATabChange)
{
  PaintUntilKilled();
  for (const bool changesTab : {false, true}) {
    const LastingFolder copy(killed->path);
    Player player({.dataFolder = copy.path});
    ASSERT_TRUE(ShowsCard(player));
    if (changesTab)
      player.Touch("GameMainWindow/item_Mine");
    else
      player.Wait(5);
    EXPECT_EQ(ShowsCard(player), !changesTab);
    player.Wait(1.5f);
    player.Touch("GameMainWindow/item_Mine");
    player.Touch("GameMainWindow/item_Gallery");
    player.Wait(1);
    EXPECT_FALSE(ShowsCard(player)) << "twice in a run";
    player.Restart();
    EXPECT_FALSE(ShowsCard(player)) << "nothing was opened since";
  }
}

TEST_F(QuickStartCard, OffersNoPictureThatIsFinishedOrDeleted)
{
  const std::function<void(Player&)> ends[] = {[](Player& player) { player.PaintAll(); },
                                               [](Player& player) {
                                                 player.GoBack();
                                                 DataHelper::DeletePicSaveData(shippedPicture, true);
                                               }};
  for (const auto& end : ends) {
    PaintUntilKilled(end);
    Player player({.dataFolder = killed->path});
    EXPECT_FALSE(ShowsCard(player));
  }
}
