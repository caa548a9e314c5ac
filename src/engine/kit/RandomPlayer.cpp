/*
 * Sends random input to the game, frame by frame. Play() first moves the fingers that are already
 * down, then sometimes begins a new action, then steps the game. Fingers stay in m_fingers across
 * frames, so gestures overlap and can outlast Play(); LiftAll() ends those.
 */
#include "engine/kit/RandomPlayer.h"

#include "engine/base/Clock.h"
#include "engine/base/Random.h"

namespace engine {

static Vec2 RandomPoint()
{
  const Vec2 screen = Application::GetScreenSize();
  return {Random::Range(0.0f, screen.x), Random::Range(0.0f, screen.y)};
}

void RandomPlayer::Play(int frames)
{
  for (int i = 0; i < frames; ++i) {
    MoveFingers();
    if (Random::Range(0, 4) == 0)
      Begin();
    m_app.Step();
  }
}

void RandomPlayer::Begin()
{
  const auto& [touch, drag, pinch, wheel, back, pause, midnight] = m_weights;
  int chosen = Random::Range(0, touch + drag + pinch + wheel + back + pause + midnight);
  // Subtracts one weight after another until the number is negative. With the default weights, 12
  // becomes 2 after touch and -3 after drag, so a drag begins.
  const auto choose = [&](int weight) {
    chosen -= weight;
    return chosen < 0;
  };
  const Vec2 point = RandomPoint();
  if (choose(touch)) {
    Press(point, point, Random::Range(1, 10));
  } else if (choose(drag)) {
    Press(point, RandomPoint(), Random::Range(3, 40));
  } else if (choose(pinch)) {
    const Vec2 apart{Random::Range(20.0f, 200.0f), Random::Range(20.0f, 200.0f)};
    const float scale = Random::Range(0.3f, 3.0f);
    const int frames = Random::Range(10, 40);
    // Two fingers move symmetrically about the point, towards each other if the scale is below 1,
    // and lift in the same frame.
    Press(point - apart, point - apart * scale, frames);
    Press(point + apart, point + apart * scale, frames);
  } else if (choose(wheel)) {
    m_app.SendWheel(point, {0, Random::Range(-3.0f, 3.0f)});
  } else if (choose(back)) {
    m_app.SendKey("Escape");
  } else if (choose(pause)) {
    m_app.SetPaused(true);
    m_app.Step(Random::Range(0.0f, 100.0f));
    m_app.SetPaused(false);
  } else {
    constexpr double day = 24 * 60 * 60;
    const double local = Clock::DeviceTime() + Clock::UtcOffset();
    const double nextMidnight = (std::floor(local / day) + 1) * day;
    // Half a frame before the next local midnight, so that one frame later it is a new day. The
    // offset is subtracted again because the device time doesn't include it.
    Clock::SetDeviceTime(nextMidnight - Application::frameLength / 2 - Clock::UtcOffset(),
                         Clock::UtcOffset());
  }
}

void RandomPlayer::Press(Vec2 from, Vec2 to, int frames)
{
  m_app.SendTouch(m_nextId, TouchPhase::Began, from);
  m_fingers.push_back({m_nextId++, from, to, frames});
}

void RandomPlayer::MoveFingers()
{
  for (Finger& finger : m_fingers) {
    const bool isLast = ++finger.frame >= finger.frames;
    // A finger that rests sends nothing between its beginning and its end.
    if (isLast || finger.from != finger.to)
      m_app.SendTouch(finger.id, isLast ? TouchPhase::Ended : TouchPhase::Moved,
                      Lerp(finger.from, finger.to, float(finger.frame) / finger.frames));
  }
  std::erase_if(m_fingers, [](const Finger& finger) { return finger.frame >= finger.frames; });
}

void RandomPlayer::LiftAll()
{
  for (const Finger& finger : m_fingers)
    m_app.SendTouch(finger.id, TouchPhase::Ended, finger.to);
  m_fingers.clear();
  m_app.Step();
}

}  // namespace engine
