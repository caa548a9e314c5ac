/*
 * Recalculates changed layouts in passes, the deepest objects first. A change puts a layout into a
 * shared queue and reports to the layout of the parent object, so the news climbs as long as each
 * parent has a layout too. SolveWaiting() then takes the queue turn by turn: a layout first fits
 * its own object to its children, then places the children. Whatever this changes elsewhere is
 * queued for the next turn.
 */
#include "engine/scene/Layout.h"

#include <algorithm>

#include "engine/base/Frame.h"
#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "engine/scene/ComponentKinds.h"
#include "engine/scene/Graphic.h"
#include "engine/scene/LayoutItem.h"
#include "engine/scene/SceneObject.h"

namespace engine {

// Relies on the order of Align, which runs row by row from the top. MiddleRight is 5: column 5 % 3
// = 2 gives 1, and row 5 / 3 = 1, an integer division, gives 1 - 0.5 = 0.5.
Vec2 GetShares(Align align)
{
  return {int(align) % 3 / 2.0f, 1 - int(align) / 3 / 2.0f};
}

// With a count other than 1, 2 or 4, the result is false and "value" keeps its old content.
bool FromText(std::string_view text, Padding& value)
{
  float n[4];
  const int count = ReadNumbers(text, n);
  if (count == 1)
    value = {n[0], n[0], n[0], n[0]};
  else if (count == 2)
    value = {n[0], n[0], n[1], n[1]};
  else if (count == 4)
    value = {n[0], n[1], n[2], n[3]};
  return count == 1 || count == 2 || count == 4;
}

static PerRun<std::vector<Ref<Layout>>> waiting;
static bool isSolving = false;
// The layout whose Place() is running. Moving its children marks it as changed, which
// MarkChanged() ignores for this one layout, or else it would queue itself again and again.
static Layout* placing = nullptr;

void Layout::OnEnabled()
{
  GetObject().m_layout = this;
  MarkChanged();
}

void Layout::OnDisabled()
{
  GetObject().m_layout = nullptr;
}

void Layout::SetPadding(const Padding& padding)
{
  if (padding == m_padding)
    return;
  m_padding = padding;
  MarkChanged();
}

// m_waits keeps a layout from being queued twice. The layout above is told as well, because its
// own result may depend on the size of this object.
void Layout::MarkChanged()
{
  if (this == placing || !IsActive() || std::exchange(m_waits, true))
    return;
  waiting->push_back(this);
  SceneObject::s_layoutsWait = true;
  GetObject().MarkLayoutAbove();
}

void frame::SolveLayouts()
{
  Layout::SolveWaiting();
}

void Layout::SolveWaiting()
{
  // Code that reads positions during the calculation gets the values known so far.
  if (std::exchange(isSolving, true))
    return;
  constexpr int mostTurns = 20;
  // Each turn takes the whole list away, so layouts marked meanwhile collect in a new one. The
  // limit ends the loop if layouts keep changing each other.
  for (int turn = 0; turn < mostTurns && !waiting->empty(); ++turn)
    SolveTurn(std::exchange(*waiting, {}));
  if (!waiting->empty())
    Log::Error("The layout of '" + waiting->front()->GetObject().name + "' still changes after many passes");
  SceneObject::s_layoutsWait = isSolving = false;
}

static int DepthOf(const Ref<Layout>& layout)
{
  int depth = 0;
  for (const SceneObject* object = &layout->GetObject(); object; object = object->GetParent())
    ++depth;
  return depth;
}

// Calculates layouts from the leaves to the root, since the size of an object often depends on its children.
// If a parent then changes the size of a child, the child's layout gets another turn.
void Layout::SolveTurn(std::vector<Ref<Layout>> layouts)
{
  // Layouts may have been destroyed while they waited, and DepthOf() needs their objects.
  std::erase_if(layouts, [](const Ref<Layout>& layout) { return !layout; });
  std::ranges::stable_sort(layouts, std::greater(), DepthOf);
  for (const Ref<Layout>& layout : layouts) {
    // Cleared before the work, so that a change during FitObject() can queue the layout again.
    layout->m_waits = false;
    if (!layout->IsActive())
      continue;
    layout->FitObject();
    placing = layout.Get();
    layout->Place();
    placing = nullptr;
  }
}

// Place::size is only added to the distance between the anchors, so the difference is applied
// instead of the wanted size. With anchors 400 apart and size -100, the object is 300 wide; if 250
// is wanted, the size becomes -150.
void Layout::FitObject()
{
  if (!m_fitsWidth && !m_fitsHeight)
    return;
  SceneObject& object = GetObject();
  const Rect rect = object.GetRect();
  const Vec2 wanted = GetPreferredSize(m_fitsWidth ? 0 : rect.width);
  Vec2 size = object.GetPlace().size;
  if (m_fitsWidth)
    size.x += wanted.x - rect.width;
  if (m_fitsHeight)
    size.y += wanted.y - rect.height;
  object.SetSize(size);
}

static const LayoutItem* FindItem(const SceneObject& object)
{
  for (const auto& component : object.GetComponents()) {
    if (component->IsEnabled() && KindsOf(*component) & IsLayoutItem)
      return static_cast<const LayoutItem*>(component.get());
  }
  return nullptr;
}

std::vector<Layout::Child> Layout::FindChildren() const
{
  std::vector<Child> children;
  for (const auto& child : GetObject().GetChildren()) {
    const LayoutItem* const item = child->IsActive() ? FindItem(*child) : nullptr;
    if (child->IsActive() && !(item && item->IsIgnored()))
      children.push_back({child.get(), item});
  }
  return children;
}

// Padding larger than the object gives a size of 0, not a negative one.
Rect Layout::GetInnerRect() const
{
  const Rect rect = GetObject().GetRect();
  const Vec2 size = rect.Size() - m_padding.Size();
  return {rect.x + m_padding.left, rect.y + m_padding.bottom, std::max(size.x, 0.0f), std::max(size.y, 0.0f)};
}

// Values from the LayoutItem come first; an axis below 0 is filled from the object's own layout,
// or else from its last enabled graphic. A width set by the item also becomes the limit for
// wrapping: {200, -1} asks for the height at width 200. The minimum size is applied last.
Vec2 Layout::Child::Ask(float width) const
{
  Vec2 size{-1, -1};
  if (item) {
    size = item->GetPreferredSize();
    width = size.x >= 0 ? size.x : width;
  }
  if (size.x < 0 || size.y < 0) {
    Vec2 own;
    for (const auto& component : object->GetComponents()) {
      const int kinds = component->IsEnabled() ? KindsOf(*component) : 0;
      if (kinds & IsLayout) {
        own = static_cast<Layout&>(*component).GetPreferredSize(width);
        break;
      }
      if (kinds & IsGraphic)
        own = static_cast<Graphic&>(*component).GetPreferredSize(width);
    }
    if (own == Vec2())
      own = object->GetRect().Size();
    size = {size.x < 0 ? own.x : size.x, size.y < 0 ? own.y : size.y};
  }
  if (item)
    size = {std::max(size.x, item->GetMinSize().x), std::max(size.y, item->GetMinSize().y)};
  return size;
}

// Ties the child to the parent's upper left corner on the axes that it sets. If the parent's
// rectangle starts at x = -100, a child at x = -90 with width 40 and pivot 0.5 gets position 10 +
// 20 = 30.
void Layout::SetRect(SceneObject& child, const Rect& rect, Axes sized) const
{
  const Rect whole = GetObject().GetRect();
  ::engine::Place place = child.GetPlace();
  if (sized.width || place.anchorMin.x == place.anchorMax.x) {
    place.anchorMin.x = place.anchorMax.x = 0;
    place.size.x = rect.width;
    place.position.x = rect.x - whole.x + place.pivot.x * rect.width;
  }
  if (sized.height || place.anchorMin.y == place.anchorMax.y) {
    place.anchorMin.y = place.anchorMax.y = 1;
    place.size.y = rect.height;
    place.position.y = rect.y - whole.Max().y + place.pivot.y * rect.height;
  }
  child.SetPlace(place);
}

}  // namespace engine
