#pragma once

#include <functional>
#include <vector>

#include "engine/scene/SceneObject.h"
#include "framework/Engine.h"
#include "paint/PictureSide.h"

namespace vessa {

class BlockPanel;
struct PaintRoomArgs;

// Does the painting for the bucket button: drops of colour fly to many rooms, one after another, starting
// with the selected colour. Touches are blocked meanwhile.
class PaintTool_QuickPainter : public Component, public IQuickPainterEffect {
public:
  static PaintTool_QuickPainter* Instance();  // null if there is no PaintController
  static bool IsPainting() { return Instance() && Instance()->OnAnimation(); }

  using Progress = std::function<void(float)>;
  using Done = std::function<void()>;
  // The drops start at the object "from". If that object is destroyed, the callbacks aren't called. Otherwise
  // onFinish is called exactly once, even after Stop().
  void StartPaint(BlockPanel& palette, SceneObject& from, Progress onProgress, Done onFinish);
  void Stop();
  bool OnAnimation() const { return m_isRunning; }

  void PlayEffect(Vec2 endScreenPos, Color color, float duration) override;

  void OnCreated() override;
  void OnDisabled() override { Stop(); }

private:
  Routine Paint();
  void OnPaintRoom(const PaintRoomArgs& args);
  void OnBeforeLastSave();
  void Tell(float progress) const;
  void Finish();  // ends a complete run and selects the next colour if the selected one is finished
  void End();

  Ref<BlockPanel> m_palette;
  Ref<SceneObject> m_from;
  Progress m_onProgress;
  Done m_onFinish;
  Routine m_run;
  bool m_isRunning = false;
  std::vector<int> m_due;  // colours of the rooms that still have to be painted, one entry per room
  int m_startIndex = 0;    // palette index of the colour selected at the start
  int m_effectCount = 0;

  REFLECT_FIELDS(PaintTool_QuickPainter)
};

}  // namespace vessa
