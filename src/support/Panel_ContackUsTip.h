#pragma once

#include <optional>

#include "app/settings/SettingsPage.h"
#include "engine/widgets/TextField.h"
#include "sdk/NoFocusSave.h"
#include "support/FileSelectComp.h"

namespace vessa {

// A form to write to the support team. Its fields are locked while the message is being sent, but the player
// can close the form. If it is still open after a failure, it keeps everything that he has entered.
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
  // ID of the last message that was sent since the form was opened; 0: none
  std::int64_t m_uploadId = 0;
  std::optional<NoFocusSave> m_noFocusSave;

  REFLECT_FIELDS_FROM(Panel_ContackUsTip, SettingsPage, m_fileSelectComp, m_inputField_feedback,
                      m_inputField_email, m_emailErrorTip, m_sendBtn, m_sendBtnLoadingObj, m_sendBtnTxtObj)
};

}  // namespace vessa
