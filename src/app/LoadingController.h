#pragma once

#include <string>

#include "framework/Singleton.h"
#include "framework/events/Opening.h"

namespace vessa {

class Panel_Loading;
struct ImageDataLoadProgressArgs;
struct LoadingViewExitArgs;
struct PaintInitFinishArgs;
struct PaintInitProcessArgs;

// Shows the loading window while a picture is opened: how far its download is, a failure, the way back. The
// ready picture goes on to the screen flow.
class LoadingController : public Singleton<LoadingController> {
public:
  void ShowLoadingWindow(const std::string& picName);
  void HideLoadingWindow();

private:
  void OnInit() override;
  void OnImageDataLoadProgress(const ImageDataLoadProgressArgs& args);
  void OnPaintInitProcess(const PaintInitProcessArgs& args);
  void OnPaintInitFinish(const PaintInitFinishArgs& args);
  void OnBackBtnClick();
  void Leave(const LoadingViewExitArgs& args);

  std::string m_picName;          // the one that was started last; late notices of others mean nothing
  double m_netLoadStartTime = 0;  // of a download that is timed; 0: none
  float m_targetProgress = 0;     // in percent
  Ref<Panel_Loading> win;
};

}  // namespace vessa
