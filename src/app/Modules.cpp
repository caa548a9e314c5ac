#include "app/Modules.h"

namespace vessa {

// Each stands in the Module.cpp of its folder.
void RegisterFramework();

void RegisterModules()
{
  RegisterFramework();
}

}  // namespace vessa
