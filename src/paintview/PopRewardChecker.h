#pragma once

#include <string>

#include "framework/SceneSingleton.h"
#include "framework/events/Painting.h"

namespace vessa {

struct ClickColorBlockArgs;
struct ClickHelpGameArgs;
struct PaintRoomArgs;

// Notices when somebody who paints gets no further, and announces an offer of hints. Each of the player's
// steps begins the wait anew; the first one begins it at all.
class PopRewardChecker : public SceneSingleton<PopRewardChecker> {
public:
  void StartCheck();
  void StopCheck();
  void RecordUseStatus(bool isUse);  // whether the last offer was taken

private:
  void OnInit() override;
  void OnPaintRoom(const PaintRoomArgs& args);
  void OnClickColorBlock(const ClickColorBlockArgs& args);
  void OnClickHelpGame(const ClickHelpGameArgs&) { OnStep(); }
  void OnStep();

  bool m_isPainting = false;
  std::string m_data;  // the last ten offers, the newest last: 1 was taken, 0 was not
  Routine m_wait;

  REFLECT_FIELDS(PopRewardChecker)
};

}  // namespace vessa
