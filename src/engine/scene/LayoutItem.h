#pragma once

#include "engine/scene/Component.h"

namespace engine {

// What an object asks of the layout that it lies in. Values below 0 are left to its graphic or its own
// layout.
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

  Vec2 m_minSize{-1, -1};  // where one is given, it shrinks so far when room is short
  Vec2 m_preferredSize{-1, -1};
  Vec2 m_share;  // of the space that is left over
  bool m_ignored = false;

  REFLECT_FIELDS(LayoutItem, m_minSize, m_preferredSize, m_share, m_ignored)
};

}  // namespace engine
