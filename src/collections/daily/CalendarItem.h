#pragma once

#include "engine/base/DateTime.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Text.h"
#include "ui/buttons/ScaleButton.h"

namespace vessa {

// The state of a day in the calendar. "NowDay" means today.
enum class CalendarItemDisplayType : std::int32_t {
  NotStart,
  NowDayNotStart,
  NowDayInprogress,
  Inprogress,
  Finished,
  Disable
};

// The button of one day in a CalendarMonth. It looks like a pan in a paint box.
class CalendarItem : public Component {
public:
  void SetDay(DateTime day, int row);  // row: week of the month, from 0; each has a paint colour of its own
  void SetEmpty() { m_btn_main->GetObject().SetActive(false); }
  DateTime GetDay() const { return m_day; }
  CalendarItemDisplayType GetDisplayType() const { return m_displayType; }

  Event<DateTime> onClick;

  void OnCreated() override;

private:
  void OnClickButton();

  Ref<ScaleButton> m_btn_main;
  Ref<SceneObject> m_obj_nowDay;
  Ref<Image> m_pan, m_paint;
  Ref<Text> m_txt_date;
  DateTime m_day;
  CalendarItemDisplayType m_displayType{};

  REFLECT_FIELDS(CalendarItem, m_btn_main, m_obj_nowDay, m_pan, m_paint, m_txt_date)
};

}  // namespace vessa
