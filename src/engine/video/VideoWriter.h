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

// Writes an MP4 file for phones and browsers, on a background thread. The file appears when it is complete.
// Destroying the writer before the last picture is encoded cancels the video.
class VideoWriter : public Tracked {
public:
  struct Picture {
    Pixels pixels;  // scaled if their size differs from the video's
    double seconds = 1 / 30.0;
  };
  // Returns the next picture, or nothing after the last one. Called on the background thread. If the function
  // throws an exception, no video is written.
  using Source = std::function<std::optional<Picture>()>;

  VideoWriter(std::string path, Vec2Int size, Source source);

  Event<int> onProgress;  // number of pictures written so far
  Event<bool> onEnd;      // whether the file was saved

private:
  struct Work;
  enum class State : std::uint8_t { GoesOn, IsDone, HasFailed };
  void GoOn();
  void OnAnswer(State state, int pictures);

  const std::string m_path;
  std::shared_ptr<Work> m_work;  // null once the video is complete or has failed
};

}  // namespace engine
