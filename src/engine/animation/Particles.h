#pragma once

#include <memory>
#include <optional>

#include "engine/base/Curve.h"
#include "engine/base/Gradient.h"
#include "engine/drawing/Drawable.h"
#include "engine/drawing/Mesh.h"
#include "engine/drawing/Sprite.h"
#include "engine/scene/Component.h"

namespace engine {

// How particles are drawn as rectangles (quads).
struct ParticleQuads {
  // Whether quads are turned and stretched in the direction of flight; otherwise they are square.
  bool areStretched = false;
  float length = 1;  // for stretched quads: length as a multiple of the particle's size
  // For stretched quads, in seconds: the distance that is flown in this time is added to the length.
  float lengthBySpeed = 0;
  bool hang = false;  // whether the particle's position is the upper end of its quad instead of the middle
};

// A burst or a stream of small pictures, on a canvas or in the world. Its properties are set in a template.
// Lifetime, speed, size, rotation, spin and direction are ranges, from which each particle gets a random
// number.
class Particles : public Component, public Drawable {
public:
  void OnEnabled() override;
  void OnFrame() override;
  void OnDisabled() override;

  void Play();   // starts the effect at its beginning, or continues it after Pause()
  void Stop();   // makes no new particles; existing particles fly on
  void Pause();  // freezes all particles until Play()
  void Clear();
  bool IsPlaying() const { return m_playing; }
  bool IsAlive() const { return m_playing || !m_particles.empty(); }
  int CountParticles() const { return int(m_particles.size()); }

  Color GetStartColor() const { return m_startColor; }
  void SetStartColor(Color color) { SetStartColors(color, color); }
  void SetStartColors(Color first, Color second);  // each particle gets a random mixture of the two colours
  void SetOrder(int order) { m_order = order; }
  int GetOrder() const override { return m_order; }
  float GetDuration() const { return m_duration; }
  bool IsLooping() const { return m_loops; }
  void Draw(const View& view, DrawList& list) override;

  // SetDrawsItself(false) is for components that draw these particles themselves, with the following
  // functions.
  void SetDrawsItself(bool drawsItself) { m_drawsItself = drawsItself; }
  std::shared_ptr<Material> GetMaterial() const;  // null stands for the default material of canvases
  std::shared_ptr<Texture> GetTexture() const { return m_sprite ? m_sprite->texture : nullptr; }
  bool StaysBehind() const { return m_staysBehind; }
  // Adds the quads of all particles. "toTarget" converts positions in the object's space, or world positions
  // if StaysBehind(), to the space of the mesh.
  void MakeMesh(Mesh& mesh, const Matrix& toTarget, float alpha, const ParticleQuads& quads = {}) const;

private:
  struct Particle {
    Vec2 position, velocity;
    float size = 0, rotation = 0, spin = 0;
    float age = 0, lifetime = 1;
    int row = 0;  // first row of the sprite sheet that the particle shows
    Color color;
  };
  void Emit(float seconds);
  void Add(float age);
  void Move(Particle& particle, float seconds) const;
  Rect FindFrame(const Particle& particle) const;
  void AddQuad(Mesh& mesh, const Particle& particle, const Matrix& toTarget, float alpha,
               const ParticleQuads& quads) const;

  std::shared_ptr<Sprite> m_sprite;
  // Size of the sprite sheet, in frames. The frames are shown one after the other during a particle's life.
  int m_sheetColumns = 1, m_sheetRows = 1;
  int m_sheetRounds = 1;      // how many times the frames are played during a particle's life
  bool m_sheetByRow = false;  // whether each particle only shows the frames of one random row
  float m_duration = 1;
  bool m_loops = false;
  bool m_playsAtStart = true;
  bool m_realTime = false;
  bool m_staysBehind = false;  // whether existing particles stay in place when their object moves
  int m_burst = 0;             // number of particles that appear at once, at the start of each repetition
  float m_rate = 10;           // new particles per second
  Vec2 m_lifetime{1, 1};
  Vec2 m_startSpeed{100, 100};
  Vec2 m_startSize{20, 20};
  Vec2 m_startRotation;
  Vec2 m_spin;               // speed of rotation in degrees per second
  Vec2 m_direction{90, 90};  // direction of flight in degrees; 0 is right, 90 is up
  Vec2 m_area;               // size of the rectangle around the object in which particles start
  Vec2 m_gravity;
  float m_drag = 0;  // air resistance: speeds are multiplied by exp(-m_drag) each second
  Color m_startColor;
  std::optional<Color> m_otherStartColor;
  Gradient m_colorOverLife;
  Curve m_sizeOverLife;
  bool m_additive = false;
  int m_order = 0;

  bool m_drawsItself = true;
  bool m_playing = false;
  bool m_paused = false;
  float m_time = 0;  // seconds since the start of the present repetition
  // Number of particles that must still be created; the fraction is kept for the next frame.
  float m_waiting = 0;
  std::vector<Particle> m_particles;
  Mesh m_mesh;

  REFLECT_FIELDS(Particles, m_sprite, m_sheetColumns, m_sheetRows, m_sheetRounds, m_sheetByRow, m_duration,
                 m_loops, m_playsAtStart, m_realTime, m_staysBehind, m_burst, m_rate, m_lifetime,
                 m_startSpeed, m_startSize, m_startRotation, m_spin, m_direction, m_area, m_gravity, m_drag,
                 m_startColor, m_colorOverLife, m_sizeOverLife, m_additive, m_order)
};

}  // namespace engine
