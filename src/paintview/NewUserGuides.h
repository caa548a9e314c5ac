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

// Base class for the steps of the tutorial. A step ends when IsDone() returns true or the tutorial is closed.
// End() is called in both cases and must undo all changes to the painting screen.
class NewUserBaseGuide : public BaseUIComponent {
public:
  int index = 0;
  bool usesMouse = false;                  // whether the player last used a mouse, not a finger
  std::function<void(int)> onGuideFinish;  // called with the step's index when IsDone() is true

  void OnEnter(std::function<void()> onFinish);
  void OnExit(std::function<void()> onFinish);
  void OnFrame() override;
  void OnDisabled() override { Leave(); }
  void OnDestroyed() override { Leave(); }

protected:
  virtual void Begin() = 0;
  virtual bool IsDone() const = 0;  // called in each frame after Begin(), until it returns true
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

// Step 1: choose a colour. Everything except the palette is dark.
class NewUserGuide1 : public NewUserBaseGuide {
protected:
  void Begin() override;
  bool IsDone() const override;

private:
  Ref<SceneObject> m_top, m_bottom;  // dark bars above and below the palette

  REFLECT_FIELDS_FROM(NewUserGuide1, NewUserBaseGuide, m_top, m_bottom)
};

// Step 2: paint the room in the spotlight.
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
  int m_roomID = -1;  // room in the spotlight; -1: none yet
  bool m_isSkipped = false;

  REFLECT_FIELDS_FROM(NewUserGuide2, NewUserBaseGuide, m_shadow, m_tip, m_circleBorder)
};

// Step 3: zoom out to see the whole picture.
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
  Ref<SceneObject> m_pinch, m_wheel;  // animated hands for a pinch and a mouse wheel
  Ref<LocalizationAgent> m_tipText;
  float m_scale = 1;       // zoom at which the step began
  double m_beginTime = 0;  // game time at which the step began
  bool m_hasZoomed = false;

  REFLECT_FIELDS_FROM(NewUserGuide3, NewUserBaseGuide, m_top, m_bottom, m_pinch, m_wheel, m_tipText)
};

// Step 4: use a free hint. Everything except the hint button is dark.
class NewUserGuide4 : public NewUserBaseGuide {
protected:
  void Begin() override;
  bool IsDone() const override { return !m_hintTool || m_isPressed; }
  void End() override;

private:
  void OnClickHint() { m_isPressed = true; }

  Ref<CircleGuideShadow> m_shadow;
  Ref<SceneObject> m_circleBorder;
  float m_radius = 76;  // radius of the bright circle, in canvas units
  Ref<HintTool> m_hintTool;
  bool m_isPressed = false;

  REFLECT_FIELDS_FROM(NewUserGuide4, NewUserBaseGuide, m_shadow, m_circleBorder, m_radius)
};

}  // namespace vessa
