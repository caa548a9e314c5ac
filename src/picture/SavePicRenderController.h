#pragma once

#include <memory>

#include "engine/scene/Camera.h"
#include "framework/SceneSingleton.h"
#include "framework/ScreenOpeners.h"

namespace vessa {

// Draws cards into images, unseen: only a camera of its own sees them. One at a time.
class SavePicRenderController : public SceneSingleton<SavePicRenderController> {
public:
  // Null: there is no such template, another card is being drawn, or its pictures didn't come in time.
  using OnFinish = std::function<void(std::shared_ptr<const Pixels> image)>;
  void RenderPic(const ScreenOpeners::Card& card, OnFinish onFinish);

  static Vec2Int CalcRenderSize(Vec2 size, bool useHighResolution);

protected:
  void OnInit() override {}

private:
  Routine Render(ScreenOpeners::Card card, OnFinish onFinish);

  bool m_isRenderingPic = false;
};

// Hands cards to the phone, with a mask over the game meanwhile.
void RenderAndSendCard(const Tracked* owner, ScreenOpeners::ImagePlace place, const ScreenOpeners::Card& card,
                       const ScreenOpeners::Answer& onFinish);

}  // namespace vessa
