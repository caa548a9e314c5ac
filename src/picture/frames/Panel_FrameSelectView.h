#pragma once

#include "framework/events/Finish.h"
#include "picture/frames/DetailFrameComp.h"
#include "sdk/CallbackSlot.h"
#include "ui/buttons/ScaleButton.h"
#include "ui/windows/BaseWindow.h"

namespace vessa {

REFLECT_ENUM(FrameType, none, normal, yellow, blue)

// A small preview of a frame that the player can choose.
class FrameSelectItem : public Component {
public:
  void OnCreated() override;
  void ShowChosen(FrameType type) { m_chosen->SetActive(type == m_curType); }

  CallbackSlot<FrameType> handle;

private:
  void OnClick() { handle.Call(m_curType); }

  FrameType m_curType = FrameType::normal;
  Ref<ScaleButton> m_totalBtn;
  Ref<SceneObject> m_chosen;

  REFLECT_FIELDS(FrameSelectItem, m_curType, m_totalBtn, m_chosen)
};

// Lets the player choose a frame. Each choice raises UIBridge::onFrameSelected at once, and closing the
// window raises it once more.
class Panel_FrameSelectView : public BaseWindow, public IWindowAnimation {
public:
  static void ShowView();

  void OnInitProperty(UIWindowProperty& property) override;
  void OnInitEnd() override;
  void OnBeforeShow(UIWindowContextData* showData) override;
  void OnBeforeHide(UIWindowContextData* hideData) override;
  void OnClickButton(SceneObject& button) override;
  void OnClickBgMask() override { OnAndroidBackDown(); }
  void OnAndroidBackDown() override;
  void EnterAnimation(UIWindowContextData* showData, std::function<void()> onComplete) override;
  void ExitAnimation(UIWindowContextData* hideData, std::function<void()> onComplete) override;

private:
  void Choose(FrameType type);

  Ref<SceneObject> m_content;
  Ref<ScaleButton> m_closeBtn;
  FrameType m_frameType = FrameType::none;

  REFLECT_FIELDS_FROM(Panel_FrameSelectView, BaseWindow, m_content, m_closeBtn)
};

}  // namespace vessa
