#pragma once

#include "framework/events/Hub.h"

namespace vessa {

// Raised by the palette when a colour is selected, and when the player touches the selected colour again
// (isRepeat).
struct ClickColorBlockArgs {
  enum class TriggerType : std::int32_t { Manual, FirstAutoSelected, AutoSelected };

  bool isRepeat = false;
  int groupId = 0;
  TriggerType triggerType{};
};
// Raised when the player uses a hint. PaintHint then moves the view to an area of the given colour.
struct ClickHelpGameArgs {
  struct HintFinishArgs {
    bool success = false;
  };

  int groupId = 0;
  std::function<void(const HintFinishArgs&)> onHintFinish;
  bool isPaidByVideo = false;
};
// Raised when the player uses the bucket. The bucket can also paint areas of other colours than the selected
// one, groupId.
struct UseBucketArgs {
  int groupId = 0;
  bool isPaidByVideo = false;
};
// Raised for each area that the bucket paints. PaintController chooses the largest area that is left of the
// given colour.
struct UseQuickPainterArgs {
  int groupId = 0;
  std::function<void(bool success)> onResult;
};
struct ClickResetEventArgs {};
// The part of the screen between the bars of the painting screen, into which the picture has to fit.
struct PaintAreaRectangleChanegedArgs {
  Rect screenRect;
  Rect screenRect_withoutTopUI;
};
// Raised when the player chooses another pattern for the areas of the selected colour.
struct PaintHighlightTextureIndexSelectArgs {
  int index = 0;
};
struct PaintHighlightTextureSelectArgs {
  std::string paintHighlightTextureName;
  Color paintHighlightTextureColor;
};
struct FinishNewUserGuideArgs {};
struct CallPaintViewRefreshPropCountArgs {};
struct CallRefreshPaintStoreBtnArgs {};

// Events of the painting screen
namespace UIBridge {

HUB_EVENT Event<UseBucketArgs> onUseBucket;
HUB_EVENT Event<UseQuickPainterArgs> onUseQuickPainter;
HUB_EVENT Event<PaintHighlightTextureIndexSelectArgs> onPaintHighlightTextureIndexSelect;
HUB_EVENT Event<ClickColorBlockArgs> onClickColorBlock;
HUB_EVENT Event<PaintHighlightTextureSelectArgs> onPaintHighlightTextureSelect;
HUB_EVENT Event<ClickHelpGameArgs> onClickHelpGame;
HUB_EVENT Event<ClickResetEventArgs> onClickResetEvent;
HUB_EVENT Event<CallPaintViewRefreshPropCountArgs> onCallPaintViewRefreshPropCount;
HUB_EVENT Event<CallRefreshPaintStoreBtnArgs> onCallRefreshPaintStoreBtn;
HUB_EVENT Event<FinishNewUserGuideArgs> onFinishNewUserGuide;
HUB_EVENT Event<PaintAreaRectangleChanegedArgs> onPaintAreaRectangleChanged;
HUB_EVENT Event<> onPaintSettingChange_ClickPaint;
HUB_EVENT Event<int> onClickPaintRemainCountChange;
HUB_EVENT Event<int> onClickPaintCollectEnergyChange;
HUB_EVENT Event<> OnBucketGuideBeforeShow;
HUB_EVENT Event<bool> OnBucketGuide;
HUB_EVENT Event<> OnPaintViewHide;

}  // namespace UIBridge

}  // namespace vessa
