#pragma once

#include "engine/widgets/Text.h"
#include "ui/windows/DialogWindow.h"

namespace vessa {

// What the mask shows during a task, and when it closes by itself. An interval of 0 means never.
struct LoadingMaskViewData {
  bool showLoading = false;
  bool showTxt = false;
  float closeBtnInterval = 10;  // seconds until a close button appears
  float closeViewInterval = 0;
  float bgAlpha = 0.6f;
  bool closewhenAppResume = false;
  std::string tipStr;                       // key of the text; if empty, "Please wait!"
  std::function<void()> onClose = nullptr;  // called if the player closes the mask
};

// Blocks input while the player has to wait for a task. Several tasks can run at the same time. The mask
// shows the text of the last one and stays until all have ended.
class Panel_LoadingMask : public DialogWindow {
public:
  static int ShowView(const LoadingMaskViewData& data);  // returns the number of the task for HideView()
  static void HideView(int wait);  // ends the task with this number; does nothing if it has already ended

  // These functions change what the mask shows for the last task.
  void SetLoadingActive(bool isActive) { Change(&LoadingMaskViewData::showLoading, isActive); }
  void SetNoticeActive(bool isActive, const std::string& text = "");
  void SetBgAlpha(float alpha) { Change(&LoadingMaskViewData::bgAlpha, alpha); }
  void SetCloseWhenAppResume(bool closes) { Change(&LoadingMaskViewData::closewhenAppResume, closes); }

  void OnInitProperty(UIWindowProperty& property) override { property.windowType = UIWindowType::Popup2; }
  void OnInit() override;
  void OnAfterShow(UIWindowContextData* showData) override;
  void OnAfterHide(UIWindowContextData* hideData) override;
  void OnClickButton(SceneObject& button) override;
  void OnAndroidBackDown() override;
  void OnUpdate() override;

private:
  // A task for which the mask is shown.
  struct Wait {
    int number;
    double begun;  // Clock::GameTime() at the start of the task
    LoadingMaskViewData data;
  };
  void OnPause(bool paused);
  template <class Value>
  void Change(Value LoadingMaskViewData::*setting, Value value)
  {
    if (m_waits.empty())
      return;
    m_waits.back().data.*setting = std::move(value);
    Refresh();
  }
  void Refresh();
  void ShowCloseButton();
  template <class Ends>
  void EndWaits(Ends ends);

  Ref<Image> m_panel;
  Ref<SceneObject> m_content, m_loading;
  Ref<Text> m_tip;
  Ref<SceneObject> m_btn_close, m_btn_close_content;
  std::vector<Wait> m_waits;

  REFLECT_FIELDS_FROM(Panel_LoadingMask, DialogWindow, m_panel, m_content, m_loading, m_tip, m_btn_close,
                      m_btn_close_content)
};

}  // namespace vessa
