#include "engine/Canvas.h"
#include "engine/ClipArea.h"
#include "engine/ColumnLayout.h"
#include "engine/GridLayout.h"
#include "engine/Group.h"
#include "engine/Image.h"
#include "engine/LayoutItem.h"
#include "engine/RowLayout.h"
#include "engine/Templates.h"
#include "engine/Text.h"
#include "engine/TextureImage.h"

namespace engine {

template <class... Classes>
static void RegisterAll()
{
  (Templates::Register<Classes>(), ...);
}

void Templates::RegisterEngine()
{
  RegisterAll<Canvas, ClipArea, ColumnLayout, GridLayout, Group, Image, LayoutItem, RowLayout, Text,
              TextureImage>();
}

}  // namespace engine
