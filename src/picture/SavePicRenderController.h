#pragma once

#include <memory>

#include "engine/scene/Camera.h"
#include "framework/SceneSingleton.h"
#include "framework/ScreenOpeners.h"

namespace vessa {

// Draws cards (UI templates) into images without showing them on the screen. One card at a time.
class SavePicRenderController : public SceneSingleton<SavePicRenderController> {
public:
  // The image is null if the template doesn't exist, another card is being drawn, or pictures on the card
  // weren't loaded in time.
  using OnFinish = std::function<void(std::shared_ptr<const Pixels> image)>;
  void RenderPic(const ScreenOpeners::Card& card, OnFinish onFinish);

  static Vec2Int CalcRenderSize(Vec2 size, bool useHighResolution);

protected:
  void OnInit() override {}

private:
  Routine Render(ScreenOpeners::Card card, OnFinish onFinish);

  bool m_isRenderingPic = false;
};

// Draws a card and passes the image to the phone. A loading mask covers the game meanwhile.
void RenderAndSendCard(const Tracked* owner, ScreenOpeners::ImagePlace place, const ScreenOpeners::Card& card,
                       const ScreenOpeners::Answer& onFinish);

}  // namespace vessa
