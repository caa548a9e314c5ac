#pragma once

#include <vector>

#include "activities/dig/DigGame.h"
#include "engine/widgets/Image.h"

namespace vessa::dig {

// Icon of a thing to find, grey until the thing is found. Template: ui/DigTarget.
class TargetListItem : public Component {
public:
  void SetSprite(const std::string& sprite);
  void SetFound(bool isFound);
  void PlayFound();  // Shows the thing as found, with an animated check mark.
  SceneObject& GetIcon() const { return m_normalIcon->GetObject(); }

private:
  Ref<Image> m_grayIcon, m_normalIcon;
  Ref<SceneObject> m_check;

  REFLECT_FIELDS(TargetListItem, m_grayIcon, m_normalIcon, m_check)
};

// Row above the board that shows all things to find.
class OrderTargetListComp : public Component {
public:
  void Show(const DigGame& game, const DigBoard& board);
  TargetListItem& GetItem(int index) const { return *m_items.at(std::size_t(index)); }

private:
  Ref<SceneObject> m_list;
  std::vector<Ref<TargetListItem>> m_items;

  REFLECT_FIELDS(OrderTargetListComp, m_list)
};

}  // namespace vessa::dig
