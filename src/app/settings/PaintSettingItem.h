#pragma once

#include <functional>

#include "framework/Engine.h"
#include "ui/buttons/SetItemSwitchComp.h"

namespace vessa {

// A line of the settings that is on or off. The button beside it covers the whole line, and flips it.
class PaintSettingItem : public Component {
public:
  void OnCreated() override;
  void SetStatus(bool status, bool ani = false);
  void SlideTo(bool status) { SetStatus(status, true); }
  bool GetStatus() const { return m_status; }

  std::function<void(bool status)> btnHandler;
  std::function<bool()> clickCheck;  // false: the touch is refused

protected:
  virtual void OnBtnClick();

private:
  Ref<SetItemSwitchComp> m_switchComp;
  bool m_status = false;

  REFLECT_FIELDS(PaintSettingItem, m_switchComp)
};

}  // namespace vessa
