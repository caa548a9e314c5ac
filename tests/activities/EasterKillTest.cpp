#include "engine/files/Files.h"
#include "engine/kit/KillRuns.h"
#include "tests/activities/EasterGame.h"

using namespace vessa;

namespace {

// The n-th touch of all runs: by turns a new pattern, and a sticker at a new place.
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
    // A child that was killed before it could tell has done it already; a second touch would undo it.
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

// What the last touch of this kind has left, up to the given one.
int FindLast(int touch, bool isPattern)
{
  return IsPattern(touch) == isPattern ? touch : touch - 1;
}

}  // namespace

// The next start shows the egg as the last finished touch left it, and what a video has opened stays open.
TEST(EasterKill, TenMinutesAreSafe)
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
      StepFor(app, 0.4f);  // until the sticker has come to rest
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
    for (const int touch : {confirmed, confirmed + 1}) {  // the last one can be stored and not yet told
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
