#include "app/Modules.h"

namespace vessa {

// Each stands in the Module.cpp of its folder.
void RegisterFramework();
void RegisterPaint();
void RegisterUi();

void RegisterModules()
{
  RegisterFramework();
  RegisterPaint();
  RegisterUi();
}

}  // namespace vessa
