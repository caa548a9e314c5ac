#pragma once

#include <vector>

#include "engine/widgets/Text.h"
#include "ui/buttons/ScaleButton.h"

// What stands beside a button, or makes something else answer a finger.
namespace vessa {

// Lets everything below a button take the tint that its own graphic has while it is pressed.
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

struct TitleInfo {
  Maybe<Text> titleLabel;
  StyleColor enableTextColor, disableTextColor;
};
REFLECT(TitleInfo, titleLabel, enableTextColor, disableTextColor)

// Two pictures, of which one shows: switched on or off, by its owner or by a touch.
class UIButtonTargetEnableCtrl : public Component {
public:
  void CheckState(bool toggle);  // only the other state is announced
  void SetTargetEnable(bool enable);
  bool IsTargetEnable() const { return m_IsEnable; }
  void SetCheckClick(bool checkClick);

  Event<bool> onStateChanged;

  void OnCreated() override;

private:
  void OnClick(SceneObject*, PointerEvent*);

  Ref<Graphic> m_enableTarget, m_disableTarget;
  TitleInfo m_titleInfo;
  bool m_CheckClick = false;  // touches switch it
  bool m_IsEnable = false;

  REFLECT_FIELDS(UIButtonTargetEnableCtrl, m_enableTarget, m_disableTarget, m_titleInfo, m_CheckClick,
                 m_IsEnable)
};

// Something that is smaller under the finger, and as large as before when the finger goes, or it is switched
// off.
class BasePressScale : public Component, public TakesPointerDown, public TakesPointerUp {
public:
  void OnCreated() override;
  void OnDisabled() override;
  void OnPointerUp(PointerEvent&) override { Release(); }

protected:
  virtual float GetSeconds(float way) const = 0;  // for a change of the scale by this share
  void Press(float share);
  void Release() { ScaleBy(1); }

private:
  void ScaleBy(float share);
  SceneObject& GetTarget() const { return m_scaleTar ? *m_scaleTar : GetObject(); }

  Maybe<SceneObject> m_scaleTar;  // itself if none is named
  Vec3 m_ownScale;
  float m_share = 1;
  Sequence m_tweener;

  REFLECT_FIELDS(BasePressScale, m_scaleTar)
};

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

class ButtonClickScale : public BasePressScale {
public:
  bool m_isShouldResponse = true;  // false: it ignores presses

  void OnPointerDown(PointerEvent&) override;

protected:
  float GetSeconds(float way) const override { return m_smooth > 0 ? way / m_smooth : 0; }

private:
  float m_clickDownScale = 0.95f;
  float m_smooth = -1;  // by how much the scale changes in a second; 0 or less: at once

  REFLECT_FIELDS_FROM(ButtonClickScale, BasePressScale, m_isShouldResponse, m_clickDownScale, m_smooth)
};

// Gives any button the sound of a click.
class AddBtnSoundTool : public Component {
public:
  void OnCreated() override;

private:
  void PlaySound();

  Maybe<Button> m_btn;  // the one beside it if none is named
  std::string m_audioStr = "btn_0813";

  REFLECT_FIELDS(AddBtnSoundTool, m_btn, m_audioStr)
};

// The button beside it pays or deletes: it takes no touch until the player can have read what it does, so the
// second half of a double touch never means it.
class ReadFirst : public Component {
public:
  void OnEnabled() override;

  REFLECT_FIELDS(ReadFirst)
};

// The area of a button beside it that shows nothing. For a second after each release, touches go through all
// such areas, so that nothing is pressed twice.
class IntervalEmptyImage : public Graphic, public TouchFilter, public TakesPointerUp {
public:
  bool TakesTouch(Vec2 screenPoint) override;
  void OnPointerUp(PointerEvent& event) override;

  REFLECT_FIELDS_FROM(IntervalEmptyImage, Graphic)
};

}  // namespace vessa
