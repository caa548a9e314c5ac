#include "activities/dice/RollRing.h"

#include <algorithm>
#include <cmath>

#include "engine/Format.h"
#include "engine/Templates.h"
#include "ui/StaticToolUI.h"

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
  const ActivityRewards rewards = config.rewards.normal.GetRewards();
  if (rewards.IsEmpty())
    return m_content->GetObject().SetActive(false);
  const AddPropInfo& prop = rewards.props.front();
  m_content->Refresh({.ItemType = prop.type, .ItemNum = prop.count, .CanShowNum = prop.count > 1});
}

// One after the other from top to bottom, so that nearer stones cover farther ones.
void RollRing::SetCells(const std::vector<SeasonRollItemConfig>& cells)
{
  constexpr float room = 150;  // that a stone wants on the path
  StaticTool::DestroyChildren(*m_list_item);
  m_cells.clear();
  if (m_points.empty())
    SampleWay();
  const float scale = std::min(m_lengths.back() / float(cells.size()) / room, 1.0f);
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

void RollRing::SampleWay()
{
  constexpr int steps = 24;  // between two of its points
  std::vector<Vec2> way;
  for (const auto& point : m_way->GetChildren())
    way.push_back(point->GetPosition());
  const int count = int(way.size());
  for (int i = 0; i <= count * steps; ++i) {
    const auto at = [&](int offset) { return way[std::size_t((i / steps + offset + count) % count)]; };
    const Vec2 a = at(-1), b = at(0), c = at(1), d = at(2);
    const float u = float(i % steps) / steps;
    const Vec2 point = ((b * 3 - a - c * 3 + d) * (u * u * u) + (a * 2 - b * 5 + c * 4 - d) * (u * u) +
                        (c - a) * u + b * 2) *
                       0.5f;
    m_lengths.push_back(m_points.empty() ? 0 : m_lengths.back() + (point - m_points.back()).Length());
    m_points.push_back(point);
  }
}

Vec2 RollRing::GetPoint(float cell) const
{
  const float share = cell / float(std::max(GetCount(), 1)),
              length = (share - std::floor(share)) * m_lengths.back();
  const auto next =
      std::max<std::size_t>(std::size_t(std::ranges::lower_bound(m_lengths, length) - m_lengths.begin()), 1);
  const float from = m_lengths[next - 1], to = m_lengths[next];
  return Lerp(m_points[next - 1], m_points[next], to > from ? (length - from) / (to - from) : 0);
}

}  // namespace vessa
