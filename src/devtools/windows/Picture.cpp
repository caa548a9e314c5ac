#include <memory>

#include "data/DataHelper.h"
#include "devtools/WindowSamples.h"
#include "framework/events/UIBridge.h"
#include "ui/UIManager.h"

namespace vessa {

static void ShowDetail()
{
  const auto context = std::make_shared<UIWindowContextData>();
  context->Add("picName", DataHelper::GetBuiltinPicList()->front());
  context->Add("viewType", PicViewType::Gallery);
  UIManager::Instance()->ShowWindow("Panel_PaintDetail", context);
}

void AddPictureWindows()
{
  WindowSamples::Add({
      {.window = "Panel_PaintDetail", .open = &ShowDetail},
      {.window = "Panel_PaintFinish", .comesOnly = "after a picture's last stroke"},
      {.window = "Panel_PaintFinishTransition", .comesOnly = "while a finished picture flies home"},
      {.window = "Panel_WallPaperFullView", .comesOnly = "over a finished wallpaper"},
  });
}

}  // namespace vessa
