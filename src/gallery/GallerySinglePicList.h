#pragma once

#include <map>

#include "gallery/ForuReload.h"
#include "gallery/GalleryPage.h"
#include "gallery/PictureListPage.h"
#include "gallery/PullRefresh.h"
#include "net/NetLoadTypes.h"
#include "ui/AskAgain.h"

namespace vessa {

class NewGalleryWindow;
struct FeaturePlace;

// The page of one picture class: its pictures, and below them what is still on its way.
class GallerySinglePicList : public GalleryPage<PictureListPage> {
public:
  void OnInit() override;
  void OnRefreshData(int index, const std::any& data) override;
  void OnRecycle() override;
  void OnDisabled() override;

  void RefreshSubList() override;
  void TryAgain() override;
  void OnListLoaded(int classId);
  std::string GetNormalPicNameByIndex(int index) const;  // of those in view, from 1

protected:
  int GetClassId() const override { return m_picClass.id; }
  // What comes by itself must not slide under the player's hand.
  bool TakesNewIntoView() const override { return !m_comesLate; }

private:
  // What the list consists of.
  struct Shown {
    int version = 0;          // of its rows,
    int count = 0;            // and how many there are
    std::string tail, cards;  // their templates
    int lateCards = 0;        // of these, that stand below the others
    bool operator==(const Shown&) const = default;
  };

  bool IsSeen() const;
  void SetPaddings();
  GalleryEntryPtr MakeTail(const std::string& templateName);
  std::vector<const FeaturePlace*> ListCardsToShow(int entryCount) const;
  void InsertCards(std::vector<GalleryEntryPtr>& entries, const std::vector<const FeaturePlace*>& cards);
  std::string FindLastInView(const std::vector<GalleryEntryPtr>& entries) const;
  void LoadFirstPageIfNeeded();
  void LoadFirstPage();
  void OnFirstPage(NetLoadResponseType result);
  void LoadOthersForYou(ForuReload::Source source);
  bool LoadNextPage();
  void OnReuseItem(ScrollView::Direction direction);
  NewGalleryWindow& GetWindow() const;

  Ref<PullRefresh> m_pullRefresh;
  Ref<ForuReload> m_foruReload;
  PictureClass m_picClass{-1};
  bool m_comesLate = false;  // what is shown now: the server has sent it while somebody looks at the list
  bool m_inLoadindNeedRefresh = false;  // another request was running: its answer counts for this page too
  Shown m_shown;
  std::map<std::string, std::string> m_lateCards;  // behind which picture each stands until the page hides
  AskAgain m_askAgain;

  REFLECT_FIELDS_FROM(GallerySinglePicList, PictureListPage, m_pullRefresh, m_foruReload)
};

}  // namespace vessa
