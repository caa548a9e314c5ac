#pragma once

#include <map>
#include <string>
#include <vector>

#include "framework/tools/MyVector2Int.h"
#include "rewards/PlayerRewards.h"

namespace vessa::dig {

// A board as the tables have it. Each letter of the plan is a thing, and lies below as many blocks; a point
// is a block with nothing below. The upper row comes first.
struct OrderConfig {
  std::string order_Id;
  std::vector<std::string> plan;
  std::map<std::string, std::string> things;  // the sprite of each letter
  ActivityNetConfig_Reward reward;
};
REFLECT(OrderConfig, order_Id, plan, things, reward)

// tables/BreakBlockConfigData and its like.
struct BreakBlockConfigData {
  std::vector<OrderConfig> orderList;
  std::vector<OrderConfig> orderList_endless;  // come again and again after the others
};
REFLECT(BreakBlockConfigData, orderList, orderList_endless)

// Cells count from the lower left corner.
struct DigThing {
  std::string sprite;
  std::vector<MyVector2Int> cells;
};
struct DigBoard {
  std::string id;
  MyVector2Int size;  // columns and rows
  std::vector<DigThing> things;
  PromisedRewards reward;  // as it is written; DigGame::GetPresent() tells what the player gets

  bool Has(MyVector2Int cell) const
  {
    return cell.x >= 0 && cell.y >= 0 && cell.x < size.x && cell.y < size.y;
  }
};

// Boards that hide nothing, or are no rectangle of a size that can be shown, are left out.
std::vector<DigBoard> MakeBoards(const std::vector<OrderConfig>& orders);

}  // namespace vessa::dig
