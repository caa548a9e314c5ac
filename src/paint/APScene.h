#pragma once

#include <memory>
#include <vector>

#include "engine/animation/MeshRenderer.h"
#include "engine/drawing/Sprite.h"
#include "engine/scene/SceneObject.h"
#include "framework/Engine.h"

namespace vessa {

// What the bundle of an animated picture brings. Its objects have the places and units of the picture's
// drawing, with the middle of the picture at 0 0. The build makes it: see assets/pictures/living/README.md.

enum class APSizeType : std::int32_t { _1x1, _1x2 };  // width to height
REFLECT_ENUM(APSizeType, _1x1, _1x2)

// The layer of everything in it: only its own camera sees that.
inline constexpr int kAPLayer = 1;

// The top of the scene.
class APRoot : public Component {
public:
  APSizeType sizeType = APSizeType::_1x1;
  std::string lines;  // the picture with the strengths of all lines, laid out like the sprites
  Color lineColor{0, 0, 0};
  float lineCutoutThreshold = 0;  // 0: lines are drawn as soft as they are

  void OnCreated() override;
  void SetLines(std::shared_ptr<Texture> texture);
  void ShowPaper();  // lines without any colour
  const std::shared_ptr<Material>& GetMaterial(bool sways) const { return sways ? m_swaying : m_material; }

private:
  std::shared_ptr<Material> m_material, m_swaying;

  REFLECT_FIELDS(APRoot, sizeType, lines, lineColor, lineCutoutThreshold)
};

// One sprite, in units of the drawing.
class APPart : public MeshRenderer {
public:
  void OnCreated() override;
  bool IsUploaded() const { return !m_sprite || m_sprite->texture->IsUploaded(); }

private:
  std::shared_ptr<Sprite> m_sprite;
  Vec2 m_at;                    // its lower left corner
  std::vector<Vec2> m_outline;  // only what lies within is shown; empty: all
  // How far it gives way, at which height above the object, for how long, and when it begins. 0: it doesn't.
  Vec4 m_sway;
  float m_waves = 0;  // within that height; 0: it leans

  REFLECT_FIELDS_FROM(APPart, MeshRenderer, m_sprite, m_at, m_outline, m_sway, m_waves)
};

// A part of the picture that comes to life when the last of its rooms has been painted. Everything below it
// is hidden until then.
class APAreaMark : public Component {
public:
  const std::vector<Vec2>& GetOutline() const { return m_outline; }
  bool IsAwake() const { return m_content->IsActive(); }
  void Wake();
  void Sleep();

private:
  std::vector<Vec2> m_outline;
  Ref<SceneObject> m_content;

  REFLECT_FIELDS(APAreaMark, m_outline, m_content)
};

}  // namespace vessa
