#pragma once

#include "engine/drawing/RenderTarget.h"
#include "engine/widgets/TextureImage.h"
#include "framework/Engine.h"

namespace vessa {

// Shows a blurred picture of what lies behind its window, on the TextureImage of its object. The picture is
// taken each time the object appears, and doesn't change while it is visible.
class UIFrostedGlass : public Component {
public:
  void OnEnabled() override { m_isOld = true; }
  void OnLateFrame() override;
  void OnDisabled() override;

private:
  void TakePicture();

  std::shared_ptr<RenderTarget> m_picture;
  bool m_isOld = true;
  unsigned m_seenMoves = 0;

  REFLECT_FIELDS(UIFrostedGlass)
};

}  // namespace vessa
