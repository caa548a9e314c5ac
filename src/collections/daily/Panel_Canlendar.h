#pragma once

#include "engine/base/DateTime.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Text.h"
#include "ui/lists/PageView.h"
#include "ui/windows/BaseWindow.h"

namespace vessa {

// The calendar of the daily pictures, with a page for each month. A touch on a day scrolls the Daily tab to
// its picture.
class Panel_Canlendar : public BaseWindow, public IWindowAnimation {
public:
  static void ForgetMonth();  // makes the calendar open with the current month next time

  void OnInitProperty(UIWindowProperty& property) override;
  void OnInit() override;
  void OnBeforeShow(UIWindowContextData* showData) override;
  void OnShow(UIWindowContextData* showData) override;
  void OnBeforeHide(UIWindowContextData* hideData) override;
  void OnClickBgMask() override { Leave(); }
  void OnAndroidBackDown() override { Leave(); }
  void EnterAnimation(UIWindowContextData* showData, std::function<void()> onComplete) override;
  void ExitAnimation(UIWindowContextData* hideData, std::function<void()> onComplete) override;

private:
  void Leave();
  void MakePages(DateTime shown);
  void SetMonth(DateTime month);
  void Turn(int pages);
  void SendShow();
  void AskForOlderDays();
  static Routine KeepAsking(Panel_Canlendar* self);

  void OnClickPrevious() { Turn(-1); }
  void OnClickNext() { Turn(1); }
  void OnPageTurns(ScrollViewItem* page, bool isSwipe);
  void OnDaysLoaded();
  void OnEnterTomorrow();
  void OnDayChosen();

  Ref<SceneObject> m_content;
  Ref<SceneObject> m_rect_scaleRoot;
  Ref<Button> m_btn_close, m_btn_page_pre, m_btn_page_next;
  Ref<PageView> m_cPageView;
  Ref<Text> m_txt_date;
  DateTime m_curDt;  // first day of the visible month
  bool m_hasSentShow = false;
  Routine m_asking;

  REFLECT_FIELDS_FROM(Panel_Canlendar, BaseWindow, m_content, m_rect_scaleRoot, m_btn_close, m_btn_page_pre,
                      m_btn_page_next, m_cPageView, m_txt_date)
};

}  // namespace vessa
