#include "ui/effects/GlyphEffects.h"

#include <cmath>
#include <span>

#include "engine/widgets/Text.h"

namespace vessa {

// Calls the function for each letter. A letter has four vertices: lower left, upper left, upper right, lower
// right.
template <class Function>
static void ForAllGlyphs(Mesh& mesh, Function function)
{
  for (std::size_t i = 0; i + 4 <= mesh.vertices.size(); i += 4)
    function(std::span<Vertex, 4>(&mesh.vertices[i], 4));
}

// Bends a horizontal line of text into an arc. "line" is a point on the original line, and the arc's top is
// "above" units higher. Letters keep their shape.
static void Bend(Mesh& mesh, Vec2 line, float above, float radius, float anglePerUnit)
{
  ForAllGlyphs(mesh, [&](std::span<Vertex, 4> glyph) {
    const Vec2 middle = (Vec2(glyph[0].position) + Vec2(glyph[2].position)) / 2;
    const float angle = (middle.x - line.x) * anglePerUnit;
    const Vec2 up{std::sin(angle), std::cos(angle)}, right{up.y, -up.x};
    const Vec2 place = line + Vec2{0, above - radius} + up * (radius + middle.y - line.y);
    for (Vertex& vertex : glyph) {
      const Vec2 away = Vec2(vertex.position) - middle;
      vertex.position = place + right * away.x + up * away.y;
    }
  });
}

void CircleText::SetRadius(int radius)
{
  m_radius = radius;
  if (Graphic* const text = GetObject().Get<Graphic>())
    text->MarkChanged();
}

void CircleText::ChangeMesh(Mesh& mesh)
{
  if (m_radius != 0)
    Bend(mesh, GetObject().GetRect().Center(), 0, float(m_radius), m_spaceCoff / float(m_radius));
}

void CircleText_pro::ChangeMesh(Mesh& mesh)
{
  if (mesh.vertices.empty())
    return;
  Vec2 min(mesh.vertices.front().position), max = min;
  for (const Vertex& vertex : mesh.vertices) {
    min = {std::min(min.x, vertex.position.x), std::min(min.y, vertex.position.y)};
    max = {std::max(max.x, vertex.position.x), std::max(max.y, vertex.position.y)};
  }
  const Vec2 middle = (min + max) / 2;
  const float half = (max.x - min.x) / 2, height = middle.y - min.y + m_CenterY;
  if (half <= 0 || height <= 0)
    return;
  const float radius = std::hypot(half, height);
  Bend(mesh, middle, (radius - height) / 2, radius, std::atan2(half, height) / half);
}

std::shared_ptr<Material> OutlineEx::CreateMaterial()
{
  return std::make_shared<Material>("Game/UI/OutlineEx");
}

void OutlineEx::OnApply(Material& material)
{
  material.SetColor("_OutlineColor", m_outlineColor);
  material.SetVector("_OutlineWidth", {m_widthInTexture.x, m_widthInTexture.y, 0, 0});
}

// Enlarges each letter's rectangle to make room for the outline, and tells the shader where in the texture
// the letter itself is.
void OutlineEx::ChangeMesh(Mesh& mesh)
{
  ForAllGlyphs(mesh, [&](std::span<Vertex, 4> glyph) {
    const Vec2 uvMin = glyph[0].uv, uvMax = glyph[2].uv;
    const Vec2 right(glyph[3].position - glyph[0].position), up(glyph[1].position - glyph[0].position);
    const Vec2 shares{m_outlineWidth / right.Length(), m_outlineWidth / up.Length()};
    m_widthInTexture = shares * (uvMax - uvMin);
    constexpr Vec2 corners[] = {{-1, -1}, {-1, 1}, {1, 1}, {1, -1}};
    for (int i = 0; i < 4; ++i) {
      const Vec2 out = corners[i] * shares;
      glyph[i].position = glyph[i].position + Vec3(right * out.x + up * out.y);
      glyph[i].uv += corners[i] * m_widthInTexture;
      glyph[i].extra = {uvMin.x, uvMin.y, uvMax.x, uvMax.y};
    }
  });
  ApplyImmediate();
}

}  // namespace vessa
