#pragma once

#include "analytics/PictureEvents.h"
#include "framework/events/Finish.h"
#include "ui/buttons/ClickLikeRoot.h"

namespace vessa {

// What the screens that show a picture large have in common: they like it themselves, and report each button
// to the screen flow.
struct DetailActions {
  std::string picName;
  StatisticsHelper::Status__V_Detail_Page status{};
  StatisticsHelper::Source_V_V_Detail_Page source{};

  static StatisticsHelper::Source_V_V_Detail_Page GetSourceOfTab();  // from which the player has come

  void SendEvent(StatisticsHelper::Action_V_Detail_Page action) const;
  void Report(DetailBtnType type) const;
  void Like(ClickLikeRoot& button, bool isPraised) const;  // or no longer
};

}  // namespace vessa
