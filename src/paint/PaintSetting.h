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

// Settings for opening and painting pictures. Some of them are set again whenever a picture is opened.
struct PaintSetting {
  bool kPaintTween = true;
  bool AllowPaintTween = true;  // whether rooms fill with an animation
  bool AllowUsePremultipliedLineTex = true;
  bool AllowBucket = false;
  RoomGroupSortType roomGroupSortType = RoomGroupSortType::MostRoomsFirst;
  RoomGroupHighlightBlinkType roomGroupHighlightBlinkType = RoomGroupHighlightBlinkType::None;
  RoomNumberShowType roomNumberShowType = RoomNumberShowType::Normal;
  float bgGrayFactor = 0;  // grey of unpainted rooms in the picture that was loaded last
  float paintScale_Min = 0.8f, paintScale_Max = 15;
  float paintScale_Min_APScene = 0.8f, paintScale_Max_APScene = 8;
  int paintHitCheckRadius = 102;
  bool UseNewResetLogic = false;
  bool CanUseClickPaintFunc = false;
  int currentGameClickPaintCount = 0;
  int currentGameCancelClickPaintCount = 0;
  std::shared_ptr<ClickPaintRecord> record;

  static constexpr float bucketFlyAnimationTime = 0.75f;

  void ApplyBgGrayFactorConfig(const std::string& text);  // a text that isn't a number counts as 0

  static PaintSetting& Get();
};

}  // namespace vessa
