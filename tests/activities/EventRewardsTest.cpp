#include "activities/cards/SeasonFlipGame.h"
#include "activities/dice/SeasonRollGame.h"
#include "activities/dig/DigKinds.h"
#include "activities/egg/EggActivityMemoryData.h"
#include "engine/base/Random.h"
#include "tests/activities/Promises.h"
#include "tests/rewards/RewardRun.h"

using namespace vessa;

namespace {

struct EventRewards : testing::Test {
  template <class Game>
  Game& Begin(const std::string& kind, const std::string& table, int round)
  {
    const auto game = BeginGame<Game>(kind, table, round);
    m_games.push_back(game);
    m_pictures = game->GetRewardPictures();
    std::ranges::sort(m_pictures);
    return *game;
  }
  // Runs a step and checks that it pays exactly what was shown before.
  void Expect(const PlayerRewards& shown, const std::function<void()>& step)
  {
    const Purse promised = Purse::Open(m_pictures).With(shown);
    step();
    EXPECT_EQ(Purse::Open(m_pictures), promised);
    EXPECT_FALSE(shown.IsEmpty());
  }
  void Dig(dig::DigGame& game, int boards)
  {
    game.SetTokens(10'000);
    while (game.GetLevel() < boards && !HasFailure()) {
      SCOPED_TRACE("board " + std::to_string(game.GetLevel()));
      Expect(game.GetPresent(), [&] {
        const int level = game.GetLevel();
        const MyVector2Int size = game.GetBoard().size;
        for (int i = 0; i < size.x * size.y && game.GetLevel() == level; ++i)
          game.UseToken({i % size.x, i / size.x});
      });
    }
  }

  RewardRun run;
  std::vector<std::shared_ptr<ActivityMemoryData>> m_games;
  std::vector<std::string> m_pictures;
};

}  // namespace

// Plays five events four times each. From the second time on, the player already has the pictures that the
// events can give, and gets other rewards instead of them.
TEST_F(EventRewards, ArePaidExactlyAsShown)
{
  Random::Seed(7);
  for (int round = 1; round <= 4; ++round) {
    SCOPED_TRACE("round " + std::to_string(round));
    auto& treasure = Begin<dig::DigActivityMemoryData>("dig", "BreakBlockConfigData.json", round);
    Dig(treasure, int(treasure.GetBoards().size()));
    auto& garden =
        Begin<dig::ActivityMemoryData_SeasonDig>("season_dig", "SeasonBreakBlockConfigData.json", round);
    Dig(garden, int(garden.GetBoards().size()) + 4);

    auto& nest = Begin<EggActivityMemoryData>("egg", "EggActivityConfigData.json", round);
    nest.save.currentTokenInfo.globalToken = nest.save.currentTokenInfo.userToken = 1'000'000'000;
    for (const EggGlobalLevelConfig& level : nest.GetGlobalLevels())
      Expect(level.rewards.Read().ForPlayer(), [&] { nest.TayToGatherGlobalReward(level.id); });
    for (const EggUserLevelConfig& level : nest.GetUserLevels())
      Expect(level.rewards.Read().ForPlayer(), [&] { nest.TayToGatherUserReward(level.id); });

    auto& packets = Begin<ActivityMemoryData_SeasonFlip>("season_flip", "", round);
    for (int chapter = 0; chapter < 7 && !HasFailure(); ++chapter) {
      EXPECT_EQ(packets.IsPictureHidden(), round == 1 && chapter < 5);
      for (int place = 0; place < packets.cards; ++place) {
        packets.save.token = 1;
        const LevelReward_SeasonFlip next = packets.save.list_reward[std::size_t(place)];
        Expect(next.GetRewards().ForPlayer(),
               [&] { EXPECT_EQ(packets.PlayerClickCard(place)->cards[0].reward, next); });
      }
      EXPECT_EQ(packets.save.chapterIndex, chapter + 1);
    }

    auto& dice =
        Begin<SeasonRollActivityMemoryData>("season_roll", "SeasonRollActivityConfigData.json", round);
    for (int i = 0; i < 30; ++i) {
      dice.save.token = 1;
      Purse promised = Purse::Open({});
      const auto move = dice.DoLottery();
      for (const auto& payment : move.value().payments) {
        const AddPropInfo shown =
            dice.GetRollItemConfigs()[std::size_t(payment.cell)].rewards.normal.GetProp().value();
        promised.props[shown.type] += shown.count;
      }
      EXPECT_EQ(Purse::Open({}), promised);
    }
  }
}

// The saved state comes from the player's account, on a device without progress in the event. The pictures
// won on the other device must be available.
TEST_F(EventRewards, IncludePicturesWonOnAnotherDevice)
{
  auto& treasure = Begin<dig::DigActivityMemoryData>("dig", "BreakBlockConfigData.json", 1);
  treasure.save.curLevelIndex = 6;
  treasure.OnRecordRead();
  EXPECT_EQ(Purse::Open(m_pictures).pictures, (std::vector<std::string>{"picnic-hill", "toy-attic"}));

  auto& packets = Begin<ActivityMemoryData_SeasonFlip>("season_flip", "", 1);
  const std::vector<std::string> rounds = packets.GetRewardPictures();
  packets.save.chapterIndex = 2;
  packets.save.list_haveFlipCardIndex = {4};
  packets.save.list_reward[0] = {
      .reward = RewardType_SeasonFlip::Picture, .para_str = rounds[2], .weight = 1};
  packets.OnRecordRead();
  for (std::size_t i = 0; i < rounds.size(); ++i)
    EXPECT_EQ(DataHelper::IsPicInBonusList(rounds[i]), i < 3) << rounds[i];
}

// The token window promises hammers for a finished picture. The promised number falls to 0 when the player
// has enough for all boards. The badge must show the new hammers at once, before their animation.
TEST_F(EventRewards, FinishedPictureBringsThePromisedHammers)
{
  auto& game = Begin<dig::DigActivityMemoryData>("dig", "BreakBlockConfigData.json", 1);
  int useful = 0;
  for (const dig::DigBoard& board : game.GetBoards())
    useful += board.size.x * board.size.y;
  for (const int left : {100, 6, 5, 1, 0}) {
    game.SetTokens(useful - left);
    const int promised = game.GetTokenTasks()[1].getState().gain;
    EXPECT_EQ(promised, std::min(left, 6));
    game.OnPictureFinished();
    EXPECT_EQ(game.GetSave().token, useful - left + promised);
    EXPECT_EQ(game.GetBadge(), game.GetSave().token);
  }
}
