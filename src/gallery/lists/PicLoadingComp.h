#pragma once

#include <optional>

#include "engine/scene/Group.h"
#include "engine/scene/SceneObject.h"
#include "framework/Engine.h"
#include "ui/pictures/IPicLoading.h"

namespace vessa {

// Placeholder for a picture that is loading. It only fades out if it was visible for at least 0.3 s,
// otherwise it disappears at once. If another call interrupts a fade, the first callback isn't called.
class PicLoadingComp : public Component, public IPicLoading {
public:
  void ShowLoading(bool ani, std::function<void()> onfinish = {}) override;
  void HideLoading(bool ani, std::function<void()> onfinish = {}) override;

private:
  Ref<Group> m_canvasGroup;
  std::optional<double> m_shownSince;
  Sequence m_tween;

  REFLECT_FIELDS(PicLoadingComp, m_canvasGroup)
};

}  // namespace vessa
