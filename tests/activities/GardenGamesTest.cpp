/*
 * Tests the rules of both garden games directly on their data classes, without windows or a stored
 * record. Make builds a game from settings, starts a new record and hands it to OnRecordRead, or
 * returns null if the settings are refused. The tests then set tokens or cells in the record by
 * hand and play through PlayerClickCard and DoLottery. Some measure shares over many draws, others
 * follow a fixed course or feed in damaged settings. The last one compares records without any
 * game.
 */
#include <gtest/gtest.h>

#include <algorithm>
#include <map>

#include "activities/cards/SeasonFlipGame.h"
#include "activities/dice/SeasonRollGame.h"
#include "app/Modules.h"
#include "engine/base/Format.h"
#include "engine/base/Random.h"
#include "engine/drawing/Resources.h"
#include "framework/time/TimeManager.h"

using namespace vessa;

namespace {

// Tests the rules of the garden's games without saved player data.
struct GardenGameRules : testing::Test {
  // The member app is built before this body runs, so the application exists when the modules are
  // registered. The fixed seed makes the measured shares the same in each run.
  GardenGameRules()
  {
    RegisterModules();
    Random::Seed(7);
  }

  template <class Game>
  std::unique_ptr<Game> Make(const std::string& settings, const std::string& table = "{}")
  {
    auto game = std::make_unique<Game>();
    game->startDt = TimeManager::Instance()->GetDate();
    // The table is merged only if the settings were accepted. Null is a valid result here, which
    // the test of damaged settings relies on.
    if (!game->ReadSettings(settings) || !game->MergeGameConfig(table))
      return nullptr;
    // The record must be reset before OnRecordRead, which prepares the game from it.
    game->save.Reset(1);
    game->OnRecordRead();
    return game;
  }
  auto MakeFlip(const std::string& settings) { return Make<ActivityMemoryData_SeasonFlip>(settings); }
  auto MakeRoll(const std::string& settings)
  {
    return Make<SeasonRollActivityMemoryData>(settings, GetShipped("packages/season_roll/tables/"
                                                                   "SeasonRollActivityConfigData.json"));
  }
  static std::string GetShipped(const std::string& path) { return Resources::ReadBytes(path).value(); }

  // The task is used only while it can be claimed, so the call does nothing on a day without a
  // free token.
  static void TakeFreeToken(ActivityMemoryData_SeasonFlip& game)
  {
    const TokenTask task = game.GetTokenTasks().front();
    if (task.getState().look == TokenTask::Look::Claim)
      task.act(nullptr, [] {});
  }

  const Application app;
};

// With this many draws, the standard deviation of a share is at most 0.0016, so the tolerance of
// 0.005 used below is more than three times as wide.
constexpr int draws = 100'000;

}  // namespace

TEST_F(GardenGameRules, RewardOfTheFirstCardFollowsTheWeights)
{
  const auto game = MakeFlip(GetShipped("sample/activities/season_flip.json"));
  SeasonFlipConfig_Server config;
  ASSERT_TRUE(FromJson(GetShipped("sample/activities/season_flip.json"), config));
  std::map<std::pair<int, int>, int> firsts, weights;
  int sum = 0;
  for (const LevelReward_SeasonFlip& reward : config.normalLevelConfig) {
    // The same present may stand in several entries, so their weights are added up before the
    // comparison.
    weights[{int(reward.reward), reward.para_int}] += reward.weight;
    sum += reward.weight;
  }
  for (int i = 0; i < draws; ++i) {
    // A reset deals a new round, so the draws do not depend on each other's progress.
    game->save.Reset(1);
    game->OnRecordRead();
    const auto& cards = game->save.list_reward;
    ASSERT_EQ(cards.size(), 9u);
    const auto picture = std::ranges::find_if(cards, &LevelReward_SeasonFlip::IsPicture);
    // The picture never lies among the first two cards, so the first card comes from the weighted
    // rewards alone. If there were no picture, find_if would give 9 and the next line would fail.
    ASSERT_GE(picture - cards.begin(), 2);
    ASSERT_LT(picture - cards.begin(), 9);
    ++firsts[{int(cards[0].reward), cards[0].para_int}];
  }
  // The loop runs over the weights and not over the draws, so a present that was never drawn
  // counts as 0 and is noticed.
  for (const auto& [present, weight] : weights)
    EXPECT_NEAR(double(firsts[present]) / draws, double(weight) / sum, 0.005) << present.first;
}

