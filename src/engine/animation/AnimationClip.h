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
    // Path of the animated object, below the object that plays the clip. "." is the playing object itself.
    std::string path;
    Channel channel;
    KeyFrames keys;
  };
  float length = 0;
  std::vector<Line> lines;

  // Returns null and logs the reason if the clip is missing or damaged.
  static std::shared_ptr<const AnimationClip> Load(const std::string& name);
  // Reads the clip from an XML text instead of its file.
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
