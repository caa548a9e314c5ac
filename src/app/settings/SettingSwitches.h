#pragma once

#include <deque>
#include <functional>
#include <string>

#include "framework/Engine.h"

namespace vessa {

// A row of the settings with a switch. Each feature adds its own switches and reads their values:
//
//   static const SettingSwitch rain{.name = "Rain",
//                                   .group = "look",
//                                   .icon = "icon/cloud-rain-duotone",
//                                   .text = "Rain in the garden",
//                                   .report = "garden_rain",
//                                   .key = "GardenRain"};
//   SettingSwitches::Add(rain);
//   if (rain.IsOn()) ...
struct SettingSwitch {
  std::string name;    // the row's object is called item_NAME
  std::string group;   // section of the settings: "painting", "pictures" or "look"
  std::string before;  // the row that follows, such as "btn_Dark"; empty: none, the switch comes last
  std::string icon, text;
  std::string report;  // name in analytics reports

  std::string key;  // preference that stores the value
  bool isOnAtFirst = true;
  bool (*get)() = nullptr;  // get and set replace the preference if the value is stored elsewhere
  void (*set)(bool isOn) = nullptr;

  bool (*isThere)() = nullptr;               // whether the row is visible; if null, always
  bool (*takesTouch)() = nullptr;            // whether clicks are accepted; if null, always
  std::function<void(bool isOn)> onChanged;  // called when the player changes the switch

  bool IsOn() const;
  void Switch(bool isOn) const;  // stores the value, calls onChanged and sends a report
};

namespace SettingSwitches {
void Add(SettingSwitch entry);
const std::deque<SettingSwitch>& GetAll();  // pointers to the entries stay valid
}  // namespace SettingSwitches

}  // namespace vessa
