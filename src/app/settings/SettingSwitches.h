#pragma once

#include <deque>
#include <functional>
#include <string>

#include "framework/Engine.h"

namespace vessa {

// A line of the settings that is on or off. Whoever needs one adds it, and asks it:
//
//   static const SettingSwitch rain{.name = "Rain", .group = "look", .icon = "icon/cloud-rain-duotone",
//                                   .text = "Rain in the garden", .report = "garden_rain", .key =
//                                   "GardenRain"};
//   SettingSwitches::Add(rain);
//   if (rain.IsOn()) ...
struct SettingSwitch {
  std::string name;    // of its object, item_NAME
  std::string group;   // "painting", "pictures" or "look"
  std::string before;  // the line above which it stands; empty: the last one of its group
  std::string icon, text;
  std::string report;  // what statistics call it

  std::string key;  // of the preference that keeps it
  bool isOnAtFirst = true;
  bool (*get)() = nullptr;  // in place of the preference
  void (*set)(bool isOn) = nullptr;

  bool (*isThere)() = nullptr;               // without it always
  bool (*takesTouch)() = nullptr;            // likewise
  std::function<void(bool isOn)> onChanged;  // by the player

  bool IsOn() const;
  void Switch(bool isOn) const;  // keeps, tells and reports it
};

namespace SettingSwitches {
void Add(SettingSwitch entry);
const std::deque<SettingSwitch>& GetAll();  // each stays where it is
}  // namespace SettingSwitches

}  // namespace vessa
