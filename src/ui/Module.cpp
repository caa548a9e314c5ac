#include "engine/Templates.h"
#include "ui/UICamera.h"

namespace vessa {

void RegisterUi()
{
  Templates::Register<UICamera>();
}

}  // namespace vessa
