/*
 * Collects shapes as SVG text and wraps them into a document at the end. The drawing methods
 * append to one stream, so the order of calls decides what covers what, and GetSvg adds the header
 * with the visible part. Path builds the outlines that Draw takes.
 */
#include "pictures/art/Canvas.h"

#include <cmath>
#include <cstdio>
#include <regex>

namespace pictures {

constexpr float lineUnits = 2;  // width of the outlines that the picture maker draws

// Rounds to one decimal, so smaller differences between coordinates disappear.
static std::string Number(float value)
{
  char text[32];
  std::snprintf(text, sizeof text, "%.1f", value);
  return text;
}

Canvas::Canvas(float width, float height) : m_width(width), m_height(height), m_shownSize{width, height} {}

// Changes only the view box that GetSvg writes, so it works before or after drawing and removes no
// shapes.
void Canvas::ShowPart(Vec2 corner, Vec2 size)
{
  m_shownCorner = corner;
  m_shownSize = size;
}

void Canvas::Draw(std::string_view path, Colour colour, const Place& place)
{
  m_shapes << "<path fill='" << ToText(colour) << "' d='" << path << "'";
  // SVG applies the scale first, then the rotation and the shift. The scale would also widen the
  // outline, so its width is divided by it: at scale 4, 0.5 becomes 2 again.
  if (place.at != Vec2{} || place.scale != 1 || place.angle != 0 || place.isMirrored)
    m_shapes << " style='stroke-width:" << lineUnits / place.scale << "' transform='translate("
             << Number(place.at.x) << ' ' << Number(place.at.y) << ") rotate(" << Number(place.angle)
             << ") scale(" << (place.isMirrored ? -place.scale : place.scale) << ' ' << place.scale << ")'";
  m_shapes << "/>\n";
}

void Canvas::Disc(Vec2 centre, float radius, Colour colour)
{
  Oval(centre, {radius, radius}, colour);
}

void Canvas::Oval(Vec2 centre, Vec2 radii, Colour colour, float angle)
{
  m_shapes << "<ellipse fill='" << ToText(colour) << "' cx='" << Number(centre.x) << "' cy='"
           << Number(centre.y) << "' rx='" << Number(radii.x) << "' ry='" << Number(radii.y) << "'";
  if (angle != 0)
    m_shapes << " transform='rotate(" << Number(angle) << ' ' << Number(centre.x) << ' ' << Number(centre.y)
             << ")'";
  m_shapes << "/>\n";
}

void Canvas::Box(Vec2 corner, Vec2 size, Colour colour, float round)
{
  m_shapes << "<rect fill='" << ToText(colour) << "' x='" << Number(corner.x) << "' y='" << Number(corner.y)
           << "' width='" << Number(size.x) << "' height='" << Number(size.y) << "' rx='" << Number(round)
           << "'/>\n";
}

// Each call needs an EndMerged before GetSvg, or the document isn't well-formed.
void Canvas::BeginMerged()
{
  m_shapes << "<g class='merged'>\n";
}

void Canvas::EndMerged()
{
  m_shapes << "</g>\n";
}

void Canvas::Insert(const std::string& svg, Vec2 corner, float size, bool isMirrored)
{
  // The text needs an svg element with a view box. Its tags are replaced by new ones with the
  // wanted position and size; the last closing tag counts, so nested svg elements survive.
  std::smatch box;
  std::regex_search(svg, box, std::regex("viewBox=[\"']([^\"']*)"));
  const std::size_t begin = svg.find('>', svg.find("<svg")) + 1;
  m_shapes << "<g class='merged'";
  if (isMirrored)
    m_shapes << " transform='translate(" << Number(2 * corner.x + size) << " 0) scale(-1 1)'";
  m_shapes << "><svg x='" << Number(corner.x) << "' y='" << Number(corner.y) << "' width='" << Number(size)
           << "' height='" << Number(size) << "' viewBox='" << box[1] << "'>"
           << svg.substr(begin, svg.rfind("</svg>") - begin) << "</svg></g>\n";
}

std::string Canvas::GetSvg() const
{
  std::string box;
  for (const float value : {m_shownCorner.x, m_shownCorner.y, m_shownSize.x, m_shownSize.y})
    box += Number(value) + ' ';
  return "<svg xmlns='http://www.w3.org/2000/svg' class='outlined' viewBox='" + box + "'>\n" +
         m_shapes.str() + "</svg>\n";
}

// SVG expects the flag for the long arc before the one for the direction, the reverse of the
// parameters here.
Path& Path::Arc(float radius, Vec2 to, bool isClockwise, bool isLong)
{
  m_text += 'A';
  m_text +=
      Number(radius) + ' ' + Number(radius) + " 0 " + (isLong ? "1 " : "0 ") + (isClockwise ? "1 " : "0 ");
  m_text += Number(to.x) + ' ' + Number(to.y);
  return *this;
}

Path& Path::Close()
{
  m_text += 'Z';
  return *this;
}

Path& Path::Add(const char* command, std::initializer_list<Vec2> points)
{
  m_text += command;
  for (const Vec2 point : points)
    m_text += Number(point.x) + ' ' + Number(point.y) + ' ';
  return *this;
}

// Angles start on the right and run clockwise on the screen, as y grows downwards: 90 degrees is
// below the centre.
Vec2 Around(Vec2 centre, float radius, float degrees)
{
  const float angle = degrees * float(M_PI) / 180;
  return {centre.x + radius * std::cos(angle), centre.y + radius * std::sin(angle)};
}

}  // namespace pictures
