#include "engine/video/VideoWriter.h"

#include <stdexcept>

#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "engine/base/WorkQueue.h"
#include "engine/files/Files.h"
#include "engine/video/OpenVideoModule.h"

namespace engine {

static PerRun<WorkQueue> writingWorker;

// State of the encoder, used by the background thread until the video is complete.
struct VideoWriter::Work {
  const Vec2Int size;
  Source source;
  std::unique_ptr<video::Encoder> encoder = nullptr;
  State state = State::GoesOn;
  int pictures = 0;
  std::string file = {};

  void AddSome();
  void AddNext();
};

void VideoWriter::Work::AddSome()
{
  constexpr int enough = 8;  // pictures per step; a step takes longer than a frame of the game
  const bool works = Log::Guard("A video can't be encoded", [this] {
    for (int i = 0; i < enough && state == State::GoesOn; ++i)
      AddNext();
  });
  if (!works)
    state = State::HasFailed;
  if (state != State::GoesOn) {
    // Frees the encoder here, on the background thread, since that takes a while.
    encoder = nullptr;
    source = nullptr;
  }
}

void VideoWriter::Work::AddNext()
{
  if (!encoder)
    encoder = OpenVideoModule().encode(size.x, size.y);
  if (const std::optional<Picture> picture = source()) {
    const Pixels& pixels = picture->pixels;
    encoder->Add(pixels.bytes.data(), pixels.width, pixels.height, picture->seconds);
    ++pictures;
  } else if (pictures > 0) {
    file = encoder->Finish();
    state = State::IsDone;
  } else {
    throw std::runtime_error("there are no pictures");
  }
}

VideoWriter::VideoWriter(std::string path, Vec2Int size, Source source)
    : m_path(std::move(path)), m_work(new Work{size, std::move(source)})
{
  // Queues two steps, so that the background thread always has work while the main thread receives a result.
  GoOn();
  GoOn();
}

void VideoWriter::GoOn()
{
  const auto work = [work = m_work] {
    work->AddSome();
    return std::pair(work->state, work->pictures);
  };
  writingWorker->Run(this, work, [this](auto answer) { OnAnswer(answer.first, answer.second); });
}

void VideoWriter::OnAnswer(State state, int pictures)
{
  if (!m_work)
    return;
  if (state == State::GoesOn) {
    GoOn();
  } else {
    const std::shared_ptr<Work> work = std::exchange(m_work, nullptr);
    if (state == State::HasFailed) {
      onEnd.Raise(false);
      return;
    }
    Files::Save(
        this, m_path, [work] { return std::move(work->file); }, Files::Previous::Drop,
        [this](bool isThere) { onEnd.Raise(isThere); });
  }
  onProgress.Raise(pictures);  // comes last, since a listener may destroy the writer
}

}  // namespace engine
