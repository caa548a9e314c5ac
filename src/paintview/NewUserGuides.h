#pragma once

#include "engine/animation/SkeletonGraphic.h"
#include "paint/PaintController.h"
#include "ui/guides/CircleGuideImage.h"
#include "ui/screen/BaseUIComponent.h"
#include "ui/texts/LocalizationAgent.h"

namespace vessa {

class HintTool;
class PaintDragCtrl;
class PaintViewHost;
struct ZoomChangedArgs;

// A step of the tutorial. It ends as soon as what it asks for is done, whenever and however that was. What it
// takes from the painting screen it gives back in End, however it ends.
class NewUserBaseGuide : public BaseUIComponent {
public:
  int index = 0;
  bool usesMouse = false;                  // the player's last touch was a click
  std::function<void(int)> onGuideFinish;  // the player has done what it asks

  void OnEnter(std::function<void()> onFinish);
  void OnExit(std::function<void()> onFinish);
  void OnFrame() override;
  void OnDisabled() override { Leave(); }
  void OnDestroyed() override { Leave(); }

protected:
  virtual void Begin() = 0;
  virtual bool IsDone() const = 0;  // asked in each frame, from the first one on
  virtual void End() {}
  virtual bool ShowsHandAtOnce() const { return true; }
  SceneObject& GetHand() const { return *m_handRoot; }

private:
  void Leave();

  Ref<SceneObject> m_handRoot;
  Sequence m_fade;
  bool m_hasBegun = false;

  REFLECT_FIELDS_FROM(NewUserBaseGuide, BaseUIComponent, m_handRoot)
};

// Choose a colour: only the palette stays bright.
class NewUserGuide1 : public NewUserBaseGuide {
protected:
  void Begin() override;
  bool IsDone() const override;

private:
  Ref<SceneObject> m_top, m_bottom;  // dark bars

  REFLECT_FIELDS_FROM(NewUserGuide1, NewUserBaseGuide, m_top, m_bottom)
};

// Paint the room in the spotlight.
class NewUserGuide2 : public NewUserBaseGuide {
protected:
  void Begin() override;
  bool IsDone() const override;
  void End() override;
  bool ShowsHandAtOnce() const override { return false; }

private:
  Routine ShowRoom();
  void ShowSpot(const Room& room);
  void Skip();

  Ref<CircleGuideShadow> m_shadow;
  Ref<SceneObject> m_tip, m_circleBorder;
  Routine m_showing;
  int m_roomID = -1;  // in the spotlight
  bool m_isSkipped = false;

  REFLECT_FIELDS_FROM(NewUserGuide2, NewUserBaseGuide, m_shadow, m_tip, m_circleBorder)
};

// Zoom the picture.
class NewUserGuide3 : public NewUserBaseGuide {
public:
  void OnFrame() override;

protected:
  void Begin() override;
  bool IsDone() const override;
  void End() override;

private:
  void OnZoomChanged(const ZoomChangedArgs& args);

  Ref<SceneObject> m_top, m_bottom;
  Ref<SceneObject> m_pinch, m_wheel;  // what the hand does
  Ref<LocalizationAgent> m_tipText;
  float m_scale = 1;       // with which the step began
  double m_beginTime = 0;  // game time at which the step began
  bool m_hasZoomed = false;

  REFLECT_FIELDS_FROM(NewUserGuide3, NewUserBaseGuide, m_top, m_bottom, m_pinch, m_wheel, m_tipText)
};

// Use a free hint: its button shines through the dark.
class NewUserGuide4 : public NewUserBaseGuide {
protected:
  void Begin() override;
  bool IsDone() const override { return !m_hintTool || m_isPressed; }
  void End() override;

private:
  void OnClickHint() { m_isPressed = true; }

  Ref<CircleGuideShadow> m_shadow;
  Ref<SceneObject> m_circleBorder;
  float m_radius = 76;  // of what shines
  Ref<HintTool> m_hintTool;
  bool m_isPressed = false;

  REFLECT_FIELDS_FROM(NewUserGuide4, NewUserBaseGuide, m_shadow, m_circleBorder, m_radius)
};

}  // namespace vessa
