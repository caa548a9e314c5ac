#pragma once

#include <memory>
#include <optional>

#include "engine/Component.h"
#include "engine/Curve.h"
#include "engine/Gradient.h"

namespace engine {

// A burst or stream of small pictures, on a canvas or in the world. What it looks like stands in its
// template.
class Particles : public Component {
public:
  Particles();
  ~Particles() override;
  void OnEnabled() override;
  void OnFrame() override;
  void OnDisabled() override;

  void Play();
  void Stop();   // those that fly go on
  void Pause();  // those that fly stand still until Play
  void Clear();
  bool IsPlaying() const { return m_playing; }
  bool IsAlive() const;  // playing, or with something in the air
  int CountParticles() const;

  Color GetStartColor() const { return m_startColor; }
  void SetStartColor(Color color) { SetStartColors(color, color); }
  void SetStartColors(Color first, Color second);  // each particle takes one in between
  void SetOrder(int order) { m_order = order; }
  int GetOrder() const { return m_order; }
  float GetDuration() const { return m_duration; }

private:
  friend class CanvasDrawing;
  struct State;

  std::string m_sprite;
  int m_sheetColumns = 1, m_sheetRows = 1;  // the sprite as a sheet of frames, played over a lifetime
  float m_duration = 1;
  bool m_loops = false;
  bool m_playsAtStart = true;
  bool m_realTime = false;
  int m_burst = 0;        // at the start
  float m_rate = 10;      // a second
  Vec2 m_lifetime{1, 1};  // each from and to
  Vec2 m_startSpeed{100, 100};
  Vec2 m_startSize{20, 20};
  Vec2 m_startRotation;
  Vec2 m_spin;
  Vec2 m_direction{90, 90};  // degrees
  Vec2 m_area;               // where they start, around the object
  Vec2 m_gravity;
  float m_drag = 0;
  Color m_startColor;
  std::optional<Color> m_otherStartColor;
  Gradient m_colorOverLife;
  Curve m_sizeOverLife;
  bool m_additive = false;
  int m_order = 0;
  bool m_playing = false;
  bool m_paused = false;
  std::unique_ptr<State> m_state;

  REFLECT_FIELDS(Particles, m_sprite, m_sheetColumns, m_sheetRows, m_duration, m_loops, m_playsAtStart,
                 m_realTime, m_burst, m_rate, m_lifetime, m_startSpeed, m_startSize, m_startRotation, m_spin,
                 m_direction, m_area, m_gravity, m_drag, m_startColor, m_colorOverLife, m_sizeOverLife,
                 m_additive, m_order)
};

}  // namespace engine
