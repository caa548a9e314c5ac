#include "engine/Templates.h"
#include "ui/GridView.h"
#include "ui/PageView.h"
#include "ui/UICamera.h"

namespace vessa {

template <class... Classes>
static void RegisterClasses()
{
  (Templates::Register<Classes>(), ...);
}

void RegisterUi()
{
  RegisterClasses<GridView, PageView, PageViewItem, ScrollView, ScrollViewItem, UICamera>();
}

}  // namespace vessa
