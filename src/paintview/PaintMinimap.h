#pragma once

#include "engine/base/Clock.h"
#include "engine/drawing/RenderTarget.h"
#include "engine/scene/SceneObject.h"
#include "engine/widgets/TextureImage.h"
#include "framework/Engine.h"
#include "framework/events/Paint.h"

namespace vessa {

// Controls the minimap, which shows the visible part of the picture while the player moves it at a high zoom.
// After a short rest the minimap is hidden and its texture is freed.
class PaintMinimap : public Component {
public:
  int sizeW = 256;           // width of the minimap's texture, in pixels
  float scaleThreshold = 3;  // smallest zoom with a minimap
  float restTime = 1;        // seconds without movement until the minimap is hidden

  void OnCreated() override;
  void OnFrame() override;
  void OnLateFrame() override;
  // Returns the visible part of the picture in fractions of its size. The part can reach beyond the picture's
  // edges.
  Rect CalcViewportInPicRenderer() const;

private:
  void OnMoved();
  void OnFilled() { m_minimapRT = nullptr; }
  void Report();
  void Hide();

  std::shared_ptr<RenderTarget> m_minimapRT;
  bool m_isShown = false;
  float m_rest = 0;

  REFLECT_FIELDS(PaintMinimap, sizeW, scaleThreshold, restTime)
};

// Draws the minimap over the painting screen. Touches go through it.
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
