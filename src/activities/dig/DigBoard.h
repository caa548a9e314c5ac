#pragma once

#include <map>
#include <string>
#include <vector>

#include "framework/tools/MyVector2Int.h"
#include "rewards/PlayerRewards.h"

namespace vessa::dig {

// A board in the config tables. "plan" has one text for each row, starting with the top row. Each letter
// marks the blocks that hide one thing; "." is a block with nothing below.
struct OrderConfig {
  std::string order_Id;
  std::vector<std::string> plan;
  std::map<std::string, std::string> things;  // letter in the plan -> sprite of the thing
  ActivityNetConfig_Reward reward;
};
REFLECT(OrderConfig, order_Id, plan, things, reward)

// Format of the config tables BreakBlockConfigData and SeasonBreakBlockConfigData.
struct BreakBlockConfigData {
  std::vector<OrderConfig> orderList;
  std::vector<OrderConfig> orderList_endless;  // repeated endlessly after the boards of orderList
};
REFLECT(BreakBlockConfigData, orderList, orderList_endless)

// A thing hidden below the blocks. Cell (0, 0) is the lower left one.
struct DigThing {
  std::string sprite;
  std::vector<MyVector2Int> cells;
};
// A board of a dig game, converted from an OrderConfig.
struct DigBoard {
  std::string id;
  MyVector2Int size;  // size of the board; x: columns, y: rows
  std::vector<DigThing> things;
  PromisedRewards reward;  // reward as configured; DigGame::GetPresent() returns what the player really gets

  bool Has(MyVector2Int cell) const
  {
    return cell.x >= 0 && cell.y >= 0 && cell.x < size.x && cell.y < size.y;
  }
};

// Converts the configured boards. Leaves out invalid ones: boards without things, with rows of different
// lengths, or with more than 8 rows or columns.
std::vector<DigBoard> MakeBoards(const std::vector<OrderConfig>& orders);

}  // namespace vessa::dig
