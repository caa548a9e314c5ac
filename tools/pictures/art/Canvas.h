#pragma once

#include <sstream>
#include <string>
#include <string_view>

#include "pictures/Colour.h"

namespace pictures {

using engine::Vec2;

// Position, size and angle of a shape that is drawn in coordinates of its own.
struct Place {
  Vec2 at;
  float scale = 1;
  float angle = 0;  // in degrees, clockwise
  bool isMirrored = false;
};

// Draws a picture as SVG in flat colours; later shapes cover earlier ones. The y axis points down, as in SVG.
// Shapes get lines along their whole outline, unless they are merged.
class Canvas {
public:
  Canvas(float width, float height);

  float GetWidth() const { return m_width; }
  float GetHeight() const { return m_height; }
  Vec2 GetCentre() const { return {m_width / 2, m_height / 2}; }

  void Draw(std::string_view path, Colour colour, const Place& place = {});
  void Disc(Vec2 centre, float radius, Colour colour);
  void Oval(Vec2 centre, Vec2 radii, Colour colour, float angle = 0);
  void Box(Vec2 corner, Vec2 size, Colour colour, float round = 0);
  void Fill(Colour colour) { Box({-10, -10}, {m_width + 20, m_height + 20}, colour); }

  // Shapes drawn until EndMerged() get no lines beside shapes of the same colour.
  void BeginMerged();
  void EndMerged();

  // Inserts another SVG drawing in flat colours, `size` units wide and high. It keeps its own lines.
  void Insert(const std::string& svg, Vec2 corner, float size, bool isMirrored);

  // Crops the picture to this part.
  void ShowPart(Vec2 corner, Vec2 size);

  std::string GetSvg() const;

private:
  float m_width, m_height;
  Vec2 m_shownCorner, m_shownSize;
  std::ostringstream m_shapes;
};

// Builds the path of an SVG shape in absolute coordinates.
class Path {
public:
  Path& Move(Vec2 to) { return Add("M", {to}); }
  Path& Line(Vec2 to) { return Add("L", {to}); }
  Path& Curve(Vec2 control, Vec2 control2, Vec2 to) { return Add("C", {control, control2, to}); }
  Path& Bend(Vec2 control, Vec2 to) { return Add("Q", {control, to}); }
  Path& Arc(float radius, Vec2 to, bool isClockwise = true, bool isLong = false);
  Path& Close();
  operator std::string_view() const { return m_text; }

private:
  Path& Add(const char* command, std::initializer_list<Vec2> points);

  std::string m_text;
};

constexpr Colour Rgb(std::uint32_t value)
{
  return {std::uint8_t(value >> 16), std::uint8_t(value >> 8), std::uint8_t(value)};
}

// Returns the point at a distance from the centre. The angle is in degrees, clockwise from the right.
Vec2 Around(Vec2 centre, float radius, float degrees);

}  // namespace pictures
