#include "app/settings/SettingSwitches.h"

#include "analytics/DialogEvents.h"
#include "data/GamePrefs.h"
#include "engine/base/PerRun.h"

namespace vessa {

static PerRun<std::deque<SettingSwitch>> switches;

bool SettingSwitch::IsOn() const
{
  return get ? get() : GamePrefs::GetBool(key, isOnAtFirst);
}

void SettingSwitch::Switch(bool isOn) const
{
  using Action = StatisticsHelper::Action_Setting;
  if (set)
    set(isOn);
  else
    GamePrefs::SetBool(key, isOn);
  if (onChanged)
    onChanged(isOn);
  StatisticsHelper::Send_SettingEvent(isOn ? Action::turn_on : Action::turn_off, report);
}

void SettingSwitches::Add(SettingSwitch entry)
{
  switches->push_back(std::move(entry));
}

const std::deque<SettingSwitch>& SettingSwitches::GetAll()
{
  return *switches;
}

}  // namespace vessa
