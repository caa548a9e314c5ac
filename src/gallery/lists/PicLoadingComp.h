#pragma once

#include <optional>

#include "engine/scene/Group.h"
#include "engine/scene/SceneObject.h"
#include "framework/Engine.h"
#include "ui/pictures/IPicLoading.h"

namespace vessa {

// Stands in for a picture that is on its way. It fades out only if it was there long enough to be seen.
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
