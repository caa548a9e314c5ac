#pragma once

#include "collections/daily/CalendarItem.h"
#include "engine/scene/Group.h"
#include "engine/widgets/GridLayout.h"
#include "engine/widgets/TextureImage.h"
#include "ui/lists/ScrollViewItem.h"
#include "ui/pictures/PaintedSoFar.h"

namespace vessa {

// A page of the calendar. The more daily pictures of the month are painted, the more of the month's picture
// is in colour.
class CalendarMonth : public PageViewItem {
public:
  static const DateTime earliestDt;  // date of the first daily picture
  static bool CheckMonthHaveData(DateTime month);

  void OnInit() override;
  void OnRefreshData(int index, const std::any& data) override;
  void OnRefresh() override { RefreshUI(); }
  void OnRecycle() override;

private:
  void RefreshUI();
  void ShowDays(bool isNew);  // isNew: the days were loaded just now
  void LoadPicture();
  void OnClickDay(DateTime day);

  Ref<TextureImage> m_picture;
  Ref<PaintedSoFar> m_painted;
  Ref<Group> m_cg;
  Ref<SceneObject> m_obj_loading;
  // 42 items, one for each day of six weeks. The template contains only the first item; OnInit() copies it.
  std::vector<Ref<CalendarItem>> m_itemArray;
  DateTime m_itemDt;
  bool m_wasLoading = false;
  Sequence m_fade;

  REFLECT_FIELDS_FROM(CalendarMonth, PageViewItem, m_picture, m_painted, m_cg, m_obj_loading, m_itemArray)
};

}  // namespace vessa
