#include "achievements/Achievements.h"
#include "activities/cards/FlipCardActivityProxy.h"
#include "activities/cards/SeasonFlipGame.h"
#include "activities/dice/SeasonRollGame.h"
#include "activities/dig/DigKinds.h"
#include "activities/easter/EasterActivityDataProxy.h"
#include "activities/egg/EggActivityMemoryData.h"
#include "collections/features/FeaturePresent.h"
#include "config/ConfigTableLoader.h"
#include "config/TableRows.h"
#include "data/GlobalData.h"
#include "rewards/signin/ChristmasSignDataproxy.h"
#include "rewards/signin/SignIn.h"
#include "rewards/signin/ValentineSignDataProxy.h"
#include "season/SeasonMgr.h"
#include "season/SeasonProxy.h"
#include "tests/activities/Promises.h"
#include "tests/data/RewardDays.h"
#include "tests/season/GardenTables.h"

using namespace vessa;

namespace {

PlayerRewards Make(const std::vector<AddPropInfo>& props)
{
  PromisedRewards rewards;
  rewards.props = props;
  return rewards.ForPlayer();
}

void Paint(const std::vector<std::string>& pictures)
{
  FinishLoadPictureConfigArgs records{MultiPicFromType::SyncPic};
  for (const std::string& picture : pictures)
    records.picList.emplace_back().picName = picture;
  GameResponse::NetLoad::onFinishLoadPictureConfig.Raise(records);
  for (const std::string& picture : pictures)
    RewardDays::Finish(picture);
}

template <class Game>
std::shared_ptr<Game> Begin(const std::string& kind, const std::string& table)
{
  const auto game = BeginGame<Game>(kind, table, 1);
  Paint(game->GetRewardPictures());
  return game;
}

struct Games {
  using Treasure = dig::DigActivityMemoryData;
  using Garden = dig::ActivityMemoryData_SeasonDig;