TEST_F(GardenGameRules, DiceThrowsFollowTheWeightsOfTheCells)
{
  std::string cells;
  // From c0, the throws 1 to 5 reach the weights 1, 10, 3, 0 and 6, which add up to 20. A 3 must
  // therefore come in 3 / 20 = 15 % of the throws and a 4 never. The 5 of c0 itself plays no part.
  constexpr int weights[] = {5, 1, 10, 3, 0, 6};
  for (int i = 0; i < 6; ++i)
    cells += Format(R"({0}{"id": "c{1}", "weight": {2}})", i == 0 ? "" : ", ", i, weights[i]);
  const auto game = MakeRoll(R"({"itemConfigs": [)" + cells + "]}");
  std::map<int, int> stops;
  for (int i = 0; i < draws; ++i) {
    game->save.token = 1;
    // Each throw has to start from the same cell, or the faces would belong to other weights.
    game->save.rollDiceInfo.id = "c0";
    ++stops[game->DoLottery()->count];
    ASSERT_EQ(game->save.token, 0);
  }
  for (int face = 1; face <= 5; ++face)
    EXPECT_NEAR(double(stops[face]) / draws, weights[face] / 20.0, 0.005) << face;
}

// At least 90 % of the players must find the last picture in the second week. They finish two pictures a day,
// watch no videos and start the next round as soon as the picture is found.
TEST_F(GardenGameRules, LastCardPictureIsFoundInTheSecondWeek)
{
  constexpr int games = 1000;
  std::vector<std::unique_ptr<ActivityMemoryData_SeasonFlip>> all;
  for (int i = 0; i < games; ++i)
    all.push_back(MakeFlip(GetShipped("sample/activities/season_flip.json")));
  int early = 0;
  for (int day = 1; day <= 13; ++day) {
    for (const auto& game : all) {
      // All games share one clock, so each of them plays its day before the date moves on.
      TakeFreeToken(*game);
      game->OnPictureFinished();
      game->OnPictureFinished();
      // Clicks on turned cards take no token, so the walk over the places goes on until an
      // unturned one is found. AddChapter is refused until the picture has appeared, so it can be
      // tried after each click.
      for (int place = 0; game->save.token > 0; place = (place + 1) % 9) {
        game->PlayerClickCard(place);
        game->AddChapter(1);
      }
    }
    // Games that are through after day 7 are too early. With 40 of them and 960 through after day
    // 13, 920 count, which is enough for the 900 required.
    if (day == 7)
      early = int(std::ranges::count_if(all, [](const auto& game) { return game->IsEndlessChapter(); }));
    TimeManager::Instance()->AddDateCount(1);
  }
  const auto done = std::ranges::count_if(all, [](const auto& game) { return game->IsEndlessChapter(); });
  EXPECT_GE(done - early, games * 9 / 10) << early << " before, " << games - done << " after";
}

// Each card pays only once. The next round begins when the ninth card is turned. After finding the picture,
// the player can also take all remaining cards at once, which begins the next round, too.
TEST_F(GardenGameRules, CardsPayOnceAndLeadToTheNextRound)
{
  const auto game = MakeFlip(R"({"normalLevelConfig": [{"reward": 1, "para_int": 2, "weight": 1}],
    "normalLevelPicConfig": ["one"], "endlessLevelConfig": [{"reward": 5, "para_int": 3, "weight": 1}]})");
  // Neither way into the next round is open before the picture is found.
  EXPECT_FALSE(game->AddChapter(1));
  EXPECT_FALSE(game->GatherRemainAll());
  game->save.token = 20;
  int turned = 0;
  while (!game->HaveGetPicture()) {
    const auto move = game->PlayerClickCard(8 - turned);
    ASSERT_TRUE(move);
    ASSERT_EQ(move->cards.size(), 1u);
    // The second click on the same place must be refused. The token count in the next line then
    // shows that it was free of charge.
    EXPECT_FALSE(game->PlayerClickCard(8 - turned));
    EXPECT_EQ(game->save.token, 20 - ++turned);
    // If the picture is the ninth card, the round ends with it and HaveGetPicture already speaks
    // of the next round. Without this exit the loop would play on there.
    if (move->isRoundOver)
      break;
  }
  // This part is left out if the ninth card has already ended the round. Otherwise, with 4 cards
  // turned, the other 5 must pay 2 each, together 10 in a single entry.
  if (game->save.chapterIndex == 0) {
    const auto rest = game->GatherRemainAll();
    ASSERT_TRUE(rest);
    EXPECT_EQ(int(rest->cards.size()), 9 - turned);
    ASSERT_EQ(rest->rewards.GetProps().size(), 1u);
    EXPECT_EQ(rest->rewards.GetProps()[0].count, 2 * (9 - turned));
    EXPECT_FALSE(game->GatherRemainAll());
  }
  EXPECT_EQ(game->save.chapterIndex, 1);
  // The only picture is won, so this round comes from the endless list. Without a picture there is
  // no early way out, and just the ninth card ends it.
  game->save.token = 9;
  for (int place = 0; place < 9; ++place) {
    EXPECT_FALSE(game->AddChapter(1));
    const auto move = game->PlayerClickCard(place);
    ASSERT_TRUE(move);
    EXPECT_EQ(move->isRoundOver, place == 8);
  }
  EXPECT_EQ(game->save.chapterIndex, 2);
}

