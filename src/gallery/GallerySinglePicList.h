#pragma once

#include "gallery/GalleryPage.h"
#include "gallery/foryou/ForuReload.h"
#include "gallery/lists/PictureListPage.h"
#include "gallery/lists/PullRefresh.h"
#include "net/DailyQuestion.h"
#include "net/NetLoadTypes.h"

namespace vessa {

class NewGalleryWindow;

// Page of one picture class. An entry below the pictures shows whether more are being loaded.
class GallerySinglePicList : public GalleryPage<PictureListPage> {
public:
  void OnInit() override;
  void OnRefreshData(int index, const std::any& data) override;
  void OnRecycle() override;
  void OnDisabled() override;

  void RefreshSubList() override { Update(Arrival::IntoView); }
  void TryAgain() override;
  void OnListLoaded(int classId);
  // Returns the name of a picture in view. The index starts at 1 and skips jigsaws.
  std::string GetNormalPicNameByIndex(int index) const;

protected:
  int GetClassId() const override { return m_picClass.id; }

private:
  // Card of an event, placed between the pictures.
  struct Card {
    std::string templateName;
    std::string picture;  // id of the entry before the card; empty: the card is near the top
    bool operator==(const Card&) const = default;
  };
  // What the list shows now, to detect changes.
  struct Shown {
    int version = 0;  // version of the shown rows, from GalleryClassRows::GetVersion()
    int count = 0;    // number of list entries without cards and tail
    // template of the entry below the pictures, such as a loading tip; empty if there is none
    std::string tail;
    std::vector<Card> cards;
    bool operator==(const Shown&) const = default;
  };

  bool IsSeen() const;
  void Update(Arrival arrival);
  void PutInOrder();
  void SetPaddings();
  GalleryEntryPtr MakeTail(const std::string& templateName);
  std::vector<Card> PlaceCards(const std::vector<GalleryEntryPtr>& entries, Arrival arrival) const;
  void InsertCards(std::vector<GalleryEntryPtr>& entries) const;
  std::string FindLastInView(const std::vector<GalleryEntryPtr>& entries) const;
  std::string FindPictureBefore(const std::string& card, const std::vector<GalleryEntryPtr>& entries) const;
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
