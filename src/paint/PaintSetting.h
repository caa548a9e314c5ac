#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "framework/Engine.h"

namespace vessa {

struct ClickPaintRecord;

enum class RoomGroupSortType : std::int32_t {
  TotalAreaFirst,
  FewestRoomsFirst,
  MostRoomsFirst,
  AverageAreaFirst
};
enum class RoomGroupHighlightBlinkType : std::int32_t { None, EveryTime, EveryTimeNotSame, Once };
enum class RoomNumberShowType : std::int32_t { Normal, AlwaysShowBigNumber };

// How pictures are opened and painted. The opening of a picture sets most of it anew.
struct PaintSetting {
  bool kPaintTween = true;
  bool AllowPaintTween = true;  // rooms fill with an animation
  bool AllowUsePremultipliedLineTex = true;
  bool AllowBucket = false;
  RoomGroupSortType roomGroupSortType = RoomGroupSortType::MostRoomsFirst;
  RoomGroupHighlightBlinkType roomGroupHighlightBlinkType = RoomGroupHighlightBlinkType::None;
  RoomNumberShowType roomNumberShowType = RoomNumberShowType::Normal;
  float bgGrayFactor = 0;  // of the picture that was made last; each keeps its own
  float paintScale_Min = 0.8f, paintScale_Max = 15;
  float paintScale_Min_APScene = 0.8f, paintScale_Max_APScene = 8;
  int paintHitCheckRadius = 102;
  bool UseNewResetLogic = false;
  bool CanUseClickPaintFunc = false;
  int currentGameClickPaintCount = 0;
  int currentGameCancelClickPaintCount = 0;
  std::shared_ptr<ClickPaintRecord> record;

  static constexpr float bucketFlyAnimationTime = 0.75f;

  void ApplyBgGrayFactorConfig(const std::string& text);  // 0 where it is no number

  static PaintSetting& Get();  // of this run
};

}  // namespace vessa
