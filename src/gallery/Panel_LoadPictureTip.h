#pragma once

#include "app/SmartPictureComp.h"
#include "ui/texts/LocalizationAgent.h"
#include "ui/windows/DialogWindow.h"

namespace vessa {

struct NetworkStatusChangedArgs;

struct LoadPictureViewData {
  std::string picName;
};

// Dialog for a link to a picture that the game hasn't loaded any data of yet. It loads the data, then shows
// the picture with a button to paint it, or a notice if the picture no longer exists or can't be loaded.
class Panel_LoadPictureTip : public DialogWindow {
public:
  static Panel_LoadPictureTip* ShowView(const LoadPictureViewData& data);

  void OnInitProperty(UIWindowProperty& property) override;
  void OnInit() override;
  void OnBeforeShow(UIWindowContextData* showData) override;
  void OnAfterHide(UIWindowContextData* hideData) override;
  void OnClickButton(SceneObject& button) override;
  void OnAndroidBackDown() override;

private:
  enum class State : std::int32_t { Asking, Known, Gone, Offline };

  void Ask();
  void TakeAnswer(bool hasAnswer);
  void SetState(State state);
  void OnClickOk();
  void OnNetworkStatusChanged(const NetworkStatusChangedArgs& args);

  Ref<SmartPictureComp> m_picture;
  Ref<SceneObject> m_gone, m_offline;
  Ref<LocalizationAgent> m_title, m_text, m_okText;
  Ref<SceneObject> m_btn_ok, m_normalBtnUI, m_grayBtnUI, m_btn_close;
  LoadPictureViewData m_viewData;
  int m_question = 0;  // number of the latest request; answers to older ones are ignored
  State m_state = State::Asking;

  REFLECT_FIELDS_FROM(Panel_LoadPictureTip, DialogWindow, m_picture, m_gone, m_offline, m_title, m_text,
                      m_okText, m_btn_ok, m_normalBtnUI, m_grayBtnUI, m_btn_close)
};

}  // namespace vessa
