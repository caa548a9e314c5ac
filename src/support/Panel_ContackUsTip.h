#pragma once

#include <optional>

#include "app/settings/SettingsPage.h"
#include "engine/widgets/TextField.h"
#include "sdk/NoFocusSave.h"
#include "support/FileSelectComp.h"

namespace vessa {

// A form to write to the support team. While the message is being sent, its fields are locked, but the player
// can close the form. After a failure, everything that he has entered is still there.
class Panel_ContackUsTip : public SettingsPage {
public:
  static void ShowView();

  void OnInit() override;
  void OnBeforeShow(UIWindowContextData* showData) override;
  void OnBeforeHide(UIWindowContextData* hideData) override;
  void OnAfterHide(UIWindowContextData* hideData) override;
  void OnClickButton(SceneObject& button) override;

private:
  void OnEmailChanged(const std::string& text);
  void OnSendBtnClick();
  void OnSent(std::int64_t id, bool success);
  void SetLoadingStatus(bool isLoading);

  Ref<FileSelectComp> m_fileSelectComp;
  Ref<TextField> m_inputField_feedback, m_inputField_email;
  Ref<SceneObject> m_emailErrorTip;
  Ref<ScaleButton> m_sendBtn;
  Ref<SceneObject> m_sendBtnLoadingObj, m_sendBtnTxtObj;
  std::int64_t m_uploadId = 0;  // ID of the message that is being sent; 0: none
  std::optional<NoFocusSave> m_noFocusSave;

  REFLECT_FIELDS_FROM(Panel_ContackUsTip, SettingsPage, m_fileSelectComp, m_inputField_feedback,
                      m_inputField_email, m_emailErrorTip, m_sendBtn, m_sendBtnLoadingObj, m_sendBtnTxtObj)
};

}  // namespace vessa
