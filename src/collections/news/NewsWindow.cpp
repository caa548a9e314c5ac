#include "collections/news/NewsWindow.h"

#include <algorithm>

#include "analytics/ToolEvents.h"
#include "app/GameMainWindow.h"
#include "collections/features/CheckToShowNewStoryCtrl.h"
#include "collections/news/FeatureAndEventRedPointCheckCtrl.h"
#include "data/ServerConfigHelper.h"
#include "framework/events/Common.h"
#include "framework/events/Screens.h"
#include "framework/tools/ParseHelper.h"
#include "gallery/lists/ServerListPage.h"
#include "ui/screen/GameSoundHelp.h"
#include "ui/screen/UIConst.h"
#include "ui/texts/Localization.h"

namespace vessa {

// A page of the window. "word" is the page's name in the server's setting, see ReadTags(). "report" is sent
// when the player opens the page.
struct PageKind {
  const char *templateName, *word, *textKey;
  RedPointType redPoint;
  StatisticsHelper::Action_Act_Events report;
};
static const PageKind& GetPage(NewsTag tag)
{
  using Report = StatisticsHelper::Action_Act_Events;
  static constexpr PageKind pages[] = {
      {"FeatureListPanel_TestB", "Collection", "Feature", RedPointType::feature, Report::Collection},
      {"EventListPanel", "News", "News", RedPointType::event_, Report::news},
      {"SelectSetListInNew", "Selected", "Selected", RedPointType::selectSet, Report::selected}};
  return pages[int(tag)];
}

void FeatureAndEventTagComp::SetType(NewsTag type)
{
  m_type = type;
  SetLocalizationText(m_selectedText, GetPage(type).textKey);
  SetLocalizationText(m_text, GetPage(type).textKey);
}

void FeatureAndEventTagComp::SetSelect(bool isSelected, bool animate)
{
  m_fade.Select({*m_selected, *m_selectedText, *m_text}, isSelected, animate, 0.1f);
}

void FeatureAndEventTagComp::OnClickButton()
{
  GameSoundHelp::PlaySound2D("tab_0813");
  onClick.Raise(m_type);
}

// Reads the pages from a server setting such as "News,Collection". Unknown words are ignored. Without any
// valid word, all pages are shown. The page of sets also needs a switch of its own.
std::vector<NewsTag> NewsWindow::ReadTags()
{
  const bool hasSets = ServerConfigHelper::GetSelectedTestStatus();
  const std::string words = ServerConfigHelper::GetEventViewABTest().value_or("");
  std::vector<NewsTag> tags;
  for (const std::string_view word : ParseHelper::Split(words, ',')) {
    for (const NewsTag tag : {NewsTag::feature, NewsTag::events, NewsTag::selectSet}) {
      if (word == GetPage(tag).word && (tag != NewsTag::selectSet || hasSets) &&
          !std::ranges::count(tags, tag))
        tags.push_back(tag);
    }
  }
  if (!tags.empty())
    return tags;
  tags = {NewsTag::events, NewsTag::feature};
  if (hasSets)
    tags.push_back(NewsTag::selectSet);
  return tags;
}

void NewsWindow::OnPanelInitEnd()
{
  m_multPageList->Init();
  for (const auto& tag : m_catalogTagList)
    Subscribe(tag->onClick, &NewsWindow::OnClickTag);
  Subscribe(m_multPageList->OnBeginScrollToItem, &NewsWindow::OnPageTurns);
  Subscribe(UIBridge::onFeatureAndEventRedPointStatusChanged, &NewsWindow::OnRedPointChanged);
  Subscribe(UIBridge::onRequestScrollToEventView, &NewsWindow::OnRequestNews);
  Subscribe(GameResponse::Common::onRefreshNetGlobalConfig, &NewsWindow::ShowTitle);
  CheckToShowNewStoryCtrl::Instance();
  FeatureAndEventRedPointCheckCtrl::Instance();
}

// Shows the same name as the tab bar.
void NewsWindow::ShowTitle()
{
  SetLocalizationText(m_title, GameMainWindowMenuItem::GetNameKey(GameMainPanelType::News));
}

void NewsWindow::ChooseLayout()
{
  if (ServerConfigHelper::UseNewEventsWindowUI() && m_newLayout.empty())
    m_newLayout = ReadTags();
  const std::vector<NewsTag> pages =
      ServerConfigHelper::UseNewEventsWindowUI() ? m_newLayout : std::vector{NewsTag::events};
  if (pages == m_pages)
    return;
  m_pages = pages;
  m_curType = pages.front();
  MakeTags();
  MakePages();
}

void NewsWindow::MakeTags()
{
  for (std::size_t i = 0; i < m_catalogTagList.size(); ++i) {
    m_catalogTagList[i]->GetObject().SetActive(i < m_pages.size());
    if (i < m_pages.size())
      m_catalogTagList[i]->SetType(m_pages[i]);
  }
}

// Creates the pages. They leave room for the panel at the top, which is higher if there are several pages.
void NewsWindow::MakePages()
{
  const bool hasTags = m_pages.size() > 1;
  m_tags->SetActive(hasTags);
  const float height = (hasTags ? 300 : 140) + UIConst::GetIphoneXDistanceIfNeed();
  m_topPanel->SetHeight(height);
  Place place = m_pageRoot->GetPlace();
  place.size.y = -height;
  place.position.y = -height * place.pivot.y;
  m_pageRoot->SetPlace(place);

  m_multPageList->Clear();
  const Vec2 size = m_multPageList->GetViewport().GetRect().Size();
  for (const NewsTag tag : m_pages)
    m_multPageList->AddData(std::make_shared<ScrollViewItemData>(GetPage(tag).templateName, tag, size));
}

void NewsWindow::OnBeforeShow()
{
  const std::vector<NewsTag> before = m_pages;
  ShowTitle();
  ChooseLayout();
  if (before == m_pages)
    m_multPageList->RefreshItem();
  ScrollToOneTagType(m_curType, false);
  RefreshRedPoints();
}

std::optional<std::array<Vec3, 4>> NewsWindow::GetListArea() const
{
  return GameMainWindow::GetFreeArea(*m_topPanel);
}

ServerListPage* NewsWindow::GetMainPage() const
{
  return static_cast<ServerListPage*>(m_multPageList->GetMainItem());
}

void NewsWindow::SetToTop()
{
  if (ServerListPage* const page = GetMainPage())
    page->ScrollToTop(nullptr);
}

void NewsWindow::ScrollToOneTagType(NewsTag type, bool animate)
{
  const auto found = std::ranges::find(m_pages, type);
  if (found == m_pages.end())
    return;
  const int index = int(found - m_pages.begin());
  m_multPageList->StopScroll();
  SelectTag(type, animate);
  const ScrollViewItem* const main = m_multPageList->GetMainItem();
  if (animate)
    m_multPageList->ScrollToItem(index);
  else if (!main || main->GetDataIndex() != index)
    m_multPageList->MoveToItem(index);
}

void NewsWindow::SelectTag(NewsTag type, bool animate)
{
  m_curType = type;
  for (const auto& tag : m_catalogTagList)
    tag->SetSelect(tag->GetType() == type, animate);
  CheckToHideEventRedPoint();
}

void NewsWindow::OnPageTurns(ScrollViewItem* page, bool)
{
  if (const auto* const type = std::any_cast<NewsTag>(&page->GetMyData()))
    SelectTag(*type, true);
}

void NewsWindow::OnClickTag(NewsTag type)
{
  if (type != m_curType)
    StatisticsHelper::Send_Act_Events(GetPage(type).report);
  ScrollToOneTagType(type, true);
}

void NewsWindow::OnRequestNews()
{
  if (IsActive())
    OnClickTag(NewsTag::events);
}

void NewsWindow::CheckToHideEventRedPoint() const
{
  if (m_curType == NewsTag::events)
    FeatureAndEventRedPointCheckCtrl::Instance()->OnShowEventListView();
}

void NewsWindow::RefreshRedPoints()
{
  for (const auto& tag : m_catalogTagList)
    tag->SetRedPointStatus(
        FeatureAndEventRedPointCheckCtrl::Instance()->GetRedPointStatus(GetPage(tag->GetType()).redPoint));
}

void NewsWindow::OnRedPointChanged(const FeatureAndEventRedPointStatusChangedArgs& args)
{
  if (!IsActive() || m_pages.empty())
    return;  // opening the tab refreshes the red dots
  RefreshRedPoints();
  if (args.type == RedPointType::event_ && args.showRedPoint)
    CheckToHideEventRedPoint();
}

}  // namespace vessa
