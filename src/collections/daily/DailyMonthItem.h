#pragma once

#include "engine/base/DateTime.h"
#include "engine/widgets/Button.h"
#include "ui/buttons/ProgressBars.h"
#include "ui/lists/ScrollViewItem.h"
#include "ui/screen/BaseUIComponent.h"

namespace vessa {

// Shows how many days of a month are painted, and the reward for a complete month.
class DailyMonthProgressItem : public Component {
public:
  std::string Refresh(DateTime month);  // returns the progress as a text, such as "(3/31)"

  void OnCreated() override;

private:
  void OnClickGet();

  Ref<SimpleProgressBar> m_progressBar;
  Ref<SceneObject> m_goUnFinished, m_goCanGet, m_goFinished;
  Ref<Button> m_btnGet;
  DateTime m_month;

  REFLECT_FIELDS(DailyMonthProgressItem, m_progressBar, m_goUnFinished, m_goCanGet, m_goFinished, m_btnGet)
};

// A bell that rings from time to time. A touch asks the player to allow notifications.
class DailyMonthNotifyIconComp : public BaseUIComponent {
public:
  void Refresh(bool isWanted);  // shows the bell if isWanted is true and the game may ask for notifications

protected:
  void OnInit() override;

private:
  void OnClick();
  void OnStatusChanged() { Refresh(m_isWanted); }

  Ref<Button> m_btn;
  bool m_isWanted = false;

  REFLECT_FIELDS_FROM(DailyMonthNotifyIconComp, BaseUIComponent, m_btn)
};

// The title of a month, above its days.
class DailyMonthItem : public ScrollViewItem {
public:
  void OnInit() override;
  void OnRefreshData(int index, const std::any& data) override;
  void OnRefresh() override;

private:
  Ref<SceneObject> m_scaleRect;
  Ref<Text> m_text, m_progressText;
  Ref<DailyMonthProgressItem> m_progressItem;
  Ref<DailyMonthNotifyIconComp> m_notifyIconComp;
  DateTime m_month;

  REFLECT_FIELDS_FROM(DailyMonthItem, ScrollViewItem, m_scaleRect, m_text, m_progressText, m_progressItem,
                      m_notifyIconComp)
};

}  // namespace vessa
