#pragma once

#include <functional>
#include <vector>

#include "activities/common/TokenCounter.h"
#include "activities/common/TokenTaskRow.h"
#include "ui/windows/BaseWindow.h"

namespace vessa {

// All ways to earn what an event needs, on a sheet at the lower edge. It goes as soon as something was
// earned.
class Panel_GetTokens : public BaseWindow, public IWindowAnimation {
public:
  struct OpenData {
    std::string icon;   // a sprite: what one earns
    std::string title;  // a text's key
    std::vector<TokenTask> tasks;
    DateTime end;                             // until then they can be done
    Ref<TokenCounter> counter;                // how much of it the player has; what was gained flies into it
    std::function<int()> getCount;            // the same where no counter shows it
    std::function<void(int gained)> onClose;  // for whatever reason it closes
  };
  static void ShowView(Ref<const Tracked> owner, OpenData data);  // onClose ends with the owner

  void OnInitProperty(UIWindowProperty& property) override;
  void OnBeforeShow(UIWindowContextData* showData) override;
  void OnAfterHide(UIWindowContextData* hideData) override;
  void OnClickButton(SceneObject& button) override;
  void OnClickBgMask() override { Hide(); }
  void OnAndroidBackDown() override { Hide(); }
  void EnterAnimation(UIWindowContextData* showData, std::function<void()> onComplete) override;
  void ExitAnimation(UIWindowContextData* hideData, std::function<void()> onComplete) override;

private:
  int CountOwned() const;
  void Refresh();
  void OnDone();

  Ref<SceneObject> m_content, m_list, m_closeBtn;
  Ref<Image> m_icon;
  Ref<LocalizationAgent> m_title, m_note;
  std::vector<Ref<TokenTaskRow>> m_rows;
  OpenData m_data;
  int m_oldCount = 0;

  REFLECT_FIELDS_FROM(Panel_GetTokens, BaseWindow, m_content, m_list, m_closeBtn, m_icon, m_title, m_note)
};

}  // namespace vessa
