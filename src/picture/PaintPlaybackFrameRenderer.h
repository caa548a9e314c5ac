#pragma once

#include <functional>

#include "data/PictureSaveData.h"
#include "engine/base/Math.h"
#include "engine/base/Routine.h"
#include "framework/Engine.h"
#include "picture/PaintWaterMarker.h"

namespace vessa {

class PaintPlaybackController;

// Settings for recording a replay as frames of a video.
struct PaintPlaybackRecordContextData {
  Vec2Int size{768, 768};
  int maxFrameCount = 450;  // maximum number of frames for all painting steps
  int minStepCountPerFrame = 2;
  bool useWaterMark = true;
  std::function<void(float progress)> onFrame;
  std::function<void(bool success)> onAllFinish;

  int CountPaintFrames(std::size_t steps) const;
};

// Records a replay as numbered JPEG files: the finished picture, the unpainted one, and how it is painted.
// Each frame is read back from the GPU one game frame after it was drawn, and written on a background thread.
// The destructor cancels an unfinished recording, without a call of onAllFinish, and deletes the files.
class PaintPlaybackFrameRenderer : public Tracked {
public:
  // The replay must be in State::Ready.
  PaintPlaybackFrameRenderer(PaintPlaybackController& replay, PaintPlaybackRecordContextData context);
  ~PaintPlaybackFrameRenderer() override;

  static std::string GetFolder();

private:
  Routine Record(std::vector<StepInfo> steps);
  void SavePicture(int number);  // saves the current image of the replay
  void SaveCopy(int number, int of);
  void Save(int number, std::function<bool(const std::string& path)> write);
  void OnSaved(bool success);
  void Finish(bool success);

  const Ref<PaintPlaybackController> m_replay;
  const PaintPlaybackRecordContextData m_context;
  const std::shared_ptr<PaintWaterMarker::Mark> m_mark;  // used by the background thread; empty: no watermark
  int m_total = 0;                                       // number of files
  int m_waiting = 0;                                     // number of files that are still being written
  int m_written = 0;
  bool m_isOver = false;
  Routine m_routine;
};

}  // namespace vessa
