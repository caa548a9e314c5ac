#pragma once

#include <functional>
#include <vector>

#include "engine/scene/SceneObject.h"
#include "framework/Engine.h"
#include "paint/PictureSide.h"

namespace vessa {

class BlockPanel;
struct PaintRoomArgs;

// The wand behind the bucket: paints many rooms by itself, the selected colour first, one drop after the
// other. Meanwhile nothing answers touches.
class PaintTool_QuickPainter : public Component, public IQuickPainterEffect {
public:
  static PaintTool_QuickPainter* Instance();  // null while there is no picture's root
  static bool IsPainting() { return Instance() && Instance()->OnAnimation(); }

  using Progress = std::function<void(float)>;
  using Done = std::function<void()>;
  // The drops come from that object. Both callbacks belong to it; the end is told once, also after Stop.
  void StartPaint(BlockPanel& palette, SceneObject& from, Progress onProgress, Done onFinish);
  void Stop();
  bool OnAnimation() const { return m_isRunning; }

  void PlayEffect(Vec2 endScreenPos, Color color, float duration) override;

  void OnCreated() override;
  void OnDisabled() override { Stop(); }

private:
  Routine Paint();
  void OnPaintRoom(const PaintRoomArgs& args);
  void OnBeforeQuit();
  void Tell(float progress) const;
  void End();

  Ref<BlockPanel> m_palette;
  Ref<SceneObject> m_from;
  Progress m_onProgress;
  Done m_onFinish;
  Routine m_run;
  bool m_isRunning = false;
  std::vector<int> m_due;  // the colours of its rooms that aren't painted yet
  int m_startIndex = 0;    // in the palette
  int m_effectCount = 0;

  REFLECT_FIELDS(PaintTool_QuickPainter)
};

}  // namespace vessa
