#pragma once

#include "data/PicData.h"
#include "gallery/lists/ServerListPage.h"

namespace vessa {

struct FinishLoadDailyPictureListArgs;

// The list of daily pictures, newest first, with a title for each month.
class DailyListPage : public ServerListPage {
public:
  void OnInit() override;
  void ScrollToDay(DateTime day);  // also highlights the picture of that day, if it is listed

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
  void OnPageLoaded(const FinishLoadDailyPictureListArgs& args);

  REFLECT_FIELDS_FROM(DailyListPage, ServerListPage)
};

}  // namespace vessa
