#pragma once

#include "engine/widgets/ColumnLayout.h"
#include "ui/texts/LocalizationAgent.h"
#include "ui/windows/BaseWindow.h"

namespace vessa {

struct CommonDownPopViewData {
  std::string title;  // text key, like all texts of this struct; an empty title or description is hidden
  std::string des;
  std::string okBtnStr = "OK";
  std::string noBtnStr = "No";
  std::function<void(bool)> action;  // called once: true for OK, false if the sheet closes in any other way
};

// Sheet that slides up from the lower edge and asks before something that can't be undone. Its highlighted
// button is "No".
class Panel_CommonDownPopView : public BaseWindow, public IWindowAnimation {
public:
  // Shows the sheet. The action isn't called if the owner is null or destroyed.
  static void ShowView(Ref<const Tracked> owner, CommonDownPopViewData data);
  void HideView() { Hide(); }

  void OnInitProperty(UIWindowProperty& property) override;
  void OnInitEnd() override;
  void OnBeforeShow(UIWindowContextData* showData) override;
  void OnAfterHide(UIWindowContextData*) override { m_viewData = {}; }
  void OnClickButton(SceneObject& button) override;
  void OnClickBgMask() override { Answer(false); }
  void OnAndroidBackDown() override { Answer(false); }
  void EnterAnimation(UIWindowContextData* showData, std::function<void()> onComplete) override;
  void ExitAnimation(UIWindowContextData* hideData, std::function<void()> onComplete) override;

private:
  void Answer(bool isOk);

  Ref<SceneObject> m_content;
  Ref<ColumnLayout> m_verticalGroup;
  Ref<LocalizationAgent> m_title, m_des;
  Ref<SceneObject> m_okBtn, m_noBtn;
  Ref<LocalizationAgent> m_okBtnTxt, m_noBtnTxt;
  Maybe<SceneObject> m_closeBtn;
  CommonDownPopViewData m_viewData;

  REFLECT_FIELDS_FROM(Panel_CommonDownPopView, BaseWindow, m_content, m_verticalGroup, m_title, m_des,
                      m_okBtn, m_noBtn, m_okBtnTxt, m_noBtnTxt, m_closeBtn)
};

}  // namespace vessa
