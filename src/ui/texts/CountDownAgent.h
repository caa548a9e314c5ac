#pragma once

#include <any>

#include "engine/base/DateTime.h"
#include "engine/widgets/Text.h"
#include "framework/Engine.h"
#include "sdk/CallbackSlot.h"
#include "ui/screen/BaseUIComponent.h"

namespace vessa {

// Reports twice a second how much time is left until an end time, by the game's clock. The last reported
// value is zero or negative.
class CountDownAgent : public Component {
public:
  void SetEndTime(DateTime endTime);
  void ShowTimeTxt(TimeSpan timeSpan) const { m_actionPreSecond.Call(timeSpan); }

  CallbackSlot<TimeSpan> m_actionPreSecond;

  void OnEnabled() override;

private:
  void OnTick() { CheckTime(); }
  void CheckTime();

  DateTime m_endTime;
  bool m_inCountDown = false;

  REFLECT_FIELDS(CountDownAgent)
};

// Part of a window that shows a countdown on a text.
class BaseCountDownComp : public BaseUIComponent {
public:
  void SetEndTime(DateTime endTime) { m_countDownAgent->SetEndTime(endTime); }

protected:
  void OnInit() override;
  virtual void ShowConutTxt(TimeSpan timeSpan);
  virtual std::string GetTimeShowStr(TimeSpan timeSpan) const;

  Ref<Text> m_countDownTxt;
  Ref<CountDownAgent> m_countDownAgent;

  REFLECT_FIELDS_FROM(BaseCountDownComp, BaseUIComponent, m_countDownTxt)
};

}  // namespace vessa
