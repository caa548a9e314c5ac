#pragma once

#include <functional>
#include <string>

#include "engine/base/DateTime.h"
#include "ui/windows/BaseWindow.h"

namespace vessa {

// The paper on which an event tells something: its rules, or that it begins soon. The parts of its text come
// one after the other; a touch shows all.
class Panel_ActivityInfo : public BaseWindow, public IWindowAnimation {
public:
  enum class LeftBy : std::int32_t { Button, Cross, Mask, BackKey, Itself };
  struct OpenData {
    std::string content;  // a template
    DateTime startTime;   // what its countDownComp counts to, if it has one
    DateTime endTime;     // the same for something that is about to end
    std::string button;   // a text's key; empty: the usual one
    std::function<void(LeftBy)> onClose;
  };
  static void ShowView(Ref<const Tracked> owner, OpenData data);  // onClose ends with the owner

  void OnInitProperty(UIWindowProperty& property) override;
  void OnBeforeShow(UIWindowContextData* showData) override;
  void OnAfterHide(UIWindowContextData* hideData) override;
  void OnClickButton(SceneObject& button) override;
  void OnClickBgMask() override { Leave(LeftBy::Mask); }
  void OnAndroidBackDown() override { Leave(LeftBy::BackKey); }
  void EnterAnimation(UIWindowContextData* showData, std::function<void()> onComplete) override;
  void ExitAnimation(UIWindowContextData* hideData, std::function<void()> onComplete) override;

private:
  void ShowParts(const SceneObject& parent);
  void Leave(LeftBy how);
  void LeaveByItself() { Leave(LeftBy::Itself); }

  Ref<SceneObject> m_trContent, m_contentRoot, m_btnClick, m_btnClose, m_closeBtn;
  OpenData m_data;
  LeftBy m_leftBy = LeftBy::Itself;
  Sequence m_showing;

  REFLECT_FIELDS_FROM(Panel_ActivityInfo, BaseWindow, m_trContent, m_contentRoot, m_btnClick, m_btnClose,
                      m_closeBtn)
};

}  // namespace vessa
