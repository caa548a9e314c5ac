#include "paintview/PaintEffect.h"

#include <algorithm>

#include "engine/scene/SceneObject.h"
#include "framework/GameStatus.h"
#include "framework/events/Paint.h"
#include "framework/pools/BaseEffect.h"
#include "framework/pools/PoolManager.h"
#include "paint/PaintRuntimeData.h"

namespace vessa {

static const std::string kTemplatePath_PaintEff = "effects/PaintBurst";

void PaintEffect::OnCreated()
{
  PoolManager::Instance()->PreInitPool(kTemplatePath_PaintEff);
  Subscribe(GameResponse::Paint::onPaintRoom, &PaintEffect::OnPaintRoom);
}

float PaintEffect::CalcEffectSize() const
{
  const float range = paintScaleSize_Max - paintScaleSize_Min;
  const float share = range == 0 ? 0 : (GetObject().GetScale().x - paintScaleSize_Min) / range;
  return Lerp(effSize_Min, effSize_Max, std::clamp(share, 0.0f, 1.0f));
}

void PaintEffect::OnPaintRoom(const PaintRoomArgs& args)
{
  const RuntimeRoom* const room = args.runtimeData->GetRoom(args.roomID);
  if (GameStatus::isNowPaintintByTestTools || args.result != PaintResultType::Success || !room)
    return;
  auto* const effect = dynamic_cast<BaseEffect*>(PoolManager::Instance()->TakeOut(kTemplatePath_PaintEff));
  if (!effect)
    return;
  constexpr float brighter = 1.12f;
  effect->SetColor({room->color.r * brighter, room->color.g * brighter, room->color.b * brighter, 1});
  effect->GetObject().SetWorldPosition({args.triggerdWorldPos.x, args.triggerdWorldPos.y, -1});
  effect->GetObject().SetScale(CalcEffectSize());
  effect->Play();
}

}  // namespace vessa
