#include "season/Panel_GotFlowerView.h"

namespace vessa {

void Panel_GotFlowerView::ShowView(const GameConfig::TbSeasonFlowerConfig*, SceneObject*,
                                   std::function<void()> onFinish)
{
  if (onFinish)
    onFinish();
}

}  // namespace vessa
