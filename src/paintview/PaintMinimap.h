#pragma once

#include "engine/base/Clock.h"
#include "engine/drawing/RenderTarget.h"
#include "engine/scene/SceneObject.h"
#include "engine/widgets/TextureImage.h"
#include "framework/Engine.h"
#include "framework/events/Paint.h"

namespace vessa {

// On the picture's root: tells where one is in a picture that is zoomed far in, and a moment after it has
// come to rest that nobody needs to know any more. Only meanwhile a small copy of the painting is kept.
class PaintMinimap : public Component {
public:
  int sizeW = 256;           // of the copy, in pixels
  float scaleThreshold = 3;  // from this zoom on
  float restTime = 1;        // seconds

  void OnCreated() override;
  void OnFrame() override;
  void OnLateFrame() override;
  // The part of the picture that the screen shows, as shares; it can reach beyond the edges.
  Rect CalcViewportInPicRenderer() const;

private:
  void OnMoved(const DragCtrlChangedArgs&);
  void OnFilled(const int&) { m_minimapRT = nullptr; }
  void OnExitPaint(const ExitPaintArgs&) { Hide(); }
  void Report();
  void Hide();

  std::shared_ptr<RenderTarget> m_minimapRT;
  bool m_isShown = false;
  float m_rest = 0;

  REFLECT_FIELDS(PaintMinimap, sizeW, scaleThreshold, restTime)
};

// Shows it over the painting. Touches go through.
class PaintMinimapView : public Component {
public:
  float longerSide = 240;
  float margin = 12;

  void OnCreated() override;

private:
  void OnStateChanged(const MinimapStateChangedArgs& args);

  Ref<SceneObject> m_card;
  Ref<TextureImage> m_texture;
  Ref<SceneObject> m_viewport;
  Sequence m_fade;
  bool m_isShown = false;

  REFLECT_FIELDS(PaintMinimapView, longerSide, margin, m_card, m_texture, m_viewport)
};

}  // namespace vessa
