#pragma once

#include "engine/scene/Component.h"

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
// How much of the free space lies to the left of what is aligned, and below it: 0, 0.5 or 1.
Vec2 GetShares(Align align);

struct Padding {
  float left = 0, right = 0, top = 0, bottom = 0;

  Vec2 Size() const { return {left + right, top + bottom}; }
  bool operator==(const Padding&) const = default;
};
bool FromText(std::string_view text, Padding& value);  // "8", "8 16" (sides, then top and bottom) or all four

class LayoutItem;

// Places the active children of its object. It does so late in the frame in which something has changed, or
// as soon as somebody asks for any place.
class Layout : public Component {
public:
  void OnEnabled() override;
  void OnDisabled() override;

  void SetPadding(const Padding& padding);
  const Padding& GetPadding() const { return m_padding; }
  void MarkChanged();
  void SolveNow() { SolveWaiting(); }
  // What the children need, at this width if one is given.
  virtual Vec2 GetPreferredSize(float width = 0) = 0;

  static void SolveWaiting();

protected:
  struct Child {
    SceneObject* object;
    const LayoutItem* item;  // or null
    // What it asks for, at this width if one is given.
    Vec2 Ask(float width = 0) const;
  };
  std::vector<Child> FindChildren() const;  // those that it places
  Rect GetInnerRect() const;                // within the padding
  struct Axes {
    bool width, height;
  };
  // Along an axis that isn't named, a child that stretches with its parent stays as it is.
  void SetRect(SceneObject& child, const Rect& rect, Axes sized) const;
  virtual void Place() = 0;

  Padding m_padding;
  Align m_align = Align::UpperLeft;
  bool m_fitsWidth = false;  // its own object takes the size that the children need
  bool m_fitsHeight = false;

private:
  static void SolveTurn(std::vector<Ref<Layout>> layouts);
  void FitObject();

  bool m_waits = false;

  REFLECT_FIELDS(Layout, m_padding, m_align, m_fitsWidth, m_fitsHeight)
};

}  // namespace engine
