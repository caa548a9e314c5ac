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

// Shows the loading window while a picture is being opened, with the progress of the download, errors and a
// back button. When the picture is ready, UILogicController continues.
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

  std::string m_picName;  // picture that was started last; messages about other pictures are ignored
  // Clock::RealTime() at the start of the download; 0 if nothing is downloaded
  double m_netLoadStartTime = 0;
  float m_targetProgress = 0;  // progress of the picture that is being loaded, in percent
  Ref<Panel_Loading> win;
};

}  // namespace vessa