  std::shared_ptr<Treasure> treasure = Begin<Treasure>("dig", "BreakBlockConfigData.json");
  std::shared_ptr<Garden> garden = Begin<Garden>("season_dig", "SeasonBreakBlockConfigData.json");
  std::shared_ptr<EggActivityMemoryData> nest =
      Begin<EggActivityMemoryData>("egg", "EggActivityConfigData.json");
  std::shared_ptr<ActivityMemoryData_SeasonFlip> packets =
      Begin<ActivityMemoryData_SeasonFlip>("season_flip", "");
  std::shared_ptr<SeasonRollActivityMemoryData> dice =
      Begin<SeasonRollActivityMemoryData>("season_roll", "SeasonRollActivityConfigData.json");
};

// Finishes all pictures that the Christmas, check-in, garden, card and collection rewards could contain.
void PaintPrizes()
{
  for (const auto& row : ConfigTableLoader::GetChristmaskConfigs())
    Paint(row.RewardPictures);
  for (const auto& row : ConfigTableLoader::GetBuiltinSignConfigs())
    Paint(row.RewardPics);
  for (const auto& row : ConfigTableLoader::Configs().TbSeasonFlower->DataList())
    Paint({row.PictureReward});
  Paint({"card", "prize", "last page"});
}

// Each of the functions below claims a reward and returns what the game shows for it. If possible, they
// choose a reward that contains a picture for a new player.

PlayerRewards OpenEasterGift()
{
  constexpr int id = 4;
  RewardDays::SetTime(DateTime(2024, 3, 25, 12, 0, 0));
  const auto [hints, tokens] = NetDataHelper::GeEasterActivityData()->GetGiftInfo(id)->GetGiftReward();
  NetDataHelper::SetEasterAcitityGiftStatus(id, EasterActivityGiftStatus::CanReceive);
  NetDataHelper::PayEasterGift(id);
  return Make({{PropType::Hint, hints}, {PropType::VideoToken, tokens}});
}

PlayerRewards OpenChristmasBox()
{
  RewardDays::SetTime(DateTime(2024, 12, 24, 12, 0, 0));
  const auto& rows = ConfigTableLoader::GetChristmaskConfigs();
  const auto row = std::ranges::find_if(rows, [](auto& row) { return !row.RewardPictures.empty(); });
  return ChristmasSignDataproxy::Get()->Sign(row->Id).value();
}

PlayerRewards OpenLetter()
{
  RewardDays::SetTime(DateTime(2025, 2, 16, 12, 0, 0));
  return ValentineSignDataProxy::Get()->GatherReward(ValentineSignDataProxy::RewardItemType::sign, 7).value();
}

PlayerRewards CheckIn()
{
  constexpr int chest = 7;
  const PlayerRewards shown = DataHelper::GetAvailableSignReward(chest).value();
  DataHelper::TryToSign(chest, shown);
  return shown;
}

PlayerRewards TurnCards()
{
  TempData_FlipCardInfo info{.id = 1, .start = "2025-01-01", .end = "2025-12-01"};
  info.picList.emplace_back().picName = "card";
  info.rewardList.emplace_back().picName = "prize";
  FlipCardActivityProxy& cards = *FlipCardActivityProxy::Get();
  cards.AddInfos({{info}});
  cards.TurnCard(1, "card");
  EXPECT_TRUE(cards.GetDataWithID(1)->IsPrizeWaiting());
  const PlayerRewards shown = cards.GetDataWithID(1)->GetPresent();
  cards.ClaimRewardPic(1);
  EXPECT_EQ(cards.GetDataWithID(1)->hintsForPrize, shown.GetProps().at(0).count);
  return shown;
}

// Finishes a collection or story. The list of its rewards must be the same before and after the reward is
// paid.
PlayerRewards FinishCollection(FeatureThemeType type)
{
  const std::string id = type == FeatureThemeType::Books ? "story" : "collection";
  TempData_FeatureConfig feature{
      .featureId = id, .type = type, .featureRewards = {{FeatureRewardType::Pic, 1, "last page"}}};
  TempData_FeaturePicture& page = feature.pics.emplace_back();
  page.picName = "page of the " + id;
  page.featureId = id;
  GameResponse::NetLoad::onFinishLoadFeatureConfig.Raise({.featureList = {feature}});
  RewardDays::Finish(page.picName);
  const PlayerRewards present = FeaturePresent::Get(id);
  const auto getShown = [&] {
    std::map<PropType, int> shown;
    for (const RewardItem::RewardData& item : FeaturePresent::GetItems(id))
      shown[item.ItemType] = item.ItemNum;
    return shown;
  };
  const auto before = getShown();
  EXPECT_FALSE(before.contains(PropType::Pic));
  EXPECT_TRUE(type == FeatureThemeType::Books ? DataHelper::GatherFeatureReward_Story(id)
                                              : DataHelper::GatherFeatureReward(id));
  EXPECT_EQ(getShown(), before);
  return present;
}

PlayerRewards CollectFromShelf()
{
  const int flower = SeasonMgr::GetSeasonConfig(1)->Flowers.front();
  SeasonProxy::Get()->GetWarehouseSaveData()->AddFinishedFlower(flower, 1, DataHelper::GetTimeStamp());
  const PlayerRewards shown = SeasonProxy::GetFlowerPresent(flower);
  SeasonProxy::Get()->GatherWarehouseFlowerReward(flower);
  return shown;
}

PlayerRewards CollectFromGarden()
{
  constexpr int id = 1;
  SeasonProxy::Get()->OpenNewSeason(id);
  const auto* const season = SeasonMgr::GetSeasonConfig(id);
  const AddPropInfo shown = ReadSeasonReward(season->SeasonRewards.at(0)).value();
  SeasonProxy::Get()->GatherProgressReward(0);
  return Make({shown});
}

// Finishes the first board whose reward contains a picture for a new player.
template <class Game>
PlayerRewards Dig(Game& game)
{
  const auto& boards = game.GetBoards();
  const auto board = std::ranges::find_if(boards, [](auto& board) { return !board.reward.pictures.empty(); });
  game.SetTokens(10'000);
  game.save.SetLevel(int(board - boards.begin()));
  const PlayerRewards shown = game.GetPresent();
  for (int i = 0; i < board->size.x * board->size.y && &game.GetBoard() == &*board; ++i)
    game.UseToken({i % board->size.x, i / board->size.x});
  return shown;
}

PlayerRewards OpenNest(EggActivityMemoryData* nest)
{
  nest->save.currentTokenInfo.globalToken = nest->save.currentTokenInfo.userToken = 1'000'000'000;
  const auto& levels = nest->GetGlobalLevels();
  const auto level =
      std::ranges::find_if(levels, [](auto& level) { return !level.rewards.Read().pictures.empty(); });
  const PlayerRewards shown = level->rewards.Read().ForPlayer();
  nest->TayToGatherGlobalReward(level->id);
  return shown;
}

PlayerRewards OpenPackets(ActivityMemoryData_SeasonFlip* packets)
{
  EXPECT_FALSE(packets->IsPictureHidden()) << "nobody promises it";
  packets->save.token = 1;
  return packets->PlayerClickCard(0)->rewards;
}

PlayerRewards ThrowDie(SeasonRollActivityMemoryData* dice)
{
  std::vector<AddPropInfo> shown;
  const auto move = dice->DoLottery();
  for (const auto& payment : move.value().payments)
    shown.push_back(dice->GetRollItemConfigs()[std::size_t(payment.cell)].rewards.normal.GetProp().value());
  return Make(shown);
}

PlayerRewards TakeBadge()
{
  using enum AchievementRewardType;
  const AddPropInfo shown =
      DataHelper::GetAchievementInfo(FinishPicture, -1)->rewardInfoList.at(0).config.GetPayment();
  EXPECT_TRUE(DataHelper::GatherAchievementReward(FinishPicture, -1, 0));
  return Make({shown});
}

}  // namespace

// A player who has already finished the prize pictures gets a replacement. The game must show exactly what it
// pays.
TEST(Prizes, ReplacementsForOwnedPicturesArePaidAsShown)
{
  constexpr int march2024 = -282;
  const Application app;
  RewardDays::Start(march2024 - 1);
  GlobalData::retentionDayCount = 2;
  UseSeasonTables();
  const Games games;
  PaintPrizes();
  const struct {
    const char* name;
    std::function<PlayerRewards()> play;
  } places[] = {
      {"Easter", &OpenEasterGift},
      {"Christmas", &OpenChristmasBox},
      {"Valentine", &OpenLetter},
      {"check-in", &CheckIn},
      {"cards", &TurnCards},
      {"garden", &CollectFromGarden},
      {"its shelves", &CollectFromShelf},
      {"seed packets", [&] { return OpenPackets(games.packets.get()); }},
      {"dice", [&] { return ThrowDie(games.dice.get()); }},
      {"treasure", [&] { return Dig(*games.treasure); }},
      {"shovels", [&] { return Dig(*games.garden); }},
      {"nest", [&] { return OpenNest(games.nest.get()); }},
      {"badges", &TakeBadge},
      {"collection", [] { return FinishCollection(FeatureThemeType::Picture); }},
      {"story", [] { return FinishCollection(FeatureThemeType::Books); }},
  };
  for (const auto& place : places) {
    SCOPED_TRACE(place.name);
    const Purse before = Purse::Open({});
    const PlayerRewards shown = place.play();
    EXPECT_TRUE(shown.GetPictures().IsEmpty());
    EXPECT_FALSE(shown.IsEmpty());
    EXPECT_EQ(Purse::Open({}), before.With(shown));
  }
}
