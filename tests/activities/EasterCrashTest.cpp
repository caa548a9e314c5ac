#include "engine/files/Files.h"
#include "engine/kit/KillRuns.h"
#include "tests/activities/EasterGame.h"

using namespace vessa;

namespace {

// Touches are numbered over all runs. Even numbers choose a pattern, odd ones drag a sticker to a new place.
bool IsPattern(int touch)
{
  return touch % 2 == 0;
}
int GetPattern(int touch)
{
  return touch / 2 % 4;
}
Vec2 GetPlace(int touch)
{
  return {float(touch * 37 % 400) - 200, float(touch * 53 % 500) - 250};
}

constexpr int sticker = 1, firstVideo = 10;

void TouchOnce(EasterGame& game, int touch)
{
  if (IsPattern(touch)) {
    // The previous run may have saved this touch and was killed before it could confirm. Touching the same
    // pattern again would remove it.
    if (game.Record().patternIndex != GetPattern(touch))
      game.Choose("pattern", GetPattern(touch));
  } else {
    const SceneObject& square = *game.Window().Find("picture");
    const Vec2 middle = PlaceOnScreen(square).Center();
    game.app.Drag(PlaceOnScreen(game.Sticker(sticker).GetObject()).Center(), middle + GetPlace(touch), 0.05f);
  }
  if (touch == firstVideo)
    EasterEggMemoryData::MarkRemoveAd(SelectType::Emoji, 7);
}

// Returns the number of the last touch of the given kind, up to the given touch.
int FindLast(int touch, bool isPattern)
{
  return IsPattern(touch) == isPattern ? touch : touch - 1;
}

}  // namespace

// The test kills the program at random moments. The next start must show the egg as after the last finished
// touch, and decorations opened by a video must stay open.
TEST(EasterGame, KeepsTheDecoratedEggAfterACrash)
{
  KillRuns runs({.times = 100, .longestSeconds = 1, .leastConfirmed = 1});
  runs.Play([](Application& app, KillRuns::Child& child) {
    EasterGame game(app);
    game.Open();
    for (;;) {
      const int touch = child.Confirmed() + 1;
      game.Panel().GetObject().Find("sheet")->Get<EasterEggFlags>()->Open(
          IsPattern(touch) ? SelectType::Pattern : SelectType::Sticker);
      TouchOnce(game, touch);
      Files::WaitForAll();
      child.Confirm(touch);
      StepFor(app, 0.4f);  // the sticker is still moving to its place
    }
  });

  int last = 0;
  runs.Check([&](Application& app, int confirmed) {
    last = confirmed;
    EasterGame game(app);
    const EasterGameRecord& egg = EasterEggMemoryData::GetRecord(0);
    if (confirmed >= firstVideo) {
      EXPECT_FALSE(EasterEggMemoryData::CheckNeedRemoveAd(SelectType::Emoji, 7));
    }
    bool isRight = false;
    // the last touch may be saved although it wasn't confirmed
    for (const int touch : {confirmed, confirmed + 1}) {
      const int pattern = FindLast(touch, true), place = FindLast(touch, false);
      const bool hasPattern = egg.patternIndex == (pattern < 2 ? -1 : GetPattern(pattern));
      const bool hasSticker = place < 1 ? egg.stickerRecords.empty()
                                        : egg.stickerRecords.size() == 1 &&
                                              (egg.stickerRecords[0].GetV2() - GetPlace(place)).Length() < 1;
      isRight |= hasPattern && hasSticker;
    }
    EXPECT_TRUE(isRight) << "after touch " << confirmed << ": " << ToJson(egg);
  });
  EXPECT_GT(last, 0);
}
