#pragma once

#include "app/IGameMainPanel.h"
#include "engine/widgets/Button.h"
#include "framework/events/Opening.h"
#include "framework/events/Screens.h"
#include "gallery/tabs/TabFade.h"
#include "ui/lists/PageView.h"

namespace vessa {

class ServerListPage;

enum class NewsTag : std::int32_t { feature, events, selectSet };
REFLECT_ENUM(NewsTag, feature, events, selectSet)

// A button that selects a page of the News tab.
class FeatureAndEventTagComp : public Component {
public:
  void SetType(NewsTag type);
  NewsTag GetType() const { return m_type; }
  void SetSelect(bool isSelected, bool animate);
  void SetRedPointStatus(bool show) { m_redTips->SetActive(show); }

  Event<NewsTag> onClick;

  void OnCreated() override { Subscribe(m_btn->onClick, &FeatureAndEventTagComp::OnClickButton); }

private:
  void OnClickButton();

  Ref<Button> m_btn;
  Ref<Image> m_selected;
  Ref<Text> m_selectedText, m_text;
  Ref<SceneObject> m_redTips;
  NewsTag m_type{};
  TabFade m_fade;

  REFLECT_FIELDS(FeatureAndEventTagComp, m_btn, m_selected, m_selectedText, m_text, m_redTips)
};

// The News tab: a single list of news or, if the server says so, separate pages for news, collections and
// sets.
class NewsWindow : public Component, public IGameMainPanel, public IPictureWindowAgent {
public:
  static inline Ref<NewsWindow> m_instance;

  void PanelInit() override { m_instance = this; }
  void OnPanelInitEnd() override;
  void OnBeforeShow() override;
  void SetToTop() override;
  GameMainPanelType GetGameMainPanelType() const override { return GameMainPanelType::News; }

  SceneObject* GetPictureRectTransform(const std::string&) override { return nullptr; }
  PicPaintStatusComp* GetPicturePPSC(const std::string&) override { return nullptr; }
  PicViewType GetPicViewType() const override { return PicViewType::Gallery; }
  std::optional<std::array<Vec3, 4>> GetListArea() const override;

private:
  static std::vector<NewsTag> ReadTags();
  void ShowTitle();
  void ChooseLayout();
  void MakeTags();
  void MakePages();
  void ScrollToOneTagType(NewsTag type, bool animate);
  void SelectTag(NewsTag type, bool animate);
  void CheckToHideEventRedPoint() const;
  void RefreshRedPoints();
  ServerListPage* GetMainPage() const;

  void OnClickTag(NewsTag type);
  void OnPageTurns(ScrollViewItem* page, bool isSwipe);
  void OnRedPointChanged(const FeatureAndEventRedPointStatusChangedArgs& args);
  void OnRequestNews();

  Ref<SceneObject> m_topPanel, m_tags;
  Ref<Text> m_title;
  Ref<SceneObject> m_pageRoot;
  Ref<PageView> m_multPageList;
  std::vector<Ref<FeatureAndEventTagComp>> m_catalogTagList;  // one for each possible page
  std::vector<NewsTag> m_newLayout;  // pages chosen by the server; empty until first needed
  std::vector<NewsTag> m_pages;      // pages that exist now
  NewsTag m_curType = NewsTag::events;

  REFLECT_FIELDS(NewsWindow, m_topPanel, m_tags, m_title, m_pageRoot, m_multPageList, m_catalogTagList)
};

}  // namespace vessa
