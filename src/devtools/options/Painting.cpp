/*
 * Adds options that paint the open picture or mark any picture as finished by its name. Painting
 * is left to GameHelper, while SaveOnePicFinished() writes the save itself and then notifies the
 * listeners.
 */
#include <memory>
#include <stdexcept>

#include "app/GameHelper.h"
#include "data/DataHelper.h"
#include "data/PlayerDataProxy.h"
#include "devtools/DebugOptions.h"
#include "framework/events/Paint.h"
#include "paint/PaintRuntimeData.h"

namespace vessa {

// Marks a picture as finished in the player's save. No painted areas are stored.
static void SaveOnePicFinished(const std::string& picName)
{
  // Keeps a mistyped name out of the player's save.
  if (!DataHelper::GetGenericPicData(picName))
    throw std::runtime_error("No picture is called '" + picName + "'");
  PlayerDataProxy::Get()->SaveFinishedPicBySync(picName, "");
  // Raised after the save call, as listeners are told of a finished picture. The time and the
  // counts are fixed sample numbers, and runtimeData is a new object, so listeners don't receive a
  // null pointer.
  GameResponse::Paint::onSavePaintedData.Raise({.picNameID = picName,
                                                .isFinishPaint = true,
                                                .totalPaintTime = 100,
                                                .totalUseHintCount = 1,
                                                .totalUseBucketCount = 1,
                                                .runtimeData = std::make_shared<PaintRuntimeData>()});
}

void AddPaintingOptions()
{
  using enum DebugCategory;
  using Button = DebugOption::Button;
  DebugOptions::Add({
      {Base, 20, "AutoPaintAll", "自动涂完整幅图片", Button{&GameHelper::AutoPaintAll}},
      {Base, 21, "AutoPaintCurrentSelectedGroup", "自动涂完当前颜色",
       Button{&GameHelper::AutoPaintCurrentSelectedGroup}},
      {Base, 22, "SaveOnePicFinished", "将图片记为已完成", DebugOption::Text{{}, &SaveOnePicFinished}},
  });
}

}  // namespace vessa
