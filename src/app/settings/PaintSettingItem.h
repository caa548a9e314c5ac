#pragma once

#include <functional>

#include "framework/Engine.h"
#include "ui/buttons/SetItemSwitchComp.h"

namespace vessa {

// A row of the settings with a switch. The Button on the same object covers the whole row and changes the
// switch.
class PaintSettingItem : public Component {
public:
  void OnCreated() override;
  void SetStatus(bool status, bool ani = false);
  void SlideTo(bool status) { SetStatus(status, true); }
  bool GetStatus() const { return m_status; }

  std::function<void(bool status)> btnHandler;
  std::function<bool()> clickCheck;  // if it returns false, the click is ignored

protected:
  virtual void OnBtnClick();

private:
  Ref<SetItemSwitchComp> m_switchComp;
  bool m_status = false;

  REFLECT_FIELDS(PaintSettingItem, m_switchComp)
};

}  // namespace vessa
