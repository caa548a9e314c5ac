#pragma once

#include <gtest/gtest.h>

#include <algorithm>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "activities/common/ActivityMemoryData.h"
#include "data/DataHelper.h"
#include "engine/drawing/Resources.h"
#include "framework/time/TimeManager.h"
#include "framework/tools/ZephTools.h"
#include "rewards/PlayerRewards.h"

namespace vessa {

// The player's possessions, to compare before and after a reward.
struct Purse {
  std::map<PropType, int> props;
  std::vector<std::string> pictures;  // won pictures among those passed to Open()

  static Purse Open(const std::vector<std::string>& names)
  {
    Purse purse;
    for (const PropType type : {PropType::Hint, PropType::VideoToken, PropType::Bucket, PropType::Npk})
      purse.props[type] = DataHelper::GetPropCount(type);
    std::ranges::copy_if(names, std::back_inserter(purse.pictures), &DataHelper::IsPicInBonusList);
    return purse;
  }
  Purse With(const PlayerRewards& rewards) const
  {
    Purse more = *this;
    for (const AddPropInfo& prop : rewards.GetProps())
      more.props[prop.type] += prop.count;
    const std::vector<std::string>& won = rewards.GetPictures().GetNames();
    more.pictures.insert(more.pictures.end(), won.begin(), won.end());
    std::ranges::sort(more.pictures);
    return more;
  }
  bool operator==(const Purse&) const = default;
  friend void PrintTo(const Purse& purse, std::ostream* out)
  {
    for (const auto& [type, count] : purse.props)
      *out << int(type) << ": " << count << " ";
    *out << testing::PrintToString(purse.pictures);
  }
};

// Creates an event with the sample server's settings and the given table of its package ("" for none).
template <class Game>
std::shared_ptr<Game> BeginGame(const std::string& kind, const std::string& table, int round)
{
  const auto game = std::make_shared<Game>();
  game->type = ZephTools::ParseEnum<CommonActivityType>(kind);
  game->startDt = TimeManager::Instance()->GetDate().AddDays(-1);
  EXPECT_TRUE(game->ReadSettings(Resources::ReadBytes("sample/activities/" + kind + ".json").value_or("")));
  EXPECT_TRUE(game->MergeGameConfig(
      table.empty() ? "{}" : Resources::ReadBytes("packages/" + kind + "/tables/" + table).value()));
  game->save.Reset(round);
  game->OnRecordRead();
  return game;
}

}  // namespace vessa