TEST_F(GardenGameRules, DiceGamePaysForPassingTheStartAndReachesDueSpecialCells)
{
  const auto game = MakeRoll(R"({"itemConfigs": [
    {"id": "a", "type": 2, "rewards": {"normal": {"type": 1, "count": 1}}},
    {"id": "b", "weight": 0, "rewards": {"normal": {"type": 3, "count": 1}}},
    {"id": "c", "weight": 0}, {"id": "d", "weight": 0, "type": 1, "rewards": {"normal": {"type": 2, "count": 1}}},
    {"id": "e", "weight": 0}, {"id": "f", "weight": 0}, {"id": "a", "weight": 900}],
    "specialRoundConfigs": [{"mix": 1, "max": 1, "target": 1}]})");
  // The seventh entry repeats the id "a" and must be dropped. If it stayed, its weight of 900
  // would govern the first throws.
  ASSERT_EQ(game->GetRollItemConfigs().size(), 6u);
  EXPECT_EQ(game->save.rollDiceInfo.startCount, 1);
  game->save.token = 100;
  // If all reachable cells have weight 0, the next cell is taken.
  EXPECT_EQ(game->DoLottery()->count, 1);
  EXPECT_EQ(game->DoLottery()->count, 1);
  // A special cell is due now and can be reached with one throw, so the die must lead there.
  game->save.rollDiceInfo.id = "e";
  // The way from cell 4 to cell 3 takes (3 - 4 + 6) % 6 = 5 steps and passes cell 0. So the start
  // pays first, then the special cell.
  const auto move = game->DoLottery();
  ASSERT_TRUE(move);
  EXPECT_EQ(move->lastCell, 4);
  EXPECT_EQ(move->count, 5);
  ASSERT_EQ(move->payments.size(), 2u);
  EXPECT_EQ(move->payments[0].cell, 0);
  EXPECT_EQ(move->payments[1].cell, 3);
  EXPECT_EQ(game->save.rollDiceInfo.startCount, 2);
  EXPECT_EQ(game->save.rollDiceInfo.specialCount, 1);
  // The special cell has been reached as often as this round asks for, so the same position now
  // gives the plain step to the next cell.
  game->save.rollDiceInfo.id = "e";
  EXPECT_EQ(game->DoLottery()->count, 1);
}

TEST_F(GardenGameRules, DiceGameCanBePlayedWithOneToFourCells)
{
  // With fewer cells than faces, the throw must not exceed one full round. A single cell always
  // gives 1 and leads back to itself. With 4 cells, a 2 from cell 3 leads to (3 + 2) % 4 = 1.
  for (int count = 1; count <= 4; ++count) {
    std::string cells;
    for (int i = 0; i < count; ++i)
      cells += Format(R"({0}{"id": "c{1}", "weight": 1})", i == 0 ? "" : ", ", i);
    const auto game = MakeRoll(R"({"itemConfigs": [)" + cells + "]}");
    game->save.token = 200;
    // The loop ends when the tokens are used up and DoLottery returns nothing.
    while (const auto move = game->DoLottery()) {
      ASSERT_GE(move->count, 1);
      ASSERT_LE(move->count, count);
      EXPECT_EQ((move->lastCell + move->count) % count, game->GetCell());
    }
  }
}

