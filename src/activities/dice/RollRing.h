#pragma once

#include <optional>
#include <vector>

#include "activities/dice/SeasonRollRecords.h"
#include "engine/base/Path.h"
#include "engine/scene/SceneObject.h"
#include "engine/widgets/Image.h"
#include "rewards/RewardItem.h"

namespace vessa {

// A stone of the path, with what lies on it.
class RollItemComp : public Component {
public:
  void SetConfig(const SeasonRollItemConfig& config, int index);
  void SetHere(bool isHere) { m_rect_bg->SetActive(isHere); }  // the token stands on it
  SceneObject& GetIcon() const { return m_content->GetIcon(); }

private:
  Ref<SceneObject> m_rect_bg, m_special, m_start;
  Ref<Image> m_stone;
  Ref<RewardItem> m_content;

  REFLECT_FIELDS(RollItemComp, m_rect_bg, m_special, m_start, m_stone, m_content)
};

// The path is a soft closed curve through the objects in "way". Its cells lie on it at equal distances, as
// many as there are, the first one at its first point.
class RollRing : public Component {
public:
  void SetCells(const std::vector<SeasonRollItemConfig>& cells);
  RollItemComp& GetCell(int index) const { return *m_cells.at(std::size_t(index)); }
  int GetCount() const { return int(m_cells.size()); }
  // From here; 2.5 lies halfway between two cells, and after the last one comes the first.
  Vec2 GetPoint(float cell) const;

private:
  void FindWay();

  Ref<SceneObject> m_way, m_list_item;
  std::vector<Ref<RollItemComp>> m_cells;
  std::optional<Path> m_path;

  REFLECT_FIELDS(RollRing, m_way, m_list_item)
};

}  // namespace vessa
