#include "app/Modules.h"

namespace vessa {

// Each stands in the Module.cpp of its folder.
void RegisterFramework();
void RegisterPaint();
void RegisterSample();
void RegisterUi();

void RegisterModules()
{
  RegisterFramework();
  RegisterPaint();
  RegisterSample();
  RegisterUi();
}

}  // namespace vessa
