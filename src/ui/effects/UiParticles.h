#pragma once

#include "engine/animation/Particles.h"
#include "engine/scene/Graphic.h"
#include "engine/scene/SceneObject.h"
#include "framework/Engine.h"

namespace vessa {

enum class UiParticleRenderMode : std::int32_t { Billboard, StreachedBillboard };
REFLECT_ENUM(UiParticleRenderMode, Billboard, StreachedBillboard)

// Draws its object's particles as a part of the canvas: in the z-order of the siblings, and clipped and faded
// with them. Without this component, particles are drawn on a layer of their own.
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
  float m_StretchedLenghScale = 1;  // length of stretched particles, relative to their size
  // Time in seconds. Stretched particles are longer by the distance that they fly in this time.
  float m_StretchedSpeedScale = 0;
  bool FixAnchor = false;  // whether particles hang below their position
  bool m_isShown = false;

  REFLECT_FIELDS_FROM(UiParticles, Graphic, m_RenderMode, m_StretchedLenghScale, m_StretchedSpeedScale,
                      FixAnchor)
};

}  // namespace vessa
