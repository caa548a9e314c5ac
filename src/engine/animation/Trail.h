#pragma once

#include <deque>
#include <memory>

#include "engine/base/Curve.h"
#include "engine/drawing/Drawable.h"
#include "engine/drawing/Mesh.h"
#include "engine/drawing/Sprite.h"
#include "engine/scene/Component.h"

namespace engine {

// A stroke behind an object that moves through the world: a ribbon along the way that it has come, which its
// tail follows. The sprite lies along it, with its right end at the object.
class Trail : public Component, public Drawable {
public:
  void OnEnabled() override { Clear(); }
  void OnLateFrame() override;
  void Clear();  // it begins anew where the object is
  bool IsEmpty() const { return m_points.size() < 2; }

  void SetColor(Color color) { m_color = color; }
  int GetOrder() const override { return m_order; }
  void Draw(const View& view, DrawList& list) override;

private:
  struct Point {
    Vec2 place;
    double time = 0;
  };
  std::shared_ptr<Sprite> m_sprite;
  Color m_color;
  float m_lifetime = 0.5f;  // in seconds: so long each place belongs to it
  float m_width = 1;        // in units of the world, times the object's scale
  Curve m_widthOverLength;  // from the object to the tail
  int m_order = 0;
  std::deque<Point> m_points;  // the newest first
  Mesh m_mesh;

  REFLECT_FIELDS(Trail, m_sprite, m_color, m_lifetime, m_width, m_widthOverLength, m_order)
};

}  // namespace engine
