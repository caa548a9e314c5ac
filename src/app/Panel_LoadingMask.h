#pragma once

#include "engine/Text.h"
#include "ui/DialogWindow.h"

namespace vessa {

// What a mask shows, and when it goes by itself. An interval of 0: never.
struct LoadingMaskViewData {
  bool showLoading = false;
  bool showTxt = false;
  float closeBtnInterval = 10;  // in seconds, as is the next
  float closeViewInterval = 0;
  float bgAlpha = 0.6f;
  bool closewhenAppResume = false;
  std::string tipStr;                       // the key of a text; empty: the player is asked to wait
  std::function<void()> onClose = nullptr;  // by the player, who waits no longer
};

// Keeps touches away while something is done that the player waits for.
class Panel_LoadingMask : public DialogWindow {
public:
  static void ShowView(const LoadingMaskViewData& data);
  static void HideView();

  void SetLoadingActive(bool isActive);
  void SetNoticeActive(bool isActive, const std::string& text = "");
  void SetBgAlpha(float alpha);
  void SetCloseWhenAppResume(bool closes) { m_closewhenAppResume = closes; }

  void OnInitProperty(UIWindowProperty& property) override { property.windowType = UIWindowType::Popup2; }
  void OnInit() override;
  void OnBeforeShow(UIWindowContextData* showData) override;
  void OnAfterShow(UIWindowContextData* showData) override;
  void OnAfterHide(UIWindowContextData* hideData) override;
  void OnClickButton(SceneObject& button) override;

private:
  void OnPause(bool paused);
  void ShowContent();

  Ref<Image> m_panel;
  Ref<SceneObject> m_content, m_loading;
  Ref<Text> m_tip;
  Ref<SceneObject> m_btn_close, m_btn_close_content;
  Sequence m_closeBtn, m_closeView;
  std::function<void()> m_onClose;
  bool m_closewhenAppResume = false;
  bool m_isDone = false;  // there is nothing to wait for any more

  REFLECT_FIELDS_FROM(Panel_LoadingMask, DialogWindow, m_panel, m_content, m_loading, m_tip, m_btn_close,
                      m_btn_close_content)
};

}  // namespace vessa
