#pragma once

#include <optional>
#include <vector>

#include "activities/dice/SeasonRollRecords.h"
#include "engine/base/Path.h"
#include "engine/scene/SceneObject.h"
#include "engine/widgets/Image.h"
#include "rewards/RewardItem.h"

namespace vessa {

// One cell of the RollRing, with the reward on it.
class RollItemComp : public Component {
public:
  void SetConfig(const SeasonRollItemConfig& config, int index);
  // highlights the cell on which the snail stands
  void SetHere(bool isHere) { m_rect_bg->SetActive(isHere); }
  SceneObject& GetIcon() const { return m_content->GetIcon(); }

private:
  Ref<SceneObject> m_rect_bg, m_special, m_start;
  Ref<Image> m_stone;
  Ref<RewardItem> m_content;

  REFLECT_FIELDS(RollItemComp, m_rect_bg, m_special, m_start, m_stone, m_content)
};

// Ring of cells on which the snail walks in the dice game. The path is a smooth closed curve through the
// child objects of "way". The cells are distributed evenly on the path, starting at its first point.
class RollRing : public Component {
public:
  void SetCells(const std::vector<SeasonRollItemConfig>& cells);
  RollItemComp& GetCell(int index) const { return *m_cells.at(std::size_t(index)); }
  int GetCount() const { return int(m_cells.size()); }
  // Returns the position of a cell relative to this object. 2.5 lies halfway between the cells 2 and 3;
  // numbers past the last cell continue with the first one.
  Vec2 GetPoint(float cell) const;

private:
  void FindWay();

  Ref<SceneObject> m_way, m_list_item;
  std::vector<Ref<RollItemComp>> m_cells;
  std::optional<Path> m_path;

  REFLECT_FIELDS(RollRing, m_way, m_list_item)
};

}  // namespace vessa
