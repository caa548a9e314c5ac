#pragma once

#include "engine/scene/Component.h"
#include "framework/Engine.h"

namespace vessa {

struct PaintInitFinishArgs;
struct PaintRoomArgs;

// Saves the open picture's record at each 10 % of progress, and unsaved strokes 10 s after the last save.
class PaintAutoSaver : public Component {
public:
  static inline bool Enable = true;  // false while PaintController::PaintRoomGroup() is running

  void OnCreated() override;
  void OnLateFrame() override;  // saves after all listeners have handled the stroke
  // Returns the next multiple of 0.1, or -1 if there is none below 1.
  static float CalcNextSaveProgress(float currentProgress);

private:
  void OnPaintInitFinish(const PaintInitFinishArgs& args);
  void OnPaintRoom(const PaintRoomArgs& args);
  void OnExitPaint();

  bool m_hasStarted = false;
  bool m_isDue = false;
  float m_nextSaveProgress = -1;
  double m_lastSaveTime = 0;

  REFLECT_FIELDS(PaintAutoSaver)
};

}  // namespace vessa
