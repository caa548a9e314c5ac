#include "framework/StartUp.h"
#include "packages/GamePackageLoader.h"

namespace vessa {

void RegisterPackages()
{
  StartUp::Fill<GamePackageLoader>(StartUpStep::GamePackageLoader);
}

}  // namespace vessa
