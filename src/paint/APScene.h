#pragma once

#include <memory>
#include <vector>

#include "engine/animation/MeshRenderer.h"
#include "engine/drawing/Sprite.h"
#include "engine/scene/SceneObject.h"
#include "framework/Engine.h"

namespace vessa {

// Components of an animated picture's scene, which is loaded from the picture's bundle. Positions use the
// units of the picture's drawing, with the origin in the middle. The build makes the scenes: see
// assets/pictures/living/README.md.

enum class APSizeType : std::int32_t { _1x1, _1x2 };  // aspect ratio, width x height
REFLECT_ENUM(APSizeType, _1x1, _1x2)

// Render layer of all objects in the scene. Only APSceneCamera draws it.
inline constexpr int kAPLayer = 1;

// The root object of the scene. Owns the materials of all its parts.
class APRoot : public Component {
public:
  APSizeType sizeType = APSizeType::_1x1;
  std::string lines;  // path of the image with the line strengths, laid out like the sprite sheet
  Color lineColor{0, 0, 0};
  float lineCutoutThreshold = 0;  // line strength from which a pixel shows the line; 0: lines keep soft edges

  void OnCreated() override;
  void SetLines(std::shared_ptr<Texture> texture);
  void ShowPaper();  // shows the areas unpainted: lines on white
  const std::shared_ptr<Material>& GetMaterial(bool sways) const { return sways ? m_swaying : m_material; }

private:
  std::shared_ptr<Material> m_material, m_swaying;

  REFLECT_FIELDS(APRoot, sizeType, lines, lineColor, lineCutoutThreshold)
};

// Draws one sprite of the scene. Positions are in units of the picture's drawing.
class APPart : public MeshRenderer {
public:
  void OnCreated() override;
  bool IsUploaded() const { return !m_sprite || m_sprite->texture->IsUploaded(); }

private:
  std::shared_ptr<Sprite> m_sprite;
  Vec2 m_at;                    // position of the sprite's lower left corner
  std::vector<Vec2> m_outline;  // polygon that clips the sprite; empty: no clipping
  // How a plant or flag sways: x = distance (0: stands still), y = height above the object at which it moves
  // that far, z = period in seconds, w = delay in seconds.
  Vec4 m_sway;
  // number of waves between the object and the height m_sway.y; 0: the part leans to one side and back
  float m_waves = 0;

  REFLECT_FIELDS_FROM(APPart, MeshRenderer, m_sprite, m_at, m_outline, m_sway, m_waves)
};

// An area of the picture that starts to move when all rooms inside its outline are painted. Its objects are
// hidden until then.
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
