#pragma once

#include "engine/widgets/Text.h"
#include "ui/windows/DialogWindow.h"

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

// Keeps touches away while something is done that the player waits for. There can be several such things at a
// time: the mask tells of the last one, and stays until all are done.
class Panel_LoadingMask : public DialogWindow {
public:
  static int ShowView(const LoadingMaskViewData& data);  // the wait's number
  static void HideView(int wait);                        // it may have ended long ago

  // They change what it tells now.
  void SetLoadingActive(bool isActive) { Change(&LoadingMaskViewData::showLoading, isActive); }
  void SetNoticeActive(bool isActive, const std::string& text = "");
  void SetBgAlpha(float alpha) { Change(&LoadingMaskViewData::bgAlpha, alpha); }
  void SetCloseWhenAppResume(bool closes) { Change(&LoadingMaskViewData::closewhenAppResume, closes); }

  void OnInitProperty(UIWindowProperty& property) override { property.windowType = UIWindowType::Popup2; }
  void OnInit() override;
  void OnAfterShow(UIWindowContextData* showData) override;
  void OnAfterHide(UIWindowContextData* hideData) override;
  void OnClickButton(SceneObject& button) override;
  void OnUpdate() override;

private:
  struct Wait {
    int number;
    double begun;  // in game time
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
