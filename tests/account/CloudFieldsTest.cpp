#include <cstdlib>

#include "account/CloudFields.h"
#include "activities/cards/SeasonFlipGame.h"
#include "activities/common/ActivityKinds.h"
#include "activities/dice/SeasonRollGame.h"
#include "activities/dig/DigKinds.h"
#include "activities/egg/EggActivityMemoryData.h"
#include "devtools/DebugOptions.h"
#include "engine/base/Random.h"
#include "framework/GameEvents.h"
#include "framework/events/Paint.h"
#include "framework/time/TimeManager.h"
#include "framework/tools/ZephTools.h"
#include "pets/PetClothes.h"
#include "season/SeasonFlowers.h"
#include "season/SeasonMgr.h"
#include "season/SeasonProxy.h"
#include "tests/app/WholeGame.h"

using namespace vessa;

namespace {

template <class T>
const T& Choose(const std::vector<T>& things)
{
  return things.at(std::size_t(Random::Range(0, int(things.size()))));
}

// Uses all features whose data the account keeps, at random.
struct BusyPlayer : WholeGame {
  BusyPlayer()
  {
    EXPECT_EQ(DebugOptions::Do("Season"), "");
    EXPECT_TRUE(app.StepUntil([] { return SeasonMgr::Instance()->CanShowEntrance(); }, 100));
    for (const ActivityKind& kind : ActivityKinds::GetAll()) {
      EXPECT_EQ(DebugOptions::Do("Activity " + ZephTools::GetEnumName(kind.type)), "");
      EXPECT_TRUE(app.StepUntil([&] { return ActivityKinds::Find(kind.type); }, 100)) << kind.saveKey;
    }
  }

  void Act()
  {
    switch (Random::Range(0, 8)) {
      case 0:
        return FinishPicture(Choose(open));
      case 1:
        TimeManager::Instance()->AddHourCount(Random::Range(1, 12));
        return Pass(0.1f);
      case 2:
        return CareForPet();
      case 3:
      case 4:
        return PlayGames();
      default:
        return TendGarden();
    }
  }
  static void FinishPicture(const std::string& picture)
  {
    DataHelper::AddTotalPaintTime(Random::Range(1.0f, 900.0f));
    GameResponse::Paint::onSavePaintedData.Raise({.picNameID = picture, .isFinishPaint = true});
    GameResponse::Paint::onFinishAllPaint.Raise({.picNameID = picture});
    eventOf<GameEventType::Paint_FinishAllPaint_>.Raise({picture});
  }
  static void CareForPet()
  {
    DataHelper::PlayerHandle_ClickPetBtn();
    const SinglePetClothData& cloth = Choose(DataHelper::GetPetClothes());
    if (cloth.haveOwn)
      DataHelper::PlayerHandle_WearCloth(cloth.row->Id);
    else if (cloth.state == PetClothUnlockState::NeedPainted)
      FinishPicture(std::string(DataHelper::GetClothPicture(cloth)));
    else
      DataHelper::PlayerHandle_ChangePetSystemState(Random::Range(0, 2) == 0);
  }
  static void TendGarden()
  {
    SeasonProxy& garden = *SeasonProxy::Get();
    if (garden.GetSaveData().firstOpenTimeStamp == 0)
      garden.OnFirstPlayNewSeason();
    DataHelper::AddPropCount(Random::Range(0, 10), PropType::Npk, PropChangedReason::Activity_Roll);
    if (garden.GetSaveData().FlowerDataList.empty())
      return;
    const int flower = Choose(garden.GetSaveData().FlowerDataList).Id;
    if (garden.GetFlowerData(flower)->Level == 0)
      garden.SowFlower(flower);
    garden.AddFlowerExp(flower, garden.GetNpkCount());
    if (SeasonFlowers::GetLevelState(0) == SeasonFlowers::LevelState::CanGet)
      garden.GatherProgressReward(0);
    garden.GatherWarehouseFlowerReward(flower);
  }
  void PlayGames()
  {
    if (auto* const game = ActivityKinds::Find<dig::DigActivityMemoryData>())
      Dig(*game);
    if (auto* const game = ActivityKinds::Find<dig::ActivityMemoryData_SeasonDig>())
      Dig(*game);
    if (auto* const game = ActivityKinds::Find<SeasonRollActivityMemoryData>())
      game->DoLottery();
    if (auto* const game = ActivityKinds::Find<EggActivityMemoryData>())
      game->TryToSubmitToken();
    if (auto* const game = ActivityKinds::Find<ActivityMemoryData_SeasonFlip>()) {
      TakePresent(game->GetTokenTasks());
      if (!game->PlayerClickCard(Random::Range(0, game->cards)))
        game->AddChapter(1);
    }
  }
  void Dig(dig::DigGame& game)
  {
    TakePresent(game.GetTokenTasks());
    const MyVector2Int size = game.GetBoard().size;
    for (int i = 0; i < 5; ++i)
      game.UseToken({Random::Range(0, size.x), Random::Range(0, size.y)});
  }
  void TakePresent(const std::vector<TokenTask>& tasks)
  {
    for (const TokenTask& task : tasks) {
      if (task.getState().look == TokenTask::Look::Claim)
        task.act(this, [] {});
    }
  }
};

// Returns the values of all fields as the account stores them.
std::vector<std::string> GetValues()
{
  std::vector<std::string> values;
  for (const CloudFields::Field& field : CloudFields::GetAll())
    values.push_back(field.get().ToText());
  return values;
}

}  // namespace

// The account has older data of this device after the player was offline. That data must not replace what the
// player has done since.
TEST(CloudFields, OlderDataOfTheSameDeviceChangesNothing)
{
  const int seeds = std::getenv("FULL_TESTS") ? 10 : 1;
  for (int seed = 1; seed <= seeds && !HasFailure(); ++seed) {
    Random::Seed(std::uint64_t(seed));
    BusyPlayer player;
    std::vector<std::vector<std::string>> history;
    for (int i = 0; i < 400; ++i) {
      player.Act();
      history.push_back(GetValues());
      if (history.size() > 30)
        history.erase(history.begin());
      const std::vector<std::string>& older = Choose(history);
      for (std::size_t k = 0; k < older.size(); ++k) {
        const CloudFields::Field& field = CloudFields::GetAll()[k];
        JsonValue stored;
        field.merge(FromJson(older[k], stored) ? stored : JsonValue(older[k]));
        EXPECT_EQ(field.get().ToText(), history.back()[k])
            << field.name << ", seed " << seed << ", step " << i << ", after merging\n"
            << older[k];
      }
    }
  }
}
