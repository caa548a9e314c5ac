#include "engine/kit/CheckTexts.h"

namespace engine {

std::vector<std::string> CheckTexts(const SceneObject&)
{
  return {};
}

}  // namespace engine
