#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/animation/KeyFrames.h"
#include "engine/base/Ref.h"

namespace engine {

class SceneObject;

// Changes of scene objects over time, by key frames. Clips are XML files in assets/animations.
struct AnimationClip {
  enum class Channel { Position, Rotation, Scale, Size, Color, Alpha, Fill, Active };
  struct Line {
    // The animated object: a path for Find(), starting at the object that plays the clip, or "." for that
    // object itself.
    std::string path;
    Channel channel;
    KeyFrames keys;
  };
  float length = 0;
  std::vector<Line> lines;

  // Loads a clip by its name. Returns null if it is missing or damaged; the log contains the reason.
  static std::shared_ptr<const AnimationClip> Load(const std::string& name);
  // Reads a clip from an XML text. From then on, Load() returns this clip for the name.
  static std::shared_ptr<const AnimationClip> Read(const std::string& name, const std::string& xml);
};

// Plays a clip on an object and its child objects.
class ClipRun {
public:
  ClipRun() = default;
  ClipRun(std::shared_ptr<const AnimationClip> clip, SceneObject& root);

  // Advances the clip by this number of seconds. Returns true at the end of the clip, and at the end of each
  // repetition of a loop.
  bool Advance(float seconds, bool loops);
  void Show(float time);
  float GetTime() const { return m_time; }
  float GetLength() const { return m_clip ? m_clip->length : 0; }

private:
  std::shared_ptr<const AnimationClip> m_clip;
  // The animated object for each line of the clip; null if there is no such object.
  std::vector<Ref<SceneObject>> m_targets;
  float m_time = 0;
};

}  // namespace engine
