#include "activities/dig/DigBoard.h"

#include <algorithm>

#include "engine/base/Log.h"

namespace vessa::dig {

// Maximum number of rows and columns. Cells of a larger board would be too small to touch.
static constexpr std::size_t mostCells = 8;

static bool IsRectangle(const std::vector<std::string>& plan)
{
  return !plan.empty() && plan.size() <= mostCells && !plan[0].empty() && plan[0].size() <= mostCells &&
         std::ranges::all_of(plan, [&](const std::string& row) { return row.size() == plan[0].size(); });
}

static DigThing MakeThing(const OrderConfig& order, const std::string& letter, const std::string& sprite)
{
  DigThing thing{.sprite = sprite};
  const int rows = int(order.plan.size()), columns = int(order.plan[0].size());
  for (int y = 0; y < rows; ++y) {
    for (int x = 0; x < columns; ++x) {
      if (letter == order.plan[rows - 1 - y].substr(x, 1))
        thing.cells.push_back({x, y});
    }
  }
  return thing;
}

std::vector<DigBoard> MakeBoards(const std::vector<OrderConfig>& orders)
{
  std::vector<DigBoard> boards;
  for (const OrderConfig& order : orders) {
    DigBoard board{.id = order.order_Id, .reward = PromisedRewards(order.reward)};
    if (IsRectangle(order.plan)) {
      board.size = {int(order.plan[0].size()), int(order.plan.size())};
      for (const auto& [letter, sprite] : order.things)
        board.things.push_back(MakeThing(order, letter, sprite));
      std::erase_if(board.things, [](const DigThing& thing) { return thing.cells.empty(); });
    }
    if (board.things.empty())
      Log::Warning("The dig board " + order.order_Id +
                   " is ignored: it has no objects, or rows of unequal length");
    else
      boards.push_back(std::move(board));
  }
  return boards;
}

}  // namespace vessa::dig
