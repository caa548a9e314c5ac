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

// How their quads lie.
struct ParticleQuads {
  bool areStretched = false;  // upright along their way, instead of as high as wide
  float length = 1;           // then: by their size,
  float lengthBySpeed = 0;    // and with the way of so many seconds on top
  bool hang = false;          // below their place, not around it
};

// A burst or stream of small pictures, on a canvas or in the world. What it looks like stands in its
// template; where two numbers are given, each particle takes one in between.
class Particles : public Component, public Drawable {
public:
  void OnEnabled() override;
  void OnFrame() override;
  void OnDisabled() override;

  void Play();   // from the start, or from where it was paused
  void Stop();   // those that fly go on
  void Pause();  // those that fly stand still until Play
  void Clear();
  bool IsPlaying() const { return m_playing; }
  bool IsAlive() const { return m_playing || !m_particles.empty(); }
  int CountParticles() const { return int(m_particles.size()); }

  Color GetStartColor() const { return m_startColor; }
  void SetStartColor(Color color) { SetStartColors(color, color); }
  void SetStartColors(Color first, Color second);  // each particle takes one in between
  void SetOrder(int order) { m_order = order; }
  int GetOrder() const override { return m_order; }
  float GetDuration() const { return m_duration; }
  bool IsLooping() const { return m_loops; }
  void Draw(const View& view, DrawList& list) override;

  // For whoever draws them in their stead.
  void SetDrawsItself(bool drawsItself) { m_drawsItself = drawsItself; }
  std::shared_ptr<Material> GetMaterial() const;  // null: the common one
  std::shared_ptr<Texture> GetTexture() const { return m_sprite ? m_sprite->texture : nullptr; }
  bool StaysBehind() const { return m_staysBehind; }
  // Their quads, seen through this map of the object's space (or of the world's, where they stay behind).
  void MakeMesh(Mesh& mesh, const Matrix& toTarget, float alpha, const ParticleQuads& quads = {}) const;

private:
  struct Particle {
    Vec2 position, velocity;
    float size = 0, rotation = 0, spin = 0;
    float age = 0, lifetime = 1;
    int row = 0;  // of the sheet
    Color color;
  };
  void Emit(float seconds);
  void Add(float age);
  void Move(Particle& particle, float seconds) const;
  Rect FindFrame(const Particle& particle) const;
  void AddQuad(Mesh& mesh, const Particle& particle, const Matrix& toTarget, float alpha,
               const ParticleQuads& quads) const;

  std::shared_ptr<Sprite> m_sprite;
  int m_sheetColumns = 1, m_sheetRows = 1;  // the sprite as a sheet of frames, played over a lifetime
  int m_sheetRounds = 1;                    // so many times
  bool m_sheetByRow = false;                // each particle keeps to one row, whichever it gets
  float m_duration = 1;
  bool m_loops = false;
  bool m_playsAtStart = true;
  bool m_realTime = false;
  bool m_staysBehind = false;  // where its object moves, those that fly don't move along
  int m_burst = 0;             // at the start of each round
  float m_rate = 10;           // a second
  Vec2 m_lifetime{1, 1};
  Vec2 m_startSpeed{100, 100};
  Vec2 m_startSize{20, 20};
  Vec2 m_startRotation;
  Vec2 m_spin;               // degrees a second
  Vec2 m_direction{90, 90};  // degrees
  Vec2 m_area;               // where they start, around the object
  Vec2 m_gravity;
  float m_drag = 0;  // the share of the speed that a second takes, in the beginning
  Color m_startColor;
  std::optional<Color> m_otherStartColor;
  Gradient m_colorOverLife;
  Curve m_sizeOverLife;
  bool m_additive = false;
  int m_order = 0;

  bool m_drawsItself = true;
  bool m_playing = false;
  bool m_paused = false;
  float m_time = 0;     // since the start of the round
  float m_waiting = 0;  // the share of the next particle that is due
  std::vector<Particle> m_particles;
  Mesh m_mesh;

  REFLECT_FIELDS(Particles, m_sprite, m_sheetColumns, m_sheetRows, m_sheetRounds, m_sheetByRow, m_duration,
                 m_loops, m_playsAtStart, m_realTime, m_staysBehind, m_burst, m_rate, m_lifetime,
                 m_startSpeed, m_startSize, m_startRotation, m_spin, m_direction, m_area, m_gravity, m_drag,
                 m_startColor, m_colorOverLife, m_sizeOverLife, m_additive, m_order)
};

}  // namespace engine
