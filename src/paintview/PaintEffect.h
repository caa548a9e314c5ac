#pragma once

#include "engine/scene/Component.h"
#include "framework/Engine.h"

namespace vessa {

struct PaintRoomArgs;

// Plays a small burst in the room's colour wherever the player paints.
class PaintEffect : public Component {
public:
  void OnCreated() override;

private:
  void OnPaintRoom(const PaintRoomArgs& args);
  float CalcEffectSize() const;

  float effSize_Min = 1, effSize_Max = 1;  // scale of the burst at paintScaleSize_Min and paintScaleSize_Max
  float paintScaleSize_Min = 1, paintScaleSize_Max = 15;  // zoom range in which the size of the burst changes

  REFLECT_FIELDS(PaintEffect, effSize_Min, effSize_Max, paintScaleSize_Min, paintScaleSize_Max)
};

}  // namespace vessa
