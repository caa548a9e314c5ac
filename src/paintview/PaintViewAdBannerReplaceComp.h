#pragma once

#include "engine/scene/SceneObject.h"
#include "ui/windows/WindowListener.h"

namespace vessa {

enum class UICustomAdType : std::int32_t;

// While no banner ad is available, fills the space that is reserved for one below the palette.
class PaintViewAdBannerReplaceComp : public WindowListener {
public:
  void OnWindowInit() override;
  void OnWindowBeforeShow(UIWindowContextData*) override { Refresh(); }

private:
  void OnAdReadyChanged(bool isReady, UICustomAdType type);
  void Refresh();

  Ref<SceneObject> m_content;

  REFLECT_FIELDS_FROM(PaintViewAdBannerReplaceComp, WindowListener, m_content)
};

}  // namespace vessa
