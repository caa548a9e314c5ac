/*
 * Plays the card game and the dice game in a process that is killed again and again, then compares
 * their stored records with what the player owns. Stored loads each game from whatever the last
 * killed process has saved, so play goes on from there. The check loads the records in the same
 * way and counts hints, buckets and bonus pictures through DataHelper. The settings make each
 * turned card and each throw worth exactly one item, so a lost or doubled payment shows up as a
 * wrong sum.
 */
#include <gtest/gtest.h>
#include <unistd.h>

#include "activities/cards/SeasonFlipGame.h"
#include "activities/common/CommonActivityDataProxy.h"
#include "activities/dice/SeasonRollGame.h"
#include "data/BonusPictures.h"
#include "engine/base/Format.h"
#include "engine/base/Random.h"
#include "engine/files/Files.h"
#include "engine/kit/KillRuns.h"
#include "framework/ScreenOpeners.h"
#include "tests/data/FullDisk.h"
#include "tests/data/RewardDays.h"

using namespace vessa;

namespace {

// The settings hold one picture for each of these rounds, and the check walks over the same range.
constexpr int roundsOfGames = 400;

// Each round has a picture name of its own, so the list of bonus pictures tells which rounds have
// paid theirs.
std::string GetPicture(int round)
{
  return "round" + std::to_string(round);
}

// Loads an event from its saved record, or starts it if there is none.
template <class Game>
struct Stored : Game {
  Stored(CommonActivityType type, const char* key, const std::string& settings, const std::string& table)
  {
    this->type = type;
    // The start lies one day back, so the event is already running.
    this->startDt = DataHelper::GetDate().AddDays(-1);
    EXPECT_TRUE(this->ReadSettings(settings));
    EXPECT_TRUE(this->MergeGameConfig(table));
    this->save = Game::FromJsonValue(CommonActivityDataProxy::Get()->GetSaveData()[key]);
    // Only a record with id 0 is reset. Resetting a stored one would throw away the progress that
    // has to survive the kill.
    if (this->save.activity_id == 0)
      this->save.Reset(1);
    this->OnRecordRead();
  }
};

// Card game in which each card pays a hint or the round's picture.
struct Packets : Stored<ActivityMemoryData_SeasonFlip> {
  Packets() : Stored(CommonActivityType::season_flip, "seasonFlipSaveData", MakeSettings(), "") {}
  static std::string MakeSettings()
  {
    SeasonFlipConfig_Server config;
    // All entries pay one hint, so it does not matter which of them is drawn for a card.
    config.normalLevelConfig.assign(8, {.reward = RewardType_SeasonFlip::Hint, .para_int = 1, .weight = 100});
    config.endlessLevelConfig = config.normalLevelConfig;
    for (int i = 0; i < roundsOfGames; ++i)
      config.normalLevelPicConfig.push_back(GetPicture(i));
    return ToJson(config);
  }
};

// Each cell pays one bucket, so buckets and throws must stay equal. The daily limits are too high
// to be reached in the test.
struct Dice : Stored<SeasonRollActivityMemoryData> {
  Dice()
      : Stored(CommonActivityType::season_roll, "seasonRollSaveData", MakeSettings(),
               R"({"rollTaskConfig": {"token_pic": 2, "token_watchAd": 1, "dayMaxCount_pic": 1000000000,
                                      "dayMaxCount_watchAd": 1000000000}})")
  {
  }
  static std::string MakeSettings()
  {
    SeasonRollJsonConfig_Server config;
    for (int i = 0; i < 20; ++i)
      config.itemConfigs.push_back(
          {.id = std::to_string(i), .weight = 1, .rewards = {{SeasonRollRewardType::Bucket, 1}}});
    return ToJson(config);
  }
};

void Start()
{
  RewardDays::Start(60);
  // A video counts as watched within the call, so Play can go on without waiting for it.
  ScreenOpeners::PlayVideo.Replace([](const ScreenOpeners::VideoRequest& request) {
    request.onWatched();
    request.onEnd(true);
  });
}

