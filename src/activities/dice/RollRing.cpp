#include "activities/dice/RollRing.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Format.h"
#include "engine/scene/Templates.h"

namespace vessa {

void RollItemComp::SetConfig(const SeasonRollItemConfig& config, int index)
{
  constexpr int stones = 3;
  const bool isSpecial = config.type == SeasonRollItemType::special;
  const bool isStart = config.type == SeasonRollItemType::start;
  m_stone->SetSprite(Format("ring/stone{0}", index * 7 % stones));
  m_stone->GetObject().SetActive(!isSpecial && !isStart);
  m_special->SetActive(isSpecial);
  m_start->SetActive(isStart);
  const std::optional<AddPropInfo> prop = config.rewards.normal.GetProp();
  if (!prop)
    return m_content->GetObject().SetActive(false);
  m_content->Refresh({.ItemType = prop->type, .ItemNum = prop->count, .CanShowNum = prop->count > 1});
}

// Creates the cells and sorts them by height on the screen, so that nearer stones are drawn above farther
// ones.
void RollRing::SetCells(const std::vector<SeasonRollItemConfig>& cells)
{
  // length of path that a stone needs at full size, in canvas units; with less, stones shrink
  constexpr float room = 150;
  m_list_item->DestroyChildren();
  m_cells.clear();
  if (!m_path)
    FindWay();
  const float scale = std::min(m_path->GetLength() / float(cells.size()) / room, 1.0f);
  for (int i = 0; i < int(cells.size()); ++i) {
    RollItemComp& cell = *Templates::Make("ui/RollItemComp", *m_list_item)->Get<RollItemComp>();
    cell.GetObject().name = Format("item{0}", i);
    cell.GetObject().SetScale(scale);
    cell.SetConfig(cells[std::size_t(i)], i);
    m_cells.emplace_back(&cell);
  }
  std::vector<SceneObject*> order;
  for (int i = 0; i < GetCount(); ++i) {
    order.push_back(&GetCell(i).GetObject());
    order.back()->SetPosition(GetPoint(float(i)));
  }
  std::ranges::stable_sort(order, std::ranges::greater(),
                           [](const SceneObject* cell) { return cell->GetPosition().y; });
  for (int i = 0; i < GetCount(); ++i)
    order[std::size_t(i)]->SetSiblingIndex(i);
}

void RollRing::FindWay()
{
  std::vector<Vec3> points;
  for (const auto& point : m_way->GetChildren())
    points.push_back(point->GetPosition());
  points.push_back(points.front());
  m_path.emplace(points, PathKind::CatmullRom);
}

Vec2 RollRing::GetPoint(float cell) const
{
  const float share = cell / float(std::max(GetCount(), 1));
  return Vec2(m_path->At(share - std::floor(share)));
}

}  // namespace vessa
