/*
 * Holds the look of a graphic and records its changes, which DrawnScene picks up when it next
 * updates the canvas. Setters for colour and transparency return early if nothing differs, which
 * spares the canvas new batches.
 */
#include "engine/scene/Graphic.h"

#include "engine/base/Log.h"
#include "engine/drawing/Resources.h"
#include "engine/drawing/Styles.h"
#include "engine/scene/SceneObject.h"

namespace engine {

bool FromText(std::string_view name, std::shared_ptr<Material>& value)
{
  value = Resources::GetMaterial(std::string(name));
  return value != nullptr;
}

void Graphic::SetColor(Color color)
{
  SetStyleColor(StyleColor(color));
}

void Graphic::SetStyleColor(std::string_view name)
{
  if (const Color* const named = Styles::FindColor(name))
    SetStyleColor(StyleColor(named));
  else
    Log::Error("styles.xml has no colour '" + std::string(name) + "'");
}

void Graphic::SetStyleColor(const StyleColor& color)
{
  if (color == m_color)
    return;
  m_color = color;
  MarkChanged();
}

void Graphic::SetAlpha(float alpha)
{
  if (alpha == GetAlpha())
    return;
  m_color.SetAlpha(alpha);
  MarkChanged();
}

void Graphic::SetTint(Color tint)
{
  // The tint is applied when the finished mesh is copied into a batch, so the mesh itself can
  // stay. The |= keeps a change that was noted earlier but not yet drawn.
  m_drawn.hasChanged |= tint != m_drawn.tint;
  m_drawn.tint = tint;
}

void Graphic::SetMaterial(std::shared_ptr<Material> material)
{
  m_material = std::move(material);
  MarkChanged();
}

Vec2 Graphic::GetPreferredSize(float)
{
  return {};
}

float Graphic::GetPixelsPerUnit()
{
  // Asking for the scale while the mesh is made marks the mesh as dependent on it, so IsWorn() has
  // it made again when the scale changes.
  m_drawn.needsScale = true;
  return m_drawn.pixelsPerUnit;
}

void Graphic::MarkSizeChanged()
{
  MarkChanged();
  // The size may change before the component is added to an object, when there is no layout to
  // inform.
  if (HasObject())
    GetObject().MarkLayoutAbove();
}

}  // namespace engine
