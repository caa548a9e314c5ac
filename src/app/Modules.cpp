#include "app/Modules.h"

namespace vessa {

// Each stands in the Module.cpp of its folder.
void RegisterFramework();
void RegisterUi();

void RegisterModules()
{
  RegisterFramework();
  RegisterUi();
}

}  // namespace vessa
