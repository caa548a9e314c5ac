#pragma once

#include <gtest/gtest.h>

#include "app/GameManager.h"
#include "app/Modules.h"
#include "data/DataHelper.h"
#include "data/GamePrefs.h"
#include "framework/ScreenOpeners.h"
#include "framework/events/Opening.h"
#include "framework/events/Settings.h"
#include "net/NetConfigDataLoadHelper.h"
#include "net/NetDataHelper.h"
#include "paint/PaintController.h"
#include "ui/windows/UIManager.h"

namespace vessa {

// How the phone interrupts the game during a test.
enum class Call : std::int32_t { Pause, LostFocus, Quit };

struct OwnRun {
  explicit OwnRun(const RunOptions& options) : run(options) {}
  Application run;
};

// Runs the game without the tutorial and the guide to the hint button. Can finish pictures quickly.
struct PictureGame {
  explicit PictureGame(Application& app) : app(app)
  {
    RegisterModules();
    EXPECT_TRUE(app.Start("Game"));
    GameManager::Instance();
    GamePrefs::SetBool(GamePrefsKey::IsNeedShowNewUserGuide, false);
    GamePrefs::SetBool(GamePrefsKey::HasTipHintToolSpecialAni, true);
  }
  bool WaitForWindow(const std::string& name)
  {
    return app.StepUntil([&] {
      const BaseWindow* const window = UIManager::Instance()->GetWindow(name);
      return window && window->IsShown() && !window->IsLock();
    });
  }
  void Finish(const std::string& picture)
  {
    ASSERT_TRUE(app.StepUntil([&] { return DataHelper::GetGenericPicData(picture) != nullptr; }));
    ScreenOpeners::StartPicture(picture, false);
    ASSERT_TRUE(WaitForWindow("Panel_PaintView"));
    PaintAll();
  }
  static void PaintAll()
  {
    PaintController& painting = *PaintController::Instance();
    for (const RoomGroupPtr& group : painting.GetCurrentPaintTextureData()->roomGroups)
      painting.PaintRoomGroup(group->groupID, false, {});
  }
  static bool IsOfStory(const std::string& picture)
  {
    const FeaturePicInfo* const feature = NetDataHelper::GetPicFeaturePicInfo(picture);
    return feature && feature->type == FeatureThemeType::Books;
  }
  // Returns the first downloadable wallpaper that isn't part of a story.
  std::string FindWallpaper() { return FindPicture(&DataHelper::IsWallpaperPic); }
  std::string FindPicture(const std::function<bool(const std::string&)>& fits)
  {
    // Waits until the gallery has loaded its list.
    EXPECT_TRUE(app.StepUntil(
        [] { return NetDataHelper::GetNetPictureList(0) && !NetDataHelper::IsNeedRequestData(0); }));
    for (std::size_t looked = 0;;) {
      const auto& list = *NetDataHelper::GetNetPictureList(0);
      const auto found = std::ranges::find_if(list, [&](const std::string& picture) {
        return fits(picture) && !IsOfStory(picture) && !DataHelper::IsBuiltinPicData(picture);
      });
      if (found != list.end())
        return *found;
      if (std::exchange(looked, list.size()) == list.size()) {
        ADD_FAILURE() << "no picture fits";
        return "";
      }
      bool isLoaded = false;
      const Tracked owner;
      NetConfigDataLoadHelper::LoadGalleryPictureListByScrollUp(&owner, 0, "",
                                                                [&](auto, auto) { isLoaded = true; });
      app.StepUntil([&] { return isLoaded; });
    }
  }
  static void ShowLarge(const std::string& picture)
  {
    const auto context = std::make_shared<UIWindowContextData>();
    context->Add("picName", picture);
    context->Add("viewType", PicViewType::MyPaint);
    UIManager::Instance()->ShowWindow("Panel_PaintDetail", context);
  }

  Application& app;
};

struct PictureRun : testing::Test, Tracked, private OwnRun, public PictureGame {
  explicit PictureRun(const RunOptions& options = {}) : OwnRun(options), PictureGame(run) {}
};

}  // namespace vessa
