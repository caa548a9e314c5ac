#pragma once

#include <functional>

#include "data/PictureSaveData.h"
#include "engine/base/Math.h"
#include "engine/base/Routine.h"
#include "framework/Engine.h"
#include "picture/PaintWaterMarker.h"

namespace vessa {

class PaintPlaybackController;

// How a replay becomes the pictures of a film.
struct PaintPlaybackRecordContextData {
  Vec2Int size{768, 768};
  int maxFrameCount = 450;  // for all steps of the painting
  int minStepCountPerFrame = 2;
  bool useWaterMark = true;
  std::function<void(float progress)> onFrame;
  std::function<void(bool success)> onAllFinish;

  int CountPaintFrames(std::size_t steps) const;
};

// Records a replay as numbered JPEG files: the finished picture, the empty one, and how it is painted. A
// picture is read back one frame after it was drawn, and written beside the main thread. Destroying it ends
// an unfinished one, and deletes the files.
class PaintPlaybackFrameRenderer : public Tracked {
public:
  // The replay must be ready.
  PaintPlaybackFrameRenderer(PaintPlaybackController& replay, PaintPlaybackRecordContextData context);
  ~PaintPlaybackFrameRenderer() override;

  static std::string GetFolder();

private:
  Routine Record(std::vector<StepInfo> steps);
  void SavePicture(int number);  // what the replay shows
  void SaveCopy(int number, int of);
  void Save(int number, std::function<bool(const std::string& path)> write);
  void OnSaved(bool success);
  void Finish(bool success);

  const Ref<PaintPlaybackController> m_replay;
  const PaintPlaybackRecordContextData m_context;
  const std::shared_ptr<PaintWaterMarker::Mark> m_mark;  // the worker's; empty: without
  int m_total = 0;                                       // files
  int m_waiting = 0;                                     // that are being written
  int m_written = 0;
  bool m_isOver = false;
  Routine m_routine;
};

}  // namespace vessa
