#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "gallery/lists/IGalleryPage.h"
#include "gallery/lists/ListPosRecord.h"
#include "gallery/lists/LoadingTipComp.h"
#include "net/AskUntilAnswered.h"
#include "ui/lists/ScrollView.h"

namespace vessa {

// Base class of pages with one long list. When the list changes, most visible entries keep their height on
// the screen, unless new ones replace them at its start (see Arrival). The page updates itself when a picture
// was painted or blocked, and on a new day.
class BaseListPage : public PageViewItem, public ITryAgain, public IGalleryPage {
public:
  void OnInit() override;
  void OnRefresh() override;
  void OnRecycle() override;
  // Loads more as long as nothing is below the visible entries, whatever has changed the list.
  void OnLateFrame() override;

  virtual ScrollView& GetScrollView() const = 0;
  bool HasMoreBelow() const;  // whether there are entries below the visible part
  void RefrehsVisible() const { GetScrollView().RefreshItem(); }
  void ScrollToTop(std::function<void()> onFinish) override;
  bool MoveToListItem(const std::string& id) override
  {
    return MoveToEntry(GetScrollView().FindEntry(id, 0));
  }
  SceneObject* FindPicture(const std::string&) const override { return nullptr; }
  // Returns whether a list of ids contains most of the ids in "place" and doesn't end before their last one.
  // The server can have removed some, or moved them to the top.
  static bool Reaches(const std::vector<std::string>& ids, const std::vector<std::string>& place);
  PicPaintStatusComp* FindPicturePPSC(const std::string&) const override { return nullptr; }

protected:
  using Entries = std::vector<ScrollViewItemDataPtr>;
  // Where new entries at the top of the list go while it is scrolled to its start.
  enum class Arrival : std::int32_t {
    IntoView,  // new entries replace the visible ones
    Above      // new entries are added above the visible ones, which stay in view
  };

  // Returns the position that the list had when it was last used in this run, or nothing if it must begin at
  // its start.
  virtual std::optional<LastScrollViewPosData> GetLastPos() const = 0;
  virtual void UpdateLastPos(int index, Vec2 pos, Vec2 contentPos) = 0;
  // While the content's position isn't larger than GetUpperEnd(), the list counts as scrolled to its start. A
  // list that is filled for the first time starts at least at GetLeastPos().
  virtual float GetUpperEnd() const { return 0; }
  virtual float GetLeastPos() const { return 0; }

  // Shows the entries. If an id occurs several times, only its first entry is shown.
  void ShowEntries(const Entries& entries, Arrival arrival = Arrival::IntoView);
  void BeginAnew() { m_isFilled = false; }  // the next ShowEntries() treats the list as new
  // Scrolls the entry into the middle of the view. Returns false if there is no such entry.
  bool MoveToEntry(int index);
  // Requests the next page of a list that the server sends in pages. Returns true if PullRefresh must hold
  // the list at its end until the page has been loaded.
  virtual bool LoadNextPage() { return false; }
  // Requests the next page, unless a request is running or this object is hidden. Retries until the page has
  // been loaded, the list has no more pages, or this object is hidden.
  void AskForNextPage(const std::string& record, AskServer ask);
  // Returns the ids of the visible entries, or nothing if the list is scrolled to its start. The server's
  // first page replaces the whole list, but a player who is further down goes on seeing the old list until
  // the new one reaches them, see Reaches().
  std::vector<std::string> GetPlace() const;
  bool IsFilled() const { return m_isFilled; }
  void PreLoadPictures() const;  // loads the thumbnails that will come into view next

  bool m_isBehind = false;  // whether the old list is still shown, see GetPlace()

private:
  bool IsAtStart() const { return GetScrollView().GetContentPosition().y <= GetUpperEnd() + 1; }
  bool HasContent() const;         // whether the list has more than a hint or a placeholder
  std::string GetFirstId() const;  // id of the first visible entry that has one
  void OnScrolling(bool isDragged, Vec2 from, Vec2 to);
  void OnMoved(Vec2 from, Vec2 to);

  bool m_isFilled = false;
  Routine m_nextPage;

  REFLECT_FIELDS_FROM(BaseListPage, PageViewItem)
};

}  // namespace vessa
