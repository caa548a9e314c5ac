/*
 * Declares the component that reports on the egg game. It reads the scene index from the panel on
 * its own object, so its instance handlers work only there, while the static reports can be called
 * without an instance.
 */
#pragma once

#include <string>

#include "activities/easter/EasterRecords.h"
#include "engine/scene/Component.h"

namespace vessa {

using engine::Component;

// Sends analytics reports about the EasterEggGamePanel on the same object.
class EasterEggReports : public Component {
public:
  static void Statistic_click_back(int sceneIndex);
  static void Statistic_click_share();
  static void Statistic_click_share_restart();

  void OnCreated() override;

private:
  void Statistic_click_object(SelectType type, int index);
  void Statistic_click_object_Ad(SelectType type, int index);
  // The ID serves as the sticker's index, so stickers get the same description and filter as other
  // decorations.
  void Statistic_click_sticker(int id) { Statistic_click_object(SelectType::Sticker, id); }
  void Statistic_click_tag(SelectType type, bool ignoreCheck);
  bool IsNew(const std::string& object) const;

  REFLECT_FIELDS(EasterEggReports)
};

}  // namespace vessa
