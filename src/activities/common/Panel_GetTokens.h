#pragma once

#include <functional>
#include <vector>

#include "activities/common/TokenCounter.h"
#include "activities/common/TokenTaskRow.h"
#include "ui/windows/BaseWindow.h"

namespace vessa {

// Bottom sheet that lists all ways to earn the tokens of an event. It closes as soon as the player has earned
// tokens.
class Panel_GetTokens : public BaseWindow, public IWindowAnimation {
public:
  struct OpenData {
    std::string icon;   // sprite of the token
    std::string title;  // text key of the sheet's title
    std::vector<TokenTask> tasks;
    DateTime end;  // end of the event
    // Counter that shows how many tokens the player has. Earned tokens fly into it after the sheet has
    // closed.
    Ref<TokenCounter> counter;
    std::function<int()> getCount;  // Returns how many tokens the player has. Needed only without a counter.
    std::function<void(int gained)> onClose;  // called whenever the sheet closes, also if nothing was earned
  };
  // onClose isn't called if the owner is null or destroyed.
  static void ShowView(Ref<const Tracked> owner, OpenData data);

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
