#pragma once

#include "engine/Layout.h"

namespace engine {

// Children side by side, from the left.
class RowLayout : public Layout {
public:
  void SetSpacing(float spacing);
  float GetSpacing() const { return m_spacing; }
  Vec2 GetPreferredSize() override;

protected:
  void Place() override;

private:
  float m_spacing = 0;
  bool m_sizesChildren = false;  // along the line, to what they ask for; otherwise they keep their size
  bool m_stretches = false;      // across the line, to the full height

  REFLECT_FIELDS_FROM(RowLayout, Layout, m_spacing, m_sizesChildren, m_stretches)
};

}  // namespace engine
