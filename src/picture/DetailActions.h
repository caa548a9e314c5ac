#pragma once

#include "analytics/PictureEvents.h"
#include "framework/events/Finish.h"
#include "ui/buttons/ClickLikeRoot.h"

namespace vessa {

// Reactions to the buttons that the finish screen and the detail window have in common. Like() saves the like
// itself; Report() informs the statistics and UILogicController, which handles the other buttons.
struct DetailActions {
  std::string picName;
  StatisticsHelper::Status__V_Detail_Page status{};
  StatisticsHelper::Source_V_V_Detail_Page source{};

  // Returns the tab from which the player has opened the screen, for usage reports.
  static StatisticsHelper::Source_V_V_Detail_Page GetSourceOfTab();

  void SendEvent(StatisticsHelper::Action_V_Detail_Page action) const;
  void Report(DetailBtnType type) const;
  // Likes the picture, or removes the like if isPraised is true.
  void Like(ClickLikeRoot& button, bool isPraised) const;
};

}  // namespace vessa
