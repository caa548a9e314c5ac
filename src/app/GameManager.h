#pragma once

#include "engine/base/DateTime.h"
#include "framework/SceneSingleton.h"
#include "framework/events/Opening.h"

namespace vessa {

struct ClickDeleteMyPaintArgs;
struct ClickEnterGameArgs;
struct ClickRePaintArgs;
struct EnterDeepLinkPicArgs;
struct FinishWatchVideoToEnterPicArgs;
struct ReadyWatchVideoToEnterPicArgs;
struct RequestExitLoadingViewArgs;

// Starts the game: creates the managers in their order, loads all data and raises onDataInitFinish.
// Afterwards it opens and deletes pictures when a window requests it.
class GameManager : public SceneSingleton<GameManager> {
public:
  // Counts the days on which the game is played. Called at each start and on each new day.
  static void CheckActiveDay(DateTime checkTime);

protected:
  void OnInit() override;

private:
  Routine LoadData();
  Routine CheckUserGroupId();
  void InitSDK();
  void FinishDataLoad();

  void OnClickEnterGame(const ClickEnterGameArgs& args);
  void OnClickRePaint(const ClickRePaintArgs& args);
  void OnClickDeleteMyPaint(const ClickDeleteMyPaintArgs& args);
  void OnReadyWatchVideo(const ReadyWatchVideoToEnterPicArgs& args);
  void OnFinishWatchVideo(const FinishWatchVideoToEnterPicArgs& args);
  void OnRequestExitLoadingView(const RequestExitLoadingViewArgs& args);
  void OnEnterDeepLinkPic(const EnterDeepLinkPicArgs& args);
  void OnMemoryWarning();
  void OnQuit();
};

}  // namespace vessa
