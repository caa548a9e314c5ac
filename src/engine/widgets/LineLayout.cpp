/*
 * Lays out children in a row or a column with the same code; "along" is the direction of the line.
 * FindSizes() determines the sizes and lets ShareRest() grow or shrink them to the room.
 * GetPreferredSize() adds these sizes up, and Place() turns them into rectangles. A negative room
 * means that the extent is unknown, so children get the size they ask for.
 */
#include "engine/widgets/LineLayout.h"

#include "engine/scene/LayoutItem.h"
#include "engine/scene/SceneObject.h"

namespace engine {

void LineLayout::SetSpacing(float spacing)
{
  if (spacing == m_spacing)
    return;
  m_spacing = spacing;
  MarkChanged();
}

float LineLayout::SumAlong(const std::vector<Vec2>& sizes) const
{
  // Without the check, size() - 1 would wrap around to a huge number for an empty list.
  float sum = sizes.empty() ? 0 : m_spacing * (sizes.size() - 1);
  for (Vec2 size : sizes)
    sum += Along(size);
  return sum;
}

// Distributes spare room according to LayoutItem::GetShare(). Missing room is taken from the children that
// have a minimum size.
void LineLayout::ShareRest(const std::vector<Child>& children, std::vector<Vec2>& sizes, float room) const
{
  const float rest = room - SumAlong(sizes);
  std::vector<float> weights(sizes.size());
  float sum = 0;
  for (std::size_t i = 0; i < sizes.size(); ++i) {
    if (const LayoutItem* const item = children[i].item) {
      Vec2 share = item->GetShare(), least = item->GetMinSize();
      // Spare room is weighted by shares, missing room by how far a child is above its minimum.
      // Children without a LayoutItem, or with a negative minimum when room is missing, keep their
      // size.
      if (rest > 0)
        weights[i] = Along(share);
      else if (Along(least) >= 0)
        weights[i] = std::max(Along(sizes[i]) - Along(least), 0.0f);
      sum += weights[i];
    }
  }
  if (sum <= 0)
    return;
  // Takes no more than the children can give. Sizes 100 and 60 with minimum 40 can give 60 and 20:
  // if 40 is missing, they lose 30 and 10; if 110 is missing, they stop at 40 each and overflow.
  const float given = std::max(rest, -sum);
  for (std::size_t i = 0; i < sizes.size(); ++i)
    Along(sizes[i]) += given * weights[i] / sum;
}

std::vector<Vec2> LineLayout::FindSizes(const std::vector<Child>& children, Vec2 room) const
{
  std::vector<Vec2> sizes;
  // Starts with the present sizes, which remain in directions the layout doesn't set.
  for (const Child& child : children)
    sizes.push_back(child.object->GetRect().Size());
  // Widths come first, since the height of a text depends on its width.
  const bool setsWidth = m_isRow ? m_sizesChildren : m_stretches;
  const bool setsHeight = m_isRow ? m_stretches : m_sizesChildren;
  for (std::size_t i = 0; setsWidth && i < sizes.size(); ++i)
    sizes[i].x = !m_isRow && room.x >= 0 ? room.x : children[i].Ask().x;
  // Must come before the heights, which are asked for with the final widths.
  if (m_isRow && m_sizesChildren && room.x >= 0)
    ShareRest(children, sizes, room.x);
  for (std::size_t i = 0; setsHeight && i < sizes.size(); ++i)
    sizes[i].y = m_isRow && room.y >= 0 ? room.y : children[i].Ask(sizes[i].x).y;
  if (!m_isRow && m_sizesChildren && room.y >= 0)
    ShareRest(children, sizes, room.y);
  return sizes;
}

Vec2 LineLayout::GetPreferredSize(float width)
{
  const Vec2 padding = m_padding.Size();
  // A width smaller than the padding gives 0, because a negative value would mean unknown room.
  const float room = width > 0 ? std::max(width - padding.x, 0.0f) : -1;
  const std::vector<Vec2> sizes = FindSizes(FindChildren(), {room, -1});
  const float along = SumAlong(sizes);
  float across = 0;
  for (const Vec2 size : sizes)
    across = std::max(across, m_isRow ? size.y : size.x);
  return padding + (m_isRow ? Vec2{along, across} : Vec2{across, along});
}

void LineLayout::Place()
{
  const std::vector<Child> children = FindChildren();
  const Rect inner = GetInnerRect();
  const std::vector<Vec2> sizes = FindSizes(children, inner.Size());
  const Vec2 shares = GetShares(m_align);
  // Negative if the children overflow; the alignment then decides on which side they stick out.
  const float rest = (m_isRow ? inner.width : inner.height) - SumAlong(sizes);
  // Left edge of the next child in a row, upper edge in a column.
  float at = m_isRow ? inner.x + rest * shares.x : inner.Max().y - rest * (1 - shares.y);
  for (std::size_t i = 0; i < sizes.size(); ++i) {
    const Vec2 size = sizes[i];
    if (m_isRow) {
      SetRect(*children[i].object, {at, inner.y + (inner.height - size.y) * shares.y, size.x, size.y},
              {.width = true, .height = m_stretches});
      at += size.x + m_spacing;
    } else {
      // "at" is the upper edge, but a rectangle starts at its lower one, so the height is
      // subtracted.
      SetRect(*children[i].object, {inner.x + (inner.width - size.x) * shares.x, at - size.y, size.x, size.y},
              {.width = m_stretches, .height = true});
      at -= size.y + m_spacing;
    }
  }
}

}  // namespace engine