// Uses one token of each game, earns new ones if necessary, and sometimes starts the next round of cards.
void Play(Packets& packets, Dice& dice, bool takesRest)
{
  if (packets.save.token == 0) {
    const std::vector<TokenTask> tasks = packets.GetTokenTasks();
    for (const TokenTask& task : {tasks[0], tasks[1]}) {
      if (task.getState().look != TokenTask::Look::Done)
        task.act(&packets, [] {});
    }
    packets.OnPictureFinished();
  }
  // The place may already be turned. Such a click takes no token, so not each call of Play uses
  // one.
  packets.PlayerClickCard(Random::Range(0, 9));
  if (packets.CheckIfCanAddChapter() && Random::Range(0, 3) == 0) {
    if (takesRest)
      packets.GatherRemainAll();
    else
      packets.AddChapter(1);
  }
  if (dice.save.token == 0) {
    dice.GetTokenTasks()[1].act(&dice, [] {});
    dice.OnPictureFinished();
  }
  dice.DoLottery();
}

}  // namespace

// The test kills the program at random moments. Each token must be either unused or have paid its reward
// once. If the player takes all remaining cards of a round at once, all nine must have paid.
TEST(GardenGames, EachTokenPaysOnceDespiteCrashes)
{
  for (const bool takesRest : {false, true}) {
    KillRuns runs({.times = 150, .longestSeconds = 1, .leastConfirmed = 1});
    runs.Play([&](Application&, KillRuns::Child& child) {
      Start();
      // The process id as seed gives a restarted process other moves than the one before.
      Random::Seed(std::uint64_t(getpid()));
      const bool isOftenFull = MayFillTheDisk();
      Packets packets;
      Dice dice;
      // The loop has no exit: only the kill ends it.
      for (;;) {
        Play(packets, dice, takesRest);
        Files::WaitForAll();
        // Progress is confirmed only after the files are written, and not at all if the disk may
        // be full.
        if (!isOftenFull)
          child.Confirm(child.Confirmed() + 1);
      }
    });
    runs.Check([&](Application&, int) {
      Start();
      const Packets packets;
      const SaveData_SeasonFlip& save = packets.save;
      int pictures = 0;
      for (int round = 0; round < roundsOfGames; ++round) {
        const bool isWon = DataHelper::IsPicInBonusList(GetPicture(round));
        pictures += isWon ? 1 : 0;
        // With chapterIndex 2, the pictures of rounds 0 and 1 must be owned, that of round 2 only
        // if its card is turned, and no later one.
        EXPECT_EQ(isWon,
                  round < save.chapterIndex || (round == save.chapterIndex && packets.HaveGetPicture()))
            << round;
      }
      const int earned = 1 + save.haveCollectToken_byPaint + (save.dayOfYear_login >= 0 ? 1 : 0) +
                         (save.dayOfYear_watchAd >= 0 ? 1 : 0);
      // If 4 tokens were earned and 1 is left, 3 cards must have paid, such as two hints and one
      // picture. With takesRest, no card is skipped, so chapterIndex 2 and 4 turned cards mean 2 *
      // 9 + 4 = 22 payments.
      EXPECT_EQ(DataHelper::GetPropCount(PropType::Hint) - 3 + pictures,
                takesRest ? save.chapterIndex * 9 + save.CountTurned() : earned - save.token);

      const SeasonRollSaveData& dice = Dice().save;
      EXPECT_EQ(DataHelper::GetPropCount(PropType::Bucket), dice.rollDiceInfo.diceCount);
      // Tokens left and tokens thrown must add up to those earned. One picture and one video give
      // 1 + 2 + 1 = 4, so 1 token left means 3 throws.
      EXPECT_EQ(dice.token + dice.rollDiceInfo.diceCount,
                1 + 2 * dice.rollTaskInfo.picDayCount + dice.rollTaskInfo.watchAdDayCount);
    });
  }
}
