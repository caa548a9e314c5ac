#pragma once

#include <functional>

#include "config/TableRows.h"
#include "framework/Engine.h"

namespace engine {
class SceneObject;
}

namespace vessa {

// A flower has bloomed: it comes forward, then flies to the shelves.
class Panel_GotFlowerView {
public:
  // "button" is where it flies; onFinish comes once, for whatever reason it ends.
  static void ShowView(const GameConfig::TbSeasonFlowerConfig* row, SceneObject* button,
                       std::function<void()> onFinish);
};

}  // namespace vessa
