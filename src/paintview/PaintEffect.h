#pragma once

#include "engine/scene/Component.h"
#include "framework/Engine.h"

namespace vessa {

struct PaintRoomArgs;

// A small burst in the colour of each painted room, where it was touched.
class PaintEffect : public Component {
public:
  void OnCreated() override;

private:
  void OnPaintRoom(const PaintRoomArgs& args);
  float CalcEffectSize() const;

  float effSize_Min = 1, effSize_Max = 1;                 // far out and near
  float paintScaleSize_Min = 1, paintScaleSize_Max = 15;  // the zoom at which that is

  REFLECT_FIELDS(PaintEffect, effSize_Min, effSize_Max, paintScaleSize_Min, paintScaleSize_Max)
};

}  // namespace vessa
