#pragma once

#include "engine/scene/Component.h"

namespace engine {

// Tells the layout around an object which size the object needs. For values below 0, the object's graphic or
// own layout decides.
class LayoutItem : public Component {
public:
  void OnEnabled() override { MarkChanged(); }
  void OnDisabled() override { MarkChanged(); }

  Vec2 GetMinSize() const { return m_minSize; }
  void SetPreferredSize(Vec2 size);
  Vec2 GetPreferredSize() const { return m_preferredSize; }
  Vec2 GetShare() const { return m_share; }
  bool IsIgnored() const { return m_ignored; }

private:
  void MarkChanged();

  // Smallest size of the object, which shrinks to this size if room is short. -1: the object never shrinks.
  Vec2 m_minSize{-1, -1};
  Vec2 m_preferredSize{-1, -1};
  Vec2 m_share;  // weight with which the object gets a part of the spare room
  bool m_ignored = false;

  REFLECT_FIELDS(LayoutItem, m_minSize, m_preferredSize, m_share, m_ignored)
};

}  // namespace engine
