#pragma once

#include <cstdint>
#include <optional>

#include "data/HeldProps.h"
#include "data/Props.h"
#include "engine/base/Curve.h"
#include "rewards/AniPropInofComp.h"
#include "rewards/CounterWindow.h"

namespace vessa {

// Lets new hints, video tokens and buckets fly to their counters, whose numbers then increase. They start
// from the window below if that is an IPropStartWindow. A touch completes all flights at once.
class RewardAniWindow : public CounterWindow {
public:
  // Shows all hints, tokens and buckets that the counters don't include yet, also those that are added during
  // the animation.
  static RewardAniWindow* ShowView();
  static bool HasWork();  // whether the counters lack any hints, tokens or buckets

  void OnInitProperty(UIWindowProperty& property) override;
  void OnBeforeShow(UIWindowContextData* showData) override;
  void OnAfterShow(UIWindowContextData* showData) override;
  void OnClickBgMask() override { m_flights.Complete(); }
  void OnBeforeHide(UIWindowContextData* hideData) override;
  void OnAfterHide(UIWindowContextData* hideData) override;

private:
  struct Flight;

  AniPropInofComp& GetCounter(PropType type) const;
  void ShowCounts();
  void FlyIn();
  void AddFlight(const Flight& flight, float at);

  Ref<AniPropInofComp> m_hint, m_token, m_bucket;
  Ref<SceneObject> m_items, m_rect_spawn;
  // Curves over the progress of a flight, from 0 to 1: fraction of the horizontal and vertical distance, size
  // factor, opacity.
  Curve m_curve_posX, m_curve_posY, m_curve_scale, m_curve_alpha;
  float m_duration = 1;

  std::optional<HeldProps> m_held;
  Ref<BaseWindow> m_start;  // window from which the icons have started
  Sequence m_flights;

  REFLECT_FIELDS_FROM(RewardAniWindow, CounterWindow, m_hint, m_token, m_bucket, m_items, m_rect_spawn,
                      m_curve_posX, m_curve_posY, m_curve_scale, m_curve_alpha, m_duration)
};

}  // namespace vessa
