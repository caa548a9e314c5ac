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
// Returns which share of the free space lies to the left of an aligned object, and which below it: 0, 0.5 or
// 1.
Vec2 GetShares(Align align);

struct Padding {
  float left = 0, right = 0, top = 0, bottom = 0;

  Vec2 Size() const { return {left + right, top + bottom}; }
  bool operator==(const Padding&) const = default;
};
// Reads "8" for all sides, "8 16" for left/right and top/bottom, or all four in the order of Padding.
bool FromText(std::string_view text, Padding& value);

class LayoutItem;

// Places the active children of its object. After a change, this happens late in the frame, or as soon as
// other code reads a position.
class Layout : public Component {
public:
  void OnEnabled() override;
  void OnDisabled() override;

  void SetPadding(const Padding& padding);
  const Padding& GetPadding() const { return m_padding; }
  void MarkChanged();
  void SolveNow() { SolveWaiting(); }
  // Returns the size that the children and the padding need. Text is wrapped at "width"; 0 means no limit.
  virtual Vec2 GetPreferredSize(float width = 0) = 0;

  static void SolveWaiting();

protected:
  struct Child {
    SceneObject* object;
    const LayoutItem* item;  // null if the child has no LayoutItem
    // Returns the child's preferred size. Text is wrapped at "width"; 0 means no limit.
    Vec2 Ask(float width = 0) const;
  };
  std::vector<Child> FindChildren() const;  // active children that don't ignore the layout
  Rect GetInnerRect() const;                // rectangle of the object without the padding
  struct Axes {
    bool width, height;
  };
  // Moves a child to this rectangle. A child that stretches with its parent along an axis keeps doing so,
  // unless "sized" contains the axis.
  void SetRect(SceneObject& child, const Rect& rect, Axes sized) const;
  virtual void Place() = 0;

  Padding m_padding;
  Align m_align = Align::UpperLeft;
  bool m_fitsWidth = false;  // whether the layout's own object gets the width that its children need
  bool m_fitsHeight = false;

private:
  static void SolveTurn(std::vector<Ref<Layout>> layouts);
  void FitObject();

  bool m_waits = false;

  REFLECT_FIELDS(Layout, m_padding, m_align, m_fitsWidth, m_fitsHeight)
};

}  // namespace engine
