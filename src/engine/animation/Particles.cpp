/*
 * Simulates flat particles and turns them into the quads of one mesh. In each frame, OnFrame moves
 * and ages the existing particles, removes the expired ones and then lets Emit add new ones. Draw
 * leaves the particles as they are and rebuilds the mesh from them through MakeMesh. Particles are
 * kept in the object's space, or in world space if m_staysBehind is set, so Add, Move and Draw
 * have to agree about that flag.
 */
#include "engine/animation/Particles.h"

#include <algorithm>
#include <numbers>

#include "engine/base/Clock.h"
#include "engine/base/PerRun.h"
#include "engine/base/Random.h"
#include "engine/pictures/Pixels.h"
#include "engine/scene/MarginCover.h"
#include "engine/scene/SceneObject.h"

namespace engine {

static float Between(Vec2 range)
{
  return range.x == range.y ? range.x : Random::Range(range.x, range.y);
}

static Vec2 Toward(float degrees)
{
  const float angle = degrees * std::numbers::pi_v<float> / 180;
  return {std::cos(angle), std::sin(angle)};
}

// Limits for templates in downloaded packages, which could contain any number.
static constexpr int mostParticles = 10'000, mostInSheet = 1000;

void Particles::OnEnabled()
{
  // FindFrame divides by the number of columns, so 0 must not get through. The upper limit keeps
  // columns times rows within an int.
  m_sheetColumns = std::clamp(m_sheetColumns, 1, mostInSheet);
  m_sheetRows = std::clamp(m_sheetRows, 1, mostInSheet);
  if (m_playsAtStart)
    Play();
}

void Particles::OnDisabled()
{
  Stop();
  Clear();
}

void Particles::Play()
{
  if (std::exchange(m_paused, false))
    return;
  m_playing = true;
  m_time = m_waiting = 0;
}

void Particles::Stop()
{
  m_playing = m_paused = false;
}

void Particles::Pause()
{
  // Without living particles there is nothing to pause. If the flag were set anyway, the next
  // Play() would only clear it and return instead of starting the effect.
  m_paused = IsAlive();
}

void Particles::Clear()
{
  m_particles.clear();
}

void Particles::SetStartColors(Color first, Color second)
{
  m_startColor = first;
  m_otherStartColor = second;
}

void Particles::OnFrame()
{
  if (m_paused || !IsAlive())
    return;
  const float seconds = m_realTime ? Clock::RealFrameTime() : Clock::FrameTime();
  for (Particle& particle : m_particles)
    Move(particle, seconds);
  // Expired particles go before Emit runs, which makes room under the limit. New particles are
  // added after the loop above because Add already moves them by their own age.
  std::erase_if(m_particles, [](const Particle& particle) { return particle.age >= particle.lifetime; });
  if (m_playing)
    Emit(seconds);
}

void Particles::Emit(float seconds)
{
  // A single run creates nothing for the part of the frame after its end, while a loop uses the
  // whole frame.
  const float end = m_loops ? m_time + seconds : std::min(m_time + seconds, m_duration);
  // Time 0 marks the start of a repetition. The burst is cut to the room that is left, and its
  // particles are as old as the frame is long.
  if (m_time == 0) {
    for (int i = std::min(m_burst, mostParticles - CountParticles()); i > 0; --i)
      Add(seconds);
  }
  // Spreads the new particles evenly over the frame, so that long frames make no clumps.
  m_waiting = std::min(m_waiting + (end - m_time) * m_rate, float(mostParticles - CountParticles()));
  // Each particle gets the time that has passed since it was due. With a rate of 10 and 2.8
  // waiting, two particles start with ages of 0.18 and 0.08 seconds, and 0.8 stays for the next
  // frame.
  for (; m_waiting >= 1; --m_waiting)
    Add((m_waiting - 1) / m_rate);
  m_time = end;
  if (m_time < m_duration)
    return;
  // A single run ends here. For a loop, time 0 lets the next frame begin with the burst again.
  m_playing = m_loops;
  m_time = 0;
}

void Particles::Add(float age)
{
  Particle particle{
      .position = m_area * Vec2(Between({-0.5f, 0.5f}), Between({-0.5f, 0.5f})),
      .velocity = Toward(Between(m_direction)) * Between(m_startSpeed),
      .size = Between(m_startSize),
      .rotation = Between(m_startRotation),
      .spin = Between(m_spin),
      .lifetime = std::max(Between(m_lifetime), 0.01f),
      .row = m_sheetByRow ? Random::Range(0, m_sheetRows) : 0,
      .color = m_otherStartColor ? Lerp(m_startColor, *m_otherStartColor, Between({0, 1})) : m_startColor};
  // The start is converted to world space only once, so later movements of the object don't carry
  // the particle along.
  if (m_staysBehind) {
    const Matrix& toWorld = GetObject().GetToWorld();
    particle.position = Vec2(toWorld * particle.position);
    particle.velocity = Vec2(toWorld.Turn(particle.velocity));
    particle.size *= toWorld.y.Length();
  }
  Move(particle, age);
  m_particles.push_back(particle);
}

void Particles::Move(Particle& particle, float seconds) const
{
  // Gravity is set in the object's space and must be turned like the velocities when those are in
  // world space.
  const Vec2 gravity = m_staysBehind ? Vec2(GetObject().GetToWorld().Turn(m_gravity)) : m_gravity;
  const Vec2 before = particle.velocity;
  particle.velocity = (before + gravity * seconds) * std::exp(-m_drag * seconds);
  // Uses the mean of the old and new velocity. From rest, with a gravity of -100 and no drag, 0.1
  // seconds give a velocity of -10 and a distance of -0.5.
  particle.position += (before + particle.velocity) * (seconds / 2);
  particle.rotation += particle.spin * seconds;
  particle.age += seconds;
}

// Returns the part of the texture for the particle's present age. Frames of a sprite sheet are counted from
// the upper left.
Rect Particles::FindFrame(const Particle& particle) const
{
  const Rect whole = m_sprite ? m_sprite->uv : Rect{0, 0, 1, 1};
  const int frames = m_sheetByRow ? m_sheetColumns : m_sheetColumns * m_sheetRows;
  const float played = particle.age / particle.lifetime * float(m_sheetRounds);
  // With 4 columns, 2 rows and one round, a particle at 0.7 of its life shows frame int(5.6) = 5,
  // which is column 1 of the second row. The limit catches a product that is rounded up to the
  // number of frames.
  const int frame = std::min(int((played - std::floor(played)) * float(frames)), frames - 1);
  const Vec2 size = whole.Size() / Vec2(m_sheetColumns, m_sheetRows);
  const int row = particle.row + frame / m_sheetColumns;
  const Vec2 min = whole.Min() + size * Vec2(frame % m_sheetColumns, m_sheetRows - 1 - row);
  return {min.x, min.y, size.x, size.y};
}

void Particles::AddQuad(Mesh& mesh, const Particle& particle, const Matrix& toTarget, float alpha,
                        const ParticleQuads& quads) const
{
  const float share = particle.age / particle.lifetime;
  const Color tint = m_colorOverLife.At(share), color = particle.color;
  const float size = particle.size * (m_sizeOverLife.keys.empty() ? 1 : m_sizeOverLife.At(share));
  const Vec2 way = particle.velocity;
  // The angle is measured from straight up. A flight to the right gives -90, which makes "along"
  // point down and "up" point right, so the quad's height lies along the flight.
  const float turn = quads.areStretched ? std::atan2(-way.x, way.y) * 180 / std::numbers::pi_v<float> : 0;
  const float height = quads.areStretched ? size * quads.length + way.Length() * quads.lengthBySpeed : size;
  const Vec2 along = Toward(particle.rotation + turn);
  const Vec2 right = along * (size / 2), up = Vec2{-along.y, along.x} * (height / 2);
  // Here "up" is half the height, so this puts the upper edge at the particle's position.
  const Vec2 middle = quads.hang ? particle.position - up : particle.position;

  const Rect frame = FindFrame(particle);
  const Color32 shown = Color{color.r * tint.r, color.g * tint.g, color.b * tint.b, color.a * tint.a * alpha};
  const auto corner = [&](int x, int y) {
    const Vec2 place = middle + right * float(2 * x - 1) + up * float(2 * y - 1);
    return Vertex{toTarget * Vec3(place), frame.Min() + frame.Size() * Vec2(x, y), shown, {}};
  };
  mesh.AddQuad({corner(0, 0), corner(0, 1), corner(1, 1), corner(1, 0)});
}

void Particles::MakeMesh(Mesh& mesh, const Matrix& toTarget, float alpha, const ParticleQuads& quads) const
{
  for (const Particle& particle : m_particles)
    AddQuad(mesh, particle, toTarget, alpha, quads);
}

std::shared_ptr<Material> Particles::GetMaterial() const
{
  // All additive effects share this material, which is made when the first of them needs it.
  static PerRun<std::shared_ptr<Material>> additive;
  if (m_additive && !*additive) {
    *additive = std::make_shared<Material>("ui");
    (*additive)->SetBlend(Blend::Additive);
  }
  return m_additive ? *additive : nullptr;
}

void Particles::Draw(const View& view, DrawList& list)
{
  if (m_particles.empty() || !m_drawsItself)
    return;
  // Particles that stay behind are already in world space, so the object's matrix must not be
  // applied again.
  const Matrix toTarget = m_staysBehind ? view.toTarget : view.toTarget * GetObject().GetToWorld();
  m_mesh.Clear();
  MakeMesh(m_mesh, toTarget, view.alpha);
  const Rect clip = GetObject().Get<MarginCover>() ? view.GetWindow() : view.area;
  list.Add({GetMaterial(), GetTexture(), clip}, m_mesh.vertices, m_mesh.triangles);
}

}  // namespace engine
