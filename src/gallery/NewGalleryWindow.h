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

struct EnterTomorrowArgs;
struct FacebookPicListChangeArgs;
struct FinishLoadLanguageConfigArgs;
struct FinishLoadNetPictureDataListArgs;
struct NetworkStatusChangedArgs;
struct PicClassListChangedArgs;

// All pictures that can be painted: a page for each class, and tabs to turn to them.
class NewGalleryWindow : public Component, public IGameMainPanel, public IPictureWindowAgent {
public:
  static inline Ref<NewGalleryWindow> m_instance;

  // For modules: the page of a class that lists no pictures, such as collections. Only then it has a tab. The
  // template is in ui/ and has a PageViewItem with IGalleryPage, best a GalleryPage, whose data is the class.
  static void RegisterPage(int classId, const std::string& templateName);
  static bool HasPage(const PictureClass& picClass);
  static std::vector<PictureClass> ListTabs();  // in their order

  void PanelInit() override;
  void OnPanelInitEnd() override;
  void PrepareToShow() override;
  void OnBeforeShow() override;
  void OnBeforeHide() override;
  void SetToTop() override { SetToTop(nullptr); }
  GameMainPanelType GetGameMainPanelType() const override { return GameMainPanelType::Gallery; }

  // Classes
  void ChangeToTargetClass(int classId, bool playAnimation);  // without a tab nothing happens
  bool MayHaveClass(int classId) const;
  void FollowLink(int classId);  // there it stays, also when the server's classes come later
  int GetCurClassId() const { return m_curClassId; }
  std::string GetCurClassName() const;
  MyNavigationBar& GetNavigationBar() const { return *m_navigationBar; }
  GalleryClassRows& GetRows(const PictureClass& picClass);

  // Pictures
  SceneObject* GetPictureRectTransform(const std::string& picName) override;
  PicPaintStatusComp* GetPicturePPSC(const std::string& picName) override;
  PicViewType GetPicViewType() const override { return PicViewType::Gallery; }
  std::optional<std::array<Vec3, 4>> GetListArea() const override;
  void MoveToListItem(int classId, const std::string& id);  // while this class shows
  void MoveToPicItem(const std::string& picName) override { MoveToListItem(m_curClassId, picName); }
  std::string GetPicNameByIndex(int index) const;

  // What lies above the pages
  GalleryTopArea& GetTopArea() const { return *m_topRect; }
  void SetToTop(std::function<void()> onFinish);
  SceneObject* GetMainList() const;  // of the page that shows
  bool HasMoreBelow() const;         // on that page
  // When this day began, in game time. Whoever has touched nothing since sleeps, but for the run's first day:
  // somebody has just started the game, though maybe not touched it yet.
  double GetMorning() const { return m_morning; }
  bool IsLoading() const;  // its newest list, or a picture in view, is on its way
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
  void OnNewDay(const EnterTomorrowArgs& args);
  void OnLanguageLoaded(const FinishLoadLanguageConfigArgs&) { MarkDirty(); }
  void OnPicturesWon(const FacebookPicListChangeArgs&) { RefreshPages(); }

  Ref<PageView> m_multPageList;
  Ref<SceneObject> m_pageTemplates;
  Ref<MyNavigationBar> m_navigationBar;
  Ref<GalleryTopArea> m_topRect;
  Ref<NewPicturesTip> m_addTips;
  Ref<UnfinishPicQuiklyStartComp> m_quickStart;
  bool m_isDirty = true;       // pages and tabs have to be made anew
  int m_curClassId = -1;       // before the first
  double m_placesChanged = 0;  // in game time
  double m_morning = std::numeric_limits<double>::lowest();
  int m_linkedClassId = -1;           // to which a link has led, until the player turns on
  std::vector<PictureClass> m_pages;  // their classes
  std::map<int, GalleryClassRows> m_rows;

  REFLECT_FIELDS(NewGalleryWindow, m_multPageList, m_pageTemplates, m_navigationBar, m_topRect, m_addTips,
                 m_quickStart)
};

}  // namespace vessa
