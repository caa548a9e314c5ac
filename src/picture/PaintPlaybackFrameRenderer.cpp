#include "picture/PaintPlaybackFrameRenderer.h"

#include <filesystem>
#include <fstream>

#include "data/FileHelper.h"
#include "data/PathDefine.h"
#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "engine/base/PerRun.h"
#include "engine/base/WorkQueue.h"
#include "engine/files/Files.h"
#include "engine/pictures/Pixels.h"
#include "picture/PaintPlaybackController.h"
#include "sdk/SDKManager.h"

namespace vessa {

namespace fs = std::filesystem;

static constexpr int filmSpeed = 30;  // frames per second

// Uses a single thread, so that the files of one video are written before the next video begins.
static PerRun<WorkQueue> worker;

int PaintPlaybackRecordContextData::CountPaintFrames(std::size_t steps) const
{
  const std::size_t least = std::max(1, minStepCountPerFrame);
  return std::min(int((steps + least - 1) / least), maxFrameCount);
}

static std::string GetPath(int number)
{
  return Files::DataFolder() + PathDefine::GetVideoRecordFrameCachePath(Format("{0:D5}.jpg", number));
}

std::string PaintPlaybackFrameRenderer::GetFolder()
{
  return fs::path(GetPath(0)).parent_path();
}

PaintPlaybackFrameRenderer::PaintPlaybackFrameRenderer(PaintPlaybackController& replay,
                                                       PaintPlaybackRecordContextData context)
    : m_replay(&replay), m_context(std::move(context)), m_mark(std::make_shared<PaintWaterMarker::Mark>())
{
  FileHelper::CheckVideoCacheFileAndDeleteSomeIfNeed();
  worker->Run(
      [folder = GetFolder(), mark = m_mark, width = m_context.size.x, isMarked = m_context.useWaterMark] {
        std::error_code error;
        fs::remove_all(folder, error);
        fs::create_directories(folder, error);
        if (isMarked)
          *mark = PaintWaterMarker::ReadForFilm(width);
      });
  SDKManager::Instance()->StartRecordFrame(
      Files::DataFolder() + PathDefine::GetVideoCachePath(replay.CurrentPicNameID() + ".mp4"),
      m_context.size.x, m_context.size.y, filmSpeed);
  m_routine = Record(replay.GetSteps(true));
  replay.PlayBy(m_routine);
}

PaintPlaybackFrameRenderer::~PaintPlaybackFrameRenderer()
{
  m_routine.Stop();
  if (!m_isOver)
    SDKManager::Instance()->StopRecordAction();
  // Deletes the frames, because they take much space.
  worker->Run([folder = GetFolder()] {
    std::error_code error;
    fs::remove_all(folder, error);
  });
}

static bool WritePicture(const Pixels& replay, Vec2Int size, const PaintWaterMarker::Mark& mark,
                         const std::string& path)
{
  constexpr int quality = 98;  // high, because the video is compressed once more
  Pixels picture = Resize(replay, size.x, size.y);
  PaintWaterMarker::Paint(picture, mark);
  std::ofstream file(path, std::ios::binary);
  file << EncodeJpeg(picture, quality) << std::flush;
  return bool(file);
}

Routine PaintPlaybackFrameRenderer::Record(std::vector<StepInfo> steps)
{
  constexpr int mostWaiting = 8;
  constexpr double longestWait = 5;
  double start = Clock::GameTime();
  while (m_replay->IsWaitingForScene() && Clock::GameTime() < start + longestWait)
    co_yield Frames{1};
  const int frames = m_context.CountPaintFrames(steps.size());
  const int livingFrames = int(m_replay->GetLivingTime() * filmSpeed);
  m_total = frames + 2 + livingFrames;
  std::size_t painted = 0;
  start = Clock::GameTime();
  for (int frame = 0; frame <= frames; ++frame) {
    while (livingFrames > 0 && Clock::GameTime() < start + double(frame) / filmSpeed)
      co_yield Frames{1};
    for (; painted * frames < frame * steps.size(); ++painted)
      m_replay->PaintStep(steps[painted]);
    m_replay->Render();
    co_yield Frames{1};
    SavePicture(frame + 1);
    while (m_waiting >= mostWaiting)
      co_yield Frames{1};
  }
  // The first frame shows the finished picture, because previews use it.
  SaveCopy(0, frames + 1);

  // At the end, an animated picture is recorded in real time. If drawing takes longer than one frame of the
  // video, the last frame is repeated.
  start = Clock::GameTime();
  for (int frame = 0; frame < livingFrames;) {
    co_yield Frames{1};
    const int due = std::min(livingFrames, int((Clock::GameTime() - start) * filmSpeed));
    if (frame == due || m_waiting >= mostWaiting)
      continue;
    const int number = frames + 2 + frame;
    SavePicture(number);
    while (++frame < due)
      SaveCopy(frames + 2 + frame, number);
  }
}

void PaintPlaybackFrameRenderer::SavePicture(int number)
{
  Save(number, [replay = m_replay->Read(), size = m_context.size, mark = m_mark](const std::string& path) {
    return WritePicture(replay, size, *mark, path);
  });
}

void PaintPlaybackFrameRenderer::SaveCopy(int number, int of)
{
  Save(number, [same = GetPath(of)](const std::string& path) {
    std::error_code error;
    return fs::copy_file(same, path, error);
  });
}

void PaintPlaybackFrameRenderer::Save(int number, std::function<bool(const std::string& path)> write)
{
  ++m_waiting;
  const std::string path = GetPath(number);
  SDKManager::Instance()->UpdateRecordFrame(path);
  worker->Run(
      this, [path, write = std::move(write)] { return write(path); },
      [this](bool success) { OnSaved(success); });
}

void PaintPlaybackFrameRenderer::OnSaved(bool success)
{
  if (m_isOver)
    return;
  --m_waiting;
  if (!success)
    return Finish(false);
  ++m_written;
  m_context.onFrame(float(m_written) / m_total);
  if (m_written == m_total)
    Finish(true);
}

void PaintPlaybackFrameRenderer::Finish(bool success)
{
  m_isOver = true;
  m_routine.Stop();
  m_context.onAllFinish(success);  // the callback may destroy this object
}

}  // namespace vessa
