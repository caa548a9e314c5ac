#pragma once

#include "engine/Component.h"

namespace engine {

enum class Align : std::int32_t {
  UpperLeft,
  UpperCenter,
  UpperRight,
  MiddleLeft,
  MiddleCenter,
  MiddleRight,
  LowerLeft,
  LowerCenter,
  LowerRight
};
REFLECT_ENUM(Align, UpperLeft, UpperCenter, UpperRight, MiddleLeft, MiddleCenter, MiddleRight, LowerLeft,
             LowerCenter, LowerRight)

struct Padding {
  float left = 0, right = 0, top = 0, bottom = 0;

  bool operator==(const Padding&) const = default;
};
bool FromText(std::string_view text, Padding& value);  // "8", "8 16" (sides, then top and bottom) or all four

// Places the active children of its object. It is solved late in the frame in which something changed, or at
// once when somebody asks for a rect.
class Layout : public Component {
public:
  void OnEnabled() override;

  void SetPadding(const Padding& padding);
  const Padding& GetPadding() const { return m_padding; }
  void MarkChanged();
  void SolveNow();
  virtual Vec2 GetPreferredSize() = 0;

protected:
  virtual void Place() = 0;

  Padding m_padding;
  Align m_align = Align::UpperLeft;
  bool m_fitsWidth = false;  // its own object takes the size that the children need
  bool m_fitsHeight = false;

  REFLECT_FIELDS(Layout, m_padding, m_align, m_fitsWidth, m_fitsHeight)
};

}  // namespace engine
