#pragma once

#include "engine/animation/Particles.h"
#include "engine/scene/Graphic.h"
#include "engine/scene/SceneObject.h"
#include "framework/Engine.h"

namespace vessa {

enum class UiParticleRenderMode : std::int32_t { Billboard, StreachedBillboard };
REFLECT_ENUM(UiParticleRenderMode, Billboard, StreachedBillboard)

// Draws the particles beside it as a part of their canvas: in its place among the siblings, cut and faded as
// they are. Without it, particles lie on a layer of their own.
class UiParticles : public Graphic {
public:
  UiParticles() { m_takesTouches = false; }
  Particles* GetParticleSystem() const { return GetObject().Get<Particles>(); }

  void OnCreated() override;
  void OnLateFrame() override;
  void MakeMesh(Mesh& mesh) override;
  std::shared_ptr<Texture> GetTexture() const override;

private:
  UiParticleRenderMode m_RenderMode{};
  float m_StretchedLenghScale = 1;  // by their size
  float m_StretchedSpeedScale = 0;  // seconds: what flies fast is longer by the way of this time
  bool FixAnchor = false;           // they hang below their place
  bool m_isShown = false;

  REFLECT_FIELDS_FROM(UiParticles, Graphic, m_RenderMode, m_StretchedLenghScale, m_StretchedSpeedScale,
                      FixAnchor)
};

}  // namespace vessa
