#pragma once

#include "engine/Component.h"

namespace engine {

// What an object asks of the layout that it lies in. Values below 0 are left to its graphic or its own
// layout.
class LayoutItem : public Component {
public:
  void SetMinSize(Vec2 size);
  void SetPreferredSize(Vec2 size);
  Vec2 GetPreferredSize() const { return m_preferredSize; }
  void SetIgnored(bool ignored);

private:
  friend class Layout;
  Vec2 m_minSize{-1, -1};
  Vec2 m_preferredSize{-1, -1};
  Vec2 m_share{0, 0};  // of the space that is left over
  bool m_ignored = false;

  REFLECT_FIELDS(LayoutItem, m_minSize, m_preferredSize, m_share, m_ignored)
};

}  // namespace engine
