#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>

#include "engine/base/Event.h"
#include "engine/pictures/Pixels.h"

namespace video {
class Encoder;
}

namespace engine {

// Makes an MP4 file that phones and browsers play, beside the main thread. It is there once it is whole. Who
// destroys the writer before has given it up.
class VideoWriter : public Tracked {
public:
  struct Picture {
    Pixels pixels;  // of another size than the video's: scaled
    double seconds = 1 / 30.0;
  };
  // Gives one picture after the other, on the writer's thread; nothing: there are no more. Where it throws,
  // there will be no video.
  using Source = std::function<std::optional<Picture>()>;

  VideoWriter(std::string path, Vec2Int size, Source source);

  Event<int> onProgress;  // so many pictures are in it
  Event<bool> onEnd;      // whether the file is there

private:
  struct Work;
  enum class State : std::uint8_t { GoesOn, IsDone, HasFailed };
  void GoOn();
  void OnAnswer(State state, int pictures);

  const std::string m_path;
  std::shared_ptr<Work> m_work;  // null: it has ended
};

}  // namespace engine
