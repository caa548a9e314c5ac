#include <set>

#include "engine/base/Json.h"
#include "engine/drawing/Resources.h"
#include "engine/kit/LastingFolder.h"
#include "paint/ClickPaintRecord.h"
#include "paint/PaintController.h"
#include "paintview/ClickPaintLogic.h"
#include "sample/SampleRounds.h"
#include "tests/activities/FlipPlayer.h"

using namespace vessa;

// Each painted area of a flip card picture adds energy. With full energy, the player can paint without
// choosing colours. The energy is kept after a restart.
TEST(FreePainting, KeepsItsEnergyAfterARestart)
{
  const LastingFolder folder;
  constexpr int painted = 20;  // number of areas painted in each run
  for (int time = 0; time < 3; ++time) {
    SCOPED_TRACE(time);
    FlipPlayer player({.dataFolder = folder.path},
                      [] { Clock::SetDeviceTime(DateTime(2026, 2, 23, 15, 0, 0).ToUnixSeconds(), 0); });
    ASSERT_TRUE(player.GoHome());
    player.Begin();
    player.Wait(3);
    player.Open();
    player.Wait(4);
    const bool isHidden = !player.GetCard(0).IsFaceUp();
    player.TouchCard(0);
    if (isHidden) {
      ASSERT_TRUE(player.WaitForWindow("Panel_CardView"));
      player.Wait(2);
      player.Touch("Panel_CardView/btn");
    }
    ASSERT_TRUE(player.WaitForWindow("Panel_PaintView"));
    player.Wait(1);
    const std::shared_ptr<ClickPaintRecord> record = PaintSetting::Get().record;
    ASSERT_TRUE(record);
    EXPECT_EQ(record->CollectEnergyCount, time * painted);
    EXPECT_TRUE(player.App().Find("txt_prcess")) << "the bar is there";
    PaintController& painting = *PaintController::Instance();
    for (int i = 0; i < painted; ++i) {
      const int room = painting.GetCurrentRuntimeData()->GetRemainRooms()[0]->roomID;
      painting.PaintBiggestRoom(painting.GetCurrentPaintTextureData()->GetRoom(room)->groupID, false);
      player.Wait(0.1f);
    }
    EXPECT_EQ(record->CollectEnergyCount, (time + 1) * painted);
    player.GoBack();
    ASSERT_TRUE(player.WaitForWindow(player.window));
  }
}

TEST(FlipCardPictures, HaveEnoughAreasAndDoNotRepeatWithinAYear)
{
  const Application app;
  const auto read = [](const char* path) {
    JsonValue json;
    EXPECT_TRUE(FromJson(Resources::ReadBytes(path).value_or(""), json)) << path;
    return json;
  };
  const JsonValue pictures = read("sample/named.json"), sets = read("sample/activities/flip.json");
  std::map<std::string, std::int64_t> rooms;
  for (const JsonValue& picture : pictures.GetElements())
    rooms[picture["picName"].GetText()] = picture["appearance"]["rooms"].GetInteger();
  std::set<std::string> names;  // no picture may appear in two rounds of the same year
  EXPECT_GE(int(sets.GetSize()) * SampleRounds::days, 365 + SampleRounds::days - 1);
  for (const JsonValue& set : sets.GetElements()) {
    for (const char* const list : {"pics", "rewardImgs"}) {
      for (const JsonValue& picture : set[list].GetElements()) {
        const std::string name = picture.GetText().substr(std::string("picture:").size());
        EXPECT_GE(rooms[name], ClickPaintLogic::needCollectCount + 15) << name;
        EXPECT_TRUE(names.insert(name).second) << name;
      }
    }
  }
}
