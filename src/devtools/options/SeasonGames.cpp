/*
 * Adds options for the numbers in the records of two garden games. MakeNumber() builds each option
 * from a game and a member of its record; the round of the flip game then gets its own setter,
 * because it involves the cards as well.
 */
#include <numeric>
#include <stdexcept>

#include "activities/cards/SeasonFlipGame.h"
#include "activities/common/ActivityKinds.h"
#include "activities/dice/SeasonRollGame.h"
#include "devtools/DebugOptions.h"
#include "ui/windows/UIManager.h"

namespace vessa {

static constexpr char noPackets[] = "SeasonFlip数据未初始化";

// Returns an option for a number in the record of a garden game, such as its tokens.
template <class Game, int Game::SaveData::*member>
static DebugOption MakeNumber(int order, const char* name, const char* label, int max,
                              const char* closed = "This game isn't open")
{
  // Game and member are template arguments, so nothing needs to be captured. A closed game reads
  // as 0, whereas setting a number then throws.
  const auto get = [] {
    const Game* const game = ActivityKinds::Find<Game>();
    return game ? game->save.*member : 0;
  };
  const auto set = [closed](int value) {
    Game* const game = ActivityKinds::Find<Game>();
    if (!game)
      throw std::runtime_error(closed);
    game->save.*member = value;
    game->Store();
  };
  return {DebugCategory::Season, order, name, label, DebugOption::Number{0, max, 1, get, set}};
}

static void SetFlipRound(int round)
{
  auto* const game = ActivityKinds::Find<ActivityMemoryData_SeasonFlip>();
  if (!game)
    throw std::runtime_error(noPackets);
  UIManager::Instance()->HideWindow("Panel_ActivityMainView_SeasonFlip");
  // Lists every card as flipped before the chapter changes: 4 cards give 0, 1, 2, 3.
  game->save.list_haveFlipCardIndex.resize(std::size_t(game->cards));
  std::iota(game->save.list_haveFlipCardIndex.begin(), game->save.list_haveFlipCardIndex.end(), 0);
  // AddChapter() takes a difference: from index 2 to round 5, it gets 3.
  game->AddChapter(round - game->save.chapterIndex);
}

void AddSeasonGameOptions()
{
  using Packets = ActivityMemoryData_SeasonFlip;
  using Dice = SeasonRollActivityMemoryData;
  DebugOption round =
      MakeNumber<Packets, &SaveData_SeasonFlip::chapterIndex>(63, "SetFlipRound", "翻一翻_轮次", 100);
  // Keeps the getter and the range, but replaces the setter, which would only overwrite the index.
  std::get<DebugOption::Number>(round.kind).set = &SetFlipRound;
  DebugOptions::Add(
      {MakeNumber<Packets, &SaveData_SeasonFlip::token>(62, "SetFlipToken", "翻一翻_token", 100, noPackets),
       round,
       MakeNumber<Packets, &SaveData_SeasonFlip::haveCollectToken_byPaint>(
           64, "SetFlipColorToken", "翻一翻_填色获取token数", 300, noPackets),
       MakeNumber<Dice, &SeasonRollSaveData::token>(68, "SetRollDiceToken", "大富翁_骰子数", 300)});
}

}  // namespace vessa
