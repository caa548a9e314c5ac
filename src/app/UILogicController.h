#pragma once

#include "framework/Singleton.h"

namespace vessa {

struct PaintFinishViewExitArgs;
struct PaintInitFinishArgs;
struct PaintViewExitArgs;

// Decides which window follows which when a picture is opened, left or finished. Windows never open each
// other for that.
class UILogicController : public Singleton<UILogicController> {
public:
  void OnInit();

private:
  void OnPaintInitFinish(const PaintInitFinishArgs& args);
  void OnAfterPaintViewExit(const PaintViewExitArgs& args);
  void OnAfterPaintFinishViewExit(const PaintFinishViewExitArgs& args);
};

}  // namespace vessa
