#include <memory>

#include "data/DataHelper.h"
#include "devtools/WindowSamples.h"
#include "engine/drawing/Resources.h"
#include "framework/events/Opening.h"
#include "picture/Panel_ShareAndSaveView.h"
#include "picture/more/Panel_MoreBtnTipView.h"
#include "ui/windows/UIManager.h"

namespace vessa {

static void ShowDetail()
{
  const auto context = std::make_shared<UIWindowContextData>();
  context->Add("picName", DataHelper::GetBuiltinPicList()->front());
  context->Add("viewType", PicViewType::Gallery);
  UIManager::Instance()->ShowWindow("Panel_PaintDetail", context);
}

static void ShowSheet()
{
  const std::string picName = DataHelper::GetBuiltinPicList()->front();
  Panel_ShareAndSaveView::ShowView({.picName = picName,
                                    .iswallPaper = DataHelper::IsWallpaperPic(picName),
                                    .actionType = Panel_ShareAndSaveView::ActionType::share,
                                    .picture = Resources::GetTexture("Builtin/ImageIcons/" + picName)});
}

static void ShowMore()
{
  const SceneObject& main = UIManager::Instance()->GetWindow("GameMainWindow")->GetObject();
  const auto nothing = [] {};
  Panel_MoreBtnTipView::ShowView(*main.Find("item_Mine"), nothing, nothing);
}

void AddPictureWindows()
{
  WindowSamples::Add({
      {.window = "Panel_JigsawDetail", .comesOnly = "with a finished jigsaw"},
      {.window = "Panel_JigsawFinish", .comesOnly = "after a piece of a jigsaw"},
      {.window = "Panel_MoreBtnTipView", .open = &ShowMore},
      {.window = "Panel_PaintDetail", .open = &ShowDetail},
      {.window = "Panel_FinishTransView", .comesOnly = "after the last stroke in a story"},
      {.window = "Panel_PaintFinish", .comesOnly = "after a picture's last stroke"},
      {.window = "Panel_PaintFinishTransition", .comesOnly = "while a finished picture flies home"},
      {.window = "Panel_ShareAndSaveView", .open = &ShowSheet},
      {.window = "Panel_StoryFinish", .comesOnly = "after the last stroke in a story"},
      {.window = "Panel_WallPaperFullView", .comesOnly = "over a finished wallpaper"},
  });
}

}  // namespace vessa
