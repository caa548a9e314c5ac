/*
 * Splits an SVG drawing into numbered pieces and writes selections of them back as SVG text. The
 * constructor goes through the drawing once and stores the number of its piece on each element in
 * an extra attribute. The marked document is the state that the other methods share: Cut() and
 * MarkPieces() change only a deep copy of it, so they can be called in any order and repeatedly.
 * Outlines of areas are read from the same document, but as lists of points.
 */
#include "pictures/living/Groups.h"

#include <algorithm>
#include <cstdio>
#include <sstream>
#include <utility>

#include "pictures/BadArt.h"

namespace pictures {

namespace {

constexpr const char* mark = "data-piece";

bool HasClass(pugi::xml_node node, const char* name)
{
  return node.attribute("class").value() == std::string_view(name);
}

bool IsDrawn(pugi::xml_node node)
{
  return node.type() == pugi::node_element && node.name() != std::string_view("defs") &&
         !HasClass(node, "area");
}

std::string ToText(const pugi::xml_document& document)
{
  std::ostringstream text;
  document.save(text, "", pugi::format_raw);
  return std::move(text).str();
}

// Removes everything except for the given pieces and definitions. Returns false if no piece of the node is
// left.
bool Prune(pugi::xml_node node, const std::set<int>& pieces)
{
  // A marked element is kept or dropped as a whole, so nothing below it is examined.
  if (const pugi::xml_attribute piece = node.attribute(mark))
    return pieces.contains(piece.as_int());
  // Only unmarked nodes get here, which are the root and the moving groups. A display attribute on
  // them could hide the pieces that are kept inside.
  node.remove_attribute("display");
  bool remains = false;
  for (pugi::xml_node child = node.first_child(), next; child; child = next) {
    // Fetched before the child may be removed, since a removed node no longer leads to its
    // sibling.
    next = child.next_sibling();
    if (child.name() == std::string_view("defs"))
      continue;
    if (IsDrawn(child) && Prune(child, pieces))
      remains = true;
    else
      node.remove_child(child);
  }
  return remains;
}

void Fill(pugi::xml_node node, const char* colour)
{
  for (pugi::xml_node child = node.first_child(), next; child; child = next) {
    next = child.next_sibling();
    if (HasClass(child, "shade"))
      node.remove_child(child);
    else
      Fill(child, colour);
  }
  // With a partial opacity, the colour would mix with what lies below it and be read as the number
  // of another piece.
  node.remove_attribute("fill-opacity");
  node.remove_attribute("fill");
  node.append_attribute("fill") = colour;
}

void FillPieces(pugi::xml_node node)
{
  for (pugi::xml_node child = node.first_child(), next; child; child = next) {
    next = child.next_sibling();
    const pugi::xml_attribute piece = child.attribute(mark);
    char colour[8];
    // Adding 1 keeps black free for places without a piece. Piece 0 becomes #000001 and piece 9
    // #00000a, while ReadMark() turns black into -1.
    std::snprintf(colour, sizeof colour, "#%06x", piece.as_int() + 1);
    if (!piece)
      FillPieces(child);
    else if (HasClass(child, "shade"))
      node.remove_child(child);
    else
      Fill(child, colour);
  }
}

engine::Vec2 Between(const engine::Vec2 (&points)[4], float t)
{
  const float s = 1 - t;
  return points[0] * (s * s * s) + points[1] * (3 * s * s * t) + points[2] * (3 * s * t * t) +
         points[3] * (t * t * t);
}

// Converts the path of an SVG element to a list of points. Curves are divided into short lines.
std::vector<engine::Vec2> ReadPath(std::string text)
{
  // Puts blanks around each command, so that the stream can read commands and numbers one by one:
  // "M10,20L30,40" becomes " M 10 20 L 30 40".
  std::string spaced;
  for (const char letter : text) {
    if (std::isalpha(letter))
      spaced += std::string(" ") + letter + " ";
    else
      spaced += letter == ',' ? ' ' : letter;
  }
  std::istringstream words(spaced);
  std::vector<engine::Vec2> points;
  // Stays in force until the next letter, so "L 1 2 3 4" adds two points.
  char command = 'M';
  while (words >> std::ws && !words.eof()) {
    if (std::isalpha(words.peek()))
      words >> command;
    if (command == 'Z')
      continue;
    // The first control point of a curve is the end of the previous segment. The others are read
    // below.
    engine::Vec2 next[4] = {points.empty() ? engine::Vec2() : points.back()};
    const int count = command == 'C' ? 3 : 1;
    for (int i = 1; i <= count; ++i)
      words >> next[i].x >> next[i].y;
    if (!words || (command != 'M' && command != 'L' && command != 'C'))
      throw BadArt("The outline of an area can only use the path commands M, L, C and Z");
    // A curve adds five points in between, at t = 1/6 to 5/6. Its end point is added below, as for
    // a line.
    constexpr int steps = 6;
    for (int i = 1; command == 'C' && i < steps; ++i)
      points.push_back(Between(next, float(i) / steps));
    points.push_back(next[count]);
  }
  // Outlines are closed implicitly, so an end point that repeats the first one would only add an
  // edge without length.
  if (points.size() > 1 && (points.front() - points.back()).Length() < 0.01f)
    points.pop_back();
  return points;
}

}  // namespace

void MovingGroup::ListPieces(std::set<int>& pieces) const
{
  for (const Item& item : items) {
    if (item.group)
      item.group->ListPieces(pieces);
    else
      pieces.insert(item.piece);
  }
}

const MovingGroup* MovingGroup::Find(const std::string& name) const
{
  // The group itself comes before its contents, and earlier items before later ones. If an id
  // occurs twice, the first match wins.
  const MovingGroup* found = id == name ? this : nullptr;
  for (const Item& item : items) {
    if (!found && item.group)
      found = item.group->Find(name);
  }
  return found;
}

MovingDrawing::MovingDrawing(const std::string& svg)
{
  const pugi::xml_parse_result result = m_svg.load_string(svg.c_str());
  const pugi::xml_node root = m_svg.child("svg");
  if (!result || !root)
    throw BadArt(std::string("The SVG can't be read: ") + result.description());
  std::istringstream box(root.attribute("viewBox").value());
  float x = 0, y = 0, height = 0;
  if (!(box >> x >> y >> m_size >> height) || x != 0 || y != 0 || height != m_size)
    throw BadArt("An animated picture must be square, and its viewBox must begin with 0 0");
  // Only direct children of the root can start a moving group. Document order is painting order in
  // SVG, which is why the groups end up sorted from back to front.
  for (pugi::xml_node node : root.children()) {
    if (HasClass(node, "moves"))
      m_groups.push_back(ReadGroup(node));
    else if (IsDrawn(node))
      node.append_attribute(mark) = still;
  }
}

std::unique_ptr<MovingGroup> MovingDrawing::ReadGroup(pugi::xml_node node)
{
  auto group = std::make_unique<MovingGroup>();
  group->id = node.attribute("id").value();
  std::istringstream pivot(node.attribute("data-pivot").value());
  pivot >> group->pivot.x >> group->pivot.y;
  bool isOpen = false;  // whether the next shape belongs to the same piece as the previous one
  for (pugi::xml_node child : node.children()) {
    if (!IsDrawn(child))
      continue;
    if (HasClass(child, "moves")) {
      group->items.push_back({.group = ReadGroup(child)});
      isOpen = false;
      continue;
    }
    // An inner group ends the current piece, because it lies between the shapes before and after
    // it. For shapes a and b, a group with shape c, then shape d, a and b become piece 1, c piece
    // 2 and d piece 3.
    if (!std::exchange(isOpen, true))
      group->items.push_back({.piece = m_pieces++});
    child.append_attribute(mark) = group->items.back().piece;
  }
  return group;
}

std::vector<engine::Vec2> MovingDrawing::GetOutline(const std::string& area) const
{
  const std::string id = "area-" + area;
  // If there is no such path, pugixml returns a null node whose attribute reads as empty text,
  // which results in an empty list.
  const pugi::xml_node path = m_svg.child("svg").find_child_by_attribute("id", id.c_str());
  return ReadPath(path.attribute("d").value());
}

std::string MovingDrawing::Cut(const std::set<int>& pieces, const char* background) const
{
  pugi::xml_document copy;
  copy.reset(m_svg);
  pugi::xml_node root = copy.child("svg");
  Prune(root, pieces);
  std::ostringstream box;
  // With a size of 800 and a margin of 0.125, this gives "-100 -100 1000 1000".
  box << -margin * m_size << ' ' << -margin * m_size << ' ' << (1 + 2 * margin) * m_size << ' '
      << (1 + 2 * margin) * m_size;
  root.attribute("viewBox") = box.str().c_str();
  if (background) {
    // Must follow Prune(), which would remove the unmarked rectangle. As the first child, it is
    // painted behind everything else. It reaches one picture width beyond each edge and thus
    // covers the margin too.
    pugi::xml_node rect = root.prepend_child("rect");
    for (const char* axis : {"x", "y"})
      rect.append_attribute(axis) = -m_size;
    for (const char* side : {"width", "height"})
      rect.append_attribute(side) = 3 * m_size;
    rect.append_attribute("fill") = background;
  }
  return ToText(copy);
}

std::string MovingDrawing::MarkPieces() const
{
  pugi::xml_document copy;
  copy.reset(m_svg);
  pugi::xml_node root = copy.child("svg");
  root.remove_attribute("class");  // removes the outlines
  FillPieces(root);
  return ToText(copy);
}

}  // namespace pictures
