#pragma once

#include <deque>
#include <memory>

#include "engine/base/Curve.h"
#include "engine/drawing/Drawable.h"
#include "engine/drawing/Mesh.h"
#include "engine/drawing/Sprite.h"
#include "engine/scene/Component.h"

namespace engine {

// A ribbon that an object draws behind it while it moves through the world. The sprite is stretched along the
// ribbon, with its right end at the object.
class Trail : public Component, public Drawable {
public:
  void OnEnabled() override { Clear(); }
  void OnLateFrame() override;
  void Clear();  // removes the ribbon; a new one begins at the object's present position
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
  float m_lifetime = 0.5f;  // seconds until a part of the ribbon disappears
  float m_width = 1;        // width in world units, multiplied by the object's scale
  Curve m_widthOverLength;  // factor for the width, from the object (0) to the end of the ribbon (1)
  int m_order = 0;
  std::deque<Point> m_points;  // positions of the object, the newest first
  Mesh m_mesh;

  REFLECT_FIELDS(Trail, m_sprite, m_color, m_lifetime, m_width, m_widthOverLength, m_order)
};

}  // namespace engine
