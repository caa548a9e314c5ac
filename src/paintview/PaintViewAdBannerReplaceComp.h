#pragma once

#include "engine/scene/SceneObject.h"
#include "ui/windows/WindowListener.h"

namespace vessa {

enum class UICustomAdType : std::int32_t;

// Fills the room below the palette that is kept for a banner, while there is none.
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
