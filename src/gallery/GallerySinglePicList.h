#pragma once

#include "gallery/GalleryPage.h"
#include "gallery/foryou/ForuReload.h"
#include "gallery/lists/PictureListPage.h"
#include "gallery/lists/PullRefresh.h"
#include "net/DailyQuestion.h"
#include "net/NetLoadTypes.h"

namespace vessa {

class NewGalleryWindow;
struct EnterTomorrowArgs;

// The page of one picture class: its pictures, and below them what is still on its way.
class GallerySinglePicList : public GalleryPage<PictureListPage> {
public:
  void OnInit() override;
  void OnRefreshData(int index, const std::any& data) override;
  void OnRecycle() override;
  void OnDisabled() override;

  void RefreshSubList() override { Update(Arrival::IntoView); }
  void TryAgain() override;
  void OnListLoaded(int classId);
  std::string GetNormalPicNameByIndex(int index) const;  // of those in view, from 1

protected:
  int GetClassId() const override { return m_picClass.id; }

private:
  // An event's card.
  struct Card {
    std::string templateName;
    std::string picture;  // behind which it stands; none: among the first
    bool operator==(const Card&) const = default;
  };
  // What the list consists of.
  struct Shown {
    int version = 0;   // of its rows,
    int count = 0;     // and how many there are
    std::string tail;  // its template
    std::vector<Card> cards;
    bool operator==(const Shown&) const = default;
  };

  bool IsSeen() const;
  void Update(Arrival arrival);
  void PutInOrder();
  void OnNewDay(const EnterTomorrowArgs&);
  void SetPaddings();
  GalleryEntryPtr MakeTail(const std::string& templateName);
  std::vector<Card> PlaceCards(const std::vector<GalleryEntryPtr>& entries) const;
  void InsertCards(std::vector<GalleryEntryPtr>& entries) const;
  std::string FindLastInView(const std::vector<GalleryEntryPtr>& entries) const;
  void LoadFirstPage(std::function<void(NetLoadResponseType result)> onAnswer);
  void OnFirstPage(NetLoadResponseType result);
  void LoadOthersForYou(ForuReload::Source source);
  bool LoadNextPage() override;
  void OnReuseItem(ScrollView::Direction direction);
  NewGalleryWindow& GetWindow() const;

  Ref<PullRefresh> m_pullRefresh;
  Ref<ForuReload> m_foruReload;
  PictureClass m_picClass{-1};
  Shown m_shown;
  DailyQuestion m_firstPage;

  REFLECT_FIELDS_FROM(GallerySinglePicList, PictureListPage, m_pullRefresh, m_foruReload)
};

}  // namespace vessa
