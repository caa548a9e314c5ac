#pragma once

#include <limits>
#include <map>

#include "app/IGameMainPanel.h"
#include "framework/events/Opening.h"
#include "framework/events/Screens.h"
#include "gallery/GalleryClassRows.h"
#include "gallery/GallerySinglePicList.h"
#include "gallery/GalleryTopArea.h"
#include "gallery/NewPicturesTip.h"
#include "gallery/UnfinishPicQuiklyStartComp.h"
#include "gallery/tabs/MyNavigationBar.h"
#include "ui/lists/PageView.h"

namespace vessa {

struct FinishLoadNetPictureDataListArgs;
struct NetworkStatusChangedArgs;
struct PicClassListChangedArgs;

// The gallery, one of the panels of the main window: lists of pictures to paint. It has a page for each
// picture class, and tabs to switch between them.
class NewGalleryWindow : public Component, public IGameMainPanel, public IPictureWindowAgent {
public:
  static inline Ref<NewGalleryWindow> m_instance;

  // Registers the page of a class that lists no pictures, such as collections. Without a page, such a class
  // has no tab. The template is in ui/ and needs a PageViewItem that is an IGalleryPage, best a GalleryPage.
  // The page's data is the PictureClass.
  static void RegisterPage(int classId, const std::string& templateName);
  static bool HasPage(const PictureClass& picClass);
  static std::vector<PictureClass> ListTabs();  // returns all classes with a tab, in the order of the tabs

  void PanelInit() override;
  void OnPanelInitEnd() override;
  void PrepareToShow() override;
  void OnBeforeShow() override;
  void OnBeforeHide() override;
  void SetToTop() override { SetToTop(nullptr); }
  GameMainPanelType GetGameMainPanelType() const override { return GameMainPanelType::Gallery; }

  // Shows the page of the class, if it has a tab.
  void ChangeToTargetClass(int classId, bool playAnimation);
  bool MayHaveClass(int classId) const;
  // Shows the class that a link names. When the server's list of classes arrives later, the class stays
  // selected, or is selected then if it had no tab before, unless another class has been selected meanwhile.
  void FollowLink(int classId);
  int GetCurClassId() const { return m_curClassId; }
  std::string GetCurClassName() const;
  MyNavigationBar& GetNavigationBar() const { return *m_navigationBar; }
  GalleryClassRows& GetRows(const PictureClass& picClass);

  SceneObject* GetPictureRectTransform(const std::string& picName) override;
  PicPaintStatusComp* GetPicturePPSC(const std::string& picName) override;
  PicViewType GetPicViewType() const override { return PicViewType::Gallery; }
  std::optional<std::array<Vec3, 4>> GetListArea() const override;
  // Scrolls to an entry of the visible class. Does nothing if another class is visible.
  void MoveToListItem(int classId, const std::string& id);
  void MoveToPicItem(const std::string& picName) override { MoveToListItem(m_curClassId, picName); }
  std::string GetPicNameByIndex(int index) const;

  GalleryTopArea& GetTopArea() const { return *m_topRect; }
  // Scrolls the visible page to its start and shows the banner, then calls onFinish. Can do nothing, see
  // IGalleryPage::ScrollToTop().
  void SetToTop(std::function<void()> onFinish);
  SceneObject* GetMainList() const;  // returns the list of the visible page; null: none
  bool HasMoreBelow() const;         // whether the visible page can be scrolled further down
  // Returns the game time at which the present day began. If the player hasn't touched anything since then,
  // he is probably away. On the first day of a run this is the lowest number, because the player has just
  // started the game.
  double GetMorning() const { return m_morning; }
  bool IsLoading() const;  // whether the visible class's list or a visible picture is still loading
  void CheckToShowCurClassNewPictureTip();

private:
  void MarkDirty();
  void RefreshMultPicList();
  void RerfreshAllUI(bool isBeforeShow);
  void SetUIToLastStatus();
  void ScrollToOneClass(int classId, bool animate);
  void RecordCurClass(int classId);
  void SendShow() const;
  std::vector<IGalleryPage*> GetPages() const;
  void RefreshPages();
  void OnPlacesChanged();

  void OnClickTab(const PictureClass& picClass) { ChangeToTargetClass(picClass.id, true); }
  void OnBeginScrollToPage(ScrollViewItem* page, bool isSwipe);
  void OnPageTurned(ScrollViewItem* page, bool isSwipe);
  void OnListLoaded(const FinishLoadNetPictureDataListArgs& args);
  void OnNetworkStatusChanged(const NetworkStatusChangedArgs& args);
  void OnPicClassListChanged(const PicClassListChangedArgs& args);
  void OnNewDay();

  Ref<PageView> m_multPageList;
  Ref<SceneObject> m_pageTemplates;
  Ref<MyNavigationBar> m_navigationBar;
  Ref<GalleryTopArea> m_topRect;
  Ref<NewPicturesTip> m_addTips;
  Ref<UnfinishPicQuiklyStartComp> m_quickStart;
  bool m_isDirty = true;       // whether pages and tabs must be created anew
  int m_curClassId = -1;       // id of the visible class; -1 until the first one is shown
  double m_placesChanged = 0;  // game time of the last onFeaturePlacesChanged event
  double m_morning = std::numeric_limits<double>::lowest();
  // id of the class that a link has opened, until another class is selected; -1: none
  int m_linkedClassId = -1;
  std::vector<PictureClass> m_pages;  // classes of the pages, in their order
  std::map<int, GalleryClassRows> m_rows;

  REFLECT_FIELDS(NewGalleryWindow, m_multPageList, m_pageTemplates, m_navigationBar, m_topRect, m_addTips,
                 m_quickStart)
};

}  // namespace vessa
