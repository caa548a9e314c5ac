#pragma once

#include <functional>
#include <string>

#include "engine/base/DateTime.h"
#include "ui/windows/BaseWindow.h"

namespace vessa {

// Popup with the rules of an event, or with a notice about the start or end of an event or of the garden. The
// lines of its text fade in one after the other; a touch shows all of them at once.
class Panel_ActivityInfo : public BaseWindow, public IWindowAnimation {
public:
  enum class LeftBy : std::int32_t { Button, Cross, Mask, BackKey, Itself };
  struct OpenData {
    std::string content;  // name of the template with the text, without "ui/"
    DateTime startTime;   // target of the template's countdown, shown as time until the start
    // target of the template's countdown, shown as time until the end; replaces startTime if set
    DateTime endTime;
    std::string button;  // text key of the button's label; empty: "OK"
    std::function<void(LeftBy)> onClose;
  };
  // onClose isn't called if the owner is null or destroyed.
  static void ShowView(Ref<const Tracked> owner, OpenData data);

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
