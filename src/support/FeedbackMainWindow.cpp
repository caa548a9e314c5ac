#include "support/FeedbackMainWindow.h"

#include "analytics/DialogEvents.h"
#include "engine/base/Utf8.h"
#include "framework/events/Data.h"
#include "framework/events/Network.h"
#include "framework/tools/ParseHelper.h"
#include "support/Panel_ContackUsTip.h"
#include "ui/windows/UIManager.h"

namespace vessa {

void FeedbackMainWindow::ShowView()
{
  UIManager::Instance()->ShowWindow<FeedbackMainWindow>();
}

void FeedbackMainWindow::OnInit()
{
  m_scrollMenu->Init();
  Subscribe(m_searchInput->onFocused, &FeedbackMainWindow::OnFocused);
  Subscribe(m_searchInput->onChanged, &FeedbackMainWindow::OnInputChanged);
}

void FeedbackMainWindow::OnBeforeShow(UIWindowContextData*)
{
  SubscribeWhileShown(GameResponse::Data::NetLoad_FinishLoadFAQConfig_, &FeedbackMainWindow::UpdateUIState);
  SubscribeWhileShown(GameResponse::Network::onNetworkStatusChanged,
                      &FeedbackMainWindow::OnNetworkStatusChanged);
  m_noFocusSave.emplace();
  m_curState = State::Init;
  UpdateUIState();
}

void FeedbackMainWindow::OnBeforeHide(UIWindowContextData* hideData)
{
  HelpPage::OnBeforeHide(hideData);
  m_noFocusSave.reset();
}

void FeedbackMainWindow::OnAfterHide(UIWindowContextData*)
{
  m_searchInput->SetText("");
  m_curState = State::Init;
  m_scrollMenu->ClearAll();
}

void FeedbackMainWindow::ChangeState(State state)
{
  m_curState = state;
  RefreshUI();
}

void FeedbackMainWindow::UpdateUIState()
{
  FAQMgr& faq = *FAQMgr::Instance();
  const bool showsEntries = m_curState == State::ShowMain || m_curState == State::Searching;
  if (faq.IsGetNetData())
    return ChangeState(showsEntries ? m_curState : State::ShowMain);
  if (m_curState == State::Loading)
    return;
  faq.RequestData(this, [this](bool success) { OnRequested(success); });
  ChangeState(faq.HaveData() ? State::ShowMain : State::Loading);
}

void FeedbackMainWindow::OnRequested(bool success)
{
  if (!success && m_curState == State::Loading)
    ChangeState(State::NetError);
}

void FeedbackMainWindow::OnNetworkStatusChanged(const NetworkStatusChangedArgs& args)
{
  if (args.status != NetworkStatus::None && m_curState == State::NetError)
    UpdateUIState();
}

void FeedbackMainWindow::RefreshUI()
{
  const bool isMain = m_curState == State::ShowMain, isSearching = m_curState == State::Searching;
  m_goNoFound->SetActive(false);
  m_goNormal->SetActive(isMain || isSearching);
  m_goLoading->SetActive(m_curState == State::Loading);
  m_goNetError->SetActive(m_curState == State::NetError);
  m_goContactUs->SetActive(isMain);
  m_btnCancelSearch->SetActive(isSearching);
  if (!isMain && !isSearching)
    return;
  constexpr float margin = 45, cancelWidth = 180, top = 160, contactHeight = 385;
  const float right = isSearching ? cancelWidth : 0, bottom = isMain ? contactHeight : 0;
  m_goInput->SetWidth(-2 * margin - right);
  m_goInput->SetPosition({-right / 2, m_goInput->GetPosition().y});
  m_goScroll->SetHeight(-top - bottom);
  m_goScroll->SetPosition({m_goScroll->GetPosition().x, (bottom - top) / 2});
  if (isMain)
    ShowMainMenu();
  else
    ShowSearchMenu();
}

void FeedbackMainWindow::ShowMainMenu()
{
  std::vector<FeedbackScrollItem::ShowData> lines;
  for (const FAQEntry& category : FAQMgr::Instance()->GetEntries(FAQShowLevel::First))
    lines.push_back(FeedbackScrollItem::ForCategory(category));
  FeedbackScrollItem::Fill(*m_scrollMenu, lines);
}

void FeedbackMainWindow::ShowSearchMenu()
{
  std::vector<FeedbackScrollItem::ShowData> lines;
  if (!ParseHelper::Trim(m_curInput).empty()) {
    const std::string wanted = utf8::ToLower(m_curInput);
    for (const FAQEntry& question : FAQMgr::Instance()->GetEntries(FAQShowLevel::Second)) {
      if (question->smallText.find(wanted) != std::string::npos)
        lines.push_back(FeedbackScrollItem::ForQuestion(question));
    }
  }
  m_goNoFound->SetActive(lines.empty() && !m_curInput.empty());
  FeedbackScrollItem::Fill(*m_scrollMenu, lines);
}

void FeedbackMainWindow::OnFocused(bool focused)
{
  if (focused && m_curState != State::Searching)
    ChangeState(State::Searching);
}

void FeedbackMainWindow::OnInputChanged(const std::string& text)
{
  m_curInput = text;
  if (IsShown())
    ChangeState(State::Searching);
}

void FeedbackMainWindow::OnClickButton(SceneObject& button)
{
  if (&button == m_btnRetry.Get()) {
    UpdateUIState();
  } else if (&button == m_btnCancelSearch.Get()) {
    m_searchInput->EndEditing();
    m_searchInput->SetText("");
    ChangeState(State::ShowMain);
  } else if (&button == m_btnContactUs.Get()) {
    Panel_ContackUsTip::ShowView();
    StatisticsHelper::Send_Act_FAQ(StatisticsHelper::Action_FAQ::contact_us);
  } else {
    HelpPage::OnClickButton(button);
  }
}

}  // namespace vessa
