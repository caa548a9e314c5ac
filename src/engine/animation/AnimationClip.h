#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/animation/KeyFrames.h"
#include "engine/base/Ref.h"

namespace engine {

class SceneObject;

// Key-framed changes of objects, as assets/animations has them.
struct AnimationClip {
  enum class Channel { Position, Rotation, Scale, Size, Color, Alpha, Fill, Active };
  struct Line {
    std::string path;  // of the object, below the one that plays; "." is that one itself
    Channel channel;
    KeyFrames keys;
  };
  float length = 0;
  std::vector<Line> lines;

  // Null: there is none, or it is damaged; the log tells what is wrong.
  static std::shared_ptr<const AnimationClip> Load(const std::string& name);
  // Takes this text instead of the file.
  static std::shared_ptr<const AnimationClip> Read(const std::string& name, const std::string& xml);
};

// A clip on its way, on the objects that it moves.
class ClipRun {
public:
  ClipRun() = default;
  ClipRun(std::shared_ptr<const AnimationClip> clip, SceneObject& root);

  // True: it has come to its end, or to that of a round.
  bool Advance(float seconds, bool loops);
  void Show(float time);
  float GetTime() const { return m_time; }
  float GetLength() const { return m_clip ? m_clip->length : 0; }

private:
  std::shared_ptr<const AnimationClip> m_clip;
  std::vector<Ref<SceneObject>> m_targets;  // one for each line
  float m_time = 0;
};

}  // namespace engine
