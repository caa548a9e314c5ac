#pragma once

#include "data/PicData.h"
#include "gallery/lists/ServerListPage.h"

namespace vessa {

// The list of daily pictures, newest first, with a title for each month.
class DailyListPage : public ServerListPage {
public:
  void OnInit() override;
  // Scrolls to the picture of this day, if it is listed. Highlights it unless it is the large one at the top.
  void ScrollToDay(DateTime day);

protected:
  const ServerList& GetServerList() const override;
  Entries MakeEntries() override;
  std::optional<LastScrollViewPosData> GetLastPos() const override
  {
    return ListPosRecord::DailyRecord->GetLastPos();
  }
  void UpdateLastPos(int index, Vec2 pos, Vec2 contentPos) override
  {
    ListPosRecord::DailyRecord->UpdateLastPos(index, pos, contentPos);
  }

private:
  struct Day {
    DateTime date;
    PicDataPtr picture;
  };
  static std::vector<Day> ListDays();
  ScrollViewItemDataPtr MakeDay(const Day& day, bool isNewest);
  ScrollViewItemDataPtr MakeMonth(DateTime month);
  void PlayEffect(const std::string& picName) const;
  void OnDaysLoaded();

  REFLECT_FIELDS_FROM(DailyListPage, ServerListPage)
};

}  // namespace vessa
