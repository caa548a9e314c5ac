#pragma once

#include <vector>

#include "engine/widgets/Text.h"
#include "ui/buttons/ScaleButton.h"

// Components that extend a button, or let other objects react to touches
namespace vessa {

// Gives the graphics of a button's child objects the same tint as the button's own graphic, for example while
// the button is pressed.
class UIButtonClickStateSync : public Component {
public:
  void OnFirstFrame() override;
  void OnLateFrame() override { Show(); }
  void OnDisabled() override { Show(); }

private:
  void Show();

  std::vector<Ref<Graphic>> m_ExcludeGraphics;
  std::vector<Ref<Graphic>> m_allGraphics;

  REFLECT_FIELDS(UIButtonClickStateSync, m_ExcludeGraphics)
};

// Label of a UIButtonTargetEnableCtrl, with its colours for on and off.
struct TitleInfo {
  Maybe<Text> titleLabel;
  StyleColor enableTextColor, disableTextColor;
};
REFLECT(TitleInfo, titleLabel, enableTextColor, disableTextColor)

// Shows one of two pictures, for on and off. The state is set by other code or, with m_CheckClick, changes
// with each click.
class UIButtonTargetEnableCtrl : public Component {
public:
  // Shows the present state. With "toggle", changes the state first and raises onStateChanged.
  void CheckState(bool toggle);
  void SetTargetEnable(bool enable);
  bool IsTargetEnable() const { return m_IsEnable; }
  void SetCheckClick(bool checkClick);

  Event<bool> onStateChanged;

  void OnCreated() override;

private:
  void OnClick();

  Ref<Graphic> m_enableTarget, m_disableTarget;
  TitleInfo m_titleInfo;
  bool m_CheckClick = false;  // whether clicks change the state
  bool m_IsEnable = false;

  REFLECT_FIELDS(UIButtonTargetEnableCtrl, m_enableTarget, m_disableTarget, m_titleInfo, m_CheckClick,
                 m_IsEnable)
};

// Base class of objects that get smaller while they are pressed, and return to their size when they are
// released or disabled.
class BasePressScale : public Component, public TakesPointerDown, public TakesPointerUp {
public:
  void OnCreated() override;
  void OnDisabled() override;
  void OnPointerUp(PointerEvent&) override { Release(); }

protected:
  // Returns how long a scale change takes, in seconds. "way" is the difference between the two scales.
  virtual float GetSeconds(float way) const = 0;
  void Press(float share);
  void Release() { ScaleBy(1); }

private:
  void ScaleBy(float share);
  SceneObject& GetTarget() const { return m_scaleTar ? *m_scaleTar : GetObject(); }

  Maybe<SceneObject> m_scaleTar;  // object to scale; empty: the component's own object
  Vec3 m_ownScale;
  float m_share = 1;
  Sequence m_tweener;

  REFLECT_FIELDS(BasePressScale, m_scaleTar)
};

// Makes an object smaller while it is pressed. Each change takes a fixed time.
class ToutchAnimationPlayer : public BasePressScale {
public:
  void OnPointerDown(PointerEvent&) override { Press(m_scaleParameter); }

protected:
  float GetSeconds(float) const override { return m_durationTime; }

private:
  float m_scaleParameter = 0.9f;
  float m_durationTime = 0.3f;

  REFLECT_FIELDS_FROM(ToutchAnimationPlayer, BasePressScale, m_scaleParameter, m_durationTime)
};

// Makes a button smaller while it is pressed. The scale changes at once, or at a fixed speed if m_smooth is
// set.
class ButtonClickScale : public BasePressScale {
public:
  bool m_isShouldResponse = true;  // whether the object reacts to presses

  void OnPointerDown(PointerEvent&) override;

protected:
  float GetSeconds(float way) const override { return m_smooth > 0 ? way / m_smooth : 0; }

private:
  float m_clickDownScale = 0.95f;
  float m_smooth = -1;  // speed, as change of the scale per second; 0 or less: at once

  REFLECT_FIELDS_FROM(ButtonClickScale, BasePressScale, m_isShouldResponse, m_clickDownScale, m_smooth)
};

// Plays a click sound for a button of any class.
class AddBtnSoundTool : public Component {
public:
  void OnCreated() override;

private:
  void PlaySound();

  Maybe<Button> m_btn;  // button that gets the sound; default: the Button of this object
  std::string m_audioStr = "btn_0813";

  REFLECT_FIELDS(AddBtnSoundTool, m_btn, m_audioStr)
};

// For buttons that spend, delete or confirm something: the button ignores touches for a moment after it has
// appeared, so that the second tap of a double tap can't trigger it by mistake.
class ReadFirst : public Component {
public:
  void OnEnabled() override;

  REFLECT_FIELDS(ReadFirst)
};

// Invisible touch area of a button. For a second after one of these areas is released, touches pass through
// all of them, so that nothing is pressed twice.
class IntervalEmptyImage : public Graphic, public TouchFilter, public TakesPointerUp {
public:
  bool TakesTouch(Vec2 screenPoint) override;
  void OnPointerUp(PointerEvent& event) override;

  REFLECT_FIELDS_FROM(IntervalEmptyImage, Graphic)
};

}  // namespace vessa
