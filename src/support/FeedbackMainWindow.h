#pragma once

#include <optional>

#include "engine/widgets/TextField.h"
#include "sdk/NoFocusSave.h"
#include "support/HelpPage.h"

namespace vessa {

struct NetworkStatusChangedArgs;

// The first page of the help centre: categories, a search in all questions, and a button to write to the
// support team.
class FeedbackMainWindow : public HelpPage {
public:
  static void ShowView();

  void OnInit() override;
  void OnBeforeShow(UIWindowContextData* showData) override;
  void OnBeforeHide(UIWindowContextData* hideData) override;
  void OnAfterHide(UIWindowContextData* hideData) override;
  void OnClickButton(SceneObject& button) override;

private:
  enum class State : std::int32_t { Init, Loading, NetError, ShowMain, Searching };

  void ChangeState(State state);
  void UpdateUIState();
  void OnRequested(bool success);
  void OnNetworkStatusChanged(const NetworkStatusChangedArgs& args);
  void OnFocused(bool focused);
  void OnInputChanged(const std::string& text);
  void RefreshUI();
  void ShowMainMenu();
  void ShowSearchMenu();

  Ref<ReuseScrollRect> m_scrollMenu;
  Ref<SceneObject> m_goNormal, m_goLoading, m_goNetError, m_goNoFound, m_goContactUs;
  Ref<SceneObject> m_btnRetry, m_btnCancelSearch, m_btnContactUs;
  Ref<SceneObject> m_goInput, m_goScroll;
  Ref<TextField> m_searchInput;

  State m_curState{};
  std::string m_curInput;
  std::optional<NoFocusSave> m_noFocusSave;

  REFLECT_FIELDS_FROM(FeedbackMainWindow, HelpPage, m_scrollMenu, m_goNormal, m_goLoading, m_goNetError,
                      m_goNoFound, m_goContactUs, m_btnRetry, m_btnCancelSearch, m_btnContactUs, m_goInput,
                      m_goScroll, m_searchInput)
};

}  // namespace vessa