// Odd or damaged settings: the game must either refuse them or be playable to the end.
TEST_F(GardenGameRules, InvalidSettingsAreRejectedOrPlayable)
{
  const std::string hint = R"({"reward": 1, "para_int": 1, "weight": 5})";
  const std::string picture = R"({"reward": 4, "para_str": "one", "weight": 5})";
  // None of these entries is usable: an unknown reward, a negative amount, a negative weight, an
  // empty entry and a picture list of commas only.
  const std::string nothing = R"({"reward": 9, "para_int": 1, "weight": 5}, {"reward": 1, "para_int": -3,
    "weight": 5}, {"reward": 1, "para_int": 3, "weight": -5}, {}, {"reward": 4, "para_str": ",,", "weight": 5})";
  // Two of the large weights already exceed the range of a 32-bit int, so their sum must be formed
  // in a wider type.
  std::string many = hint;
  for (int i = 0; i < 299; ++i)
    many += Format(R"(, {"reward": 3, "para_int": {0}, "weight": 2000000000})", i + 1);
  // The game opens if the endless list has a usable reward other than a picture and, where there
  // are pictures, the normal list has one too. Without pictures, the normal list may be empty.
  const struct {
    std::string normal, pictures, endless;
    bool opens;
  } lists[] = {{hint, "\"one\"", hint, true},
               {many, R"("one", "", ",", "one")", many, true},
               {hint + ", " + picture, "\"one\"", hint + ", " + nothing, true},
               {"", "", hint, true},
               {"", "\"one\"", hint, false},
               {picture, "\"one\"", hint, false},
               {hint, "\"one\"", picture, false},
               {hint, "\"one\"", nothing, false},
               {hint, "", "", false}};
  for (const auto& [normal, pictures, endless, opens] : lists) {
    SCOPED_TRACE(normal.substr(0, 99) + " | " + pictures + " | " + endless.substr(0, 99));
    const auto game = MakeFlip(
        Format(R"({"normalLevelConfig": [{0}], "normalLevelPicConfig": [{1}], "endlessLevelConfig": [{2}],
                         "preWarm_hour": -4, "normalLevelPicWeight": -1})",
               normal, pictures, endless));
    ASSERT_EQ(game != nullptr, opens);
    if (!game)
      continue;
    // Six rounds take 6 * 9 = 54 tokens, and the last 6 are used in the seventh, so chapterIndex
    // must be 6.
    game->save.token = 60;
    for (int place = 0; game->save.token > 0; place = (place + 1) % 9)
      ASSERT_TRUE(game->PlayerClickCard(place));
    EXPECT_EQ(game->save.chapterIndex, 6);
  }
  EXPECT_FALSE(MakeFlip(""));
  EXPECT_FALSE(MakeFlip(R"({"normalLevelConfig": [{"rew)"));

  EXPECT_FALSE(MakeRoll(""));
  EXPECT_FALSE(MakeRoll(R"({"itemConfigs": [{"weight": 3}]})"));
  std::string cells =
      R"({"id": "x", "weight": -4, "type": 77, "rewards": {"normal": {"type": 9, "count": -2}}})";
  // Each id comes twice, so together with "x" there are 151 different ones, of which 32 remain.
  // The weights are near 2000000000 so that their sum leaves the 32-bit range here as well.
  for (int i = 0; i < 300; ++i)
    cells += Format(R"(, {"id": "{0}", "weight": {1}, "rewards": {"normal": {"type": 1, "count": {1}}}})",
                    i / 2, 2000000000 - i);
  const auto game =
      MakeRoll(R"({"specialRoundConfigs": [{"mix": 9, "max": -9}, {}], "itemConfigs": [)" + cells + "]}");
  ASSERT_TRUE(game);
  EXPECT_EQ(game->GetRollItemConfigs().size(), 32u);
  game->save.token = 300;
  while (game->DoLottery())
    ASSERT_LT(game->GetCell(), 32);
}

// When two devices have different progress, the record with more progress wins, even if it has fewer tokens
// left.
TEST_F(GardenGameRules, SavedGameWithMoreProgressWins)
{
  // Only the number of turned cards matters here, so the list gets a size but no real places.
  const auto flip = [](int chapter, int turned, int token) {
    SaveData_SeasonFlip save;
    save.chapterIndex = chapter;
    save.list_haveFlipCardIndex.resize(std::size_t(turned));
    save.token = token;
    return save;
  };
  // Both lists run from most to least progress, so a record must be ahead of exactly those behind
  // it, and not of itself. Tokens decide only between equal progress: (1, 4, 9) beats (1, 4, 3),
  // but (2, 0, 0) beats both.
  const SaveData_SeasonFlip flips[] = {flip(2, 0, 0), flip(1, 5, 0), flip(1, 4, 9), flip(1, 4, 3)};
  const auto roll = [](int thrown, int token) {
    return SeasonRollSaveData{.token = token, .rollDiceInfo = {.diceCount = thrown}};
  };
  const SeasonRollSaveData rolls[] = {roll(7, 0), roll(6, 4), roll(6, 2), roll(0, 50)};
  for (int i = 0; i < 4; ++i) {
    for (int k = 0; k < 4; ++k) {
      EXPECT_EQ(flips[i].IsAheadOf(flips[k]), i < k);
      EXPECT_EQ(rolls[i].IsAheadOf(rolls[k]), i < k);
    }
  }
}
