#include "engine/animation/BoneFollower.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/animation/MeshRenderer.h"
#include "engine/animation/Particles.h"
#include "engine/animation/SkeletonGraphic.h"
#include "engine/animation/SkeletonRenderer.h"
#include "engine/animation/StatePlayer.h"
#include "engine/animation/Trail.h"
#include "engine/scene/Camera.h"
#include "engine/scene/Canvas.h"
#include "engine/scene/ClipArea.h"
#include "engine/scene/Group.h"
#include "engine/scene/LayoutItem.h"
#include "engine/scene/MarginCover.h"
#include "engine/scene/Templates.h"
#include "engine/video/VideoReader.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/ColumnLayout.h"
#include "engine/widgets/GridLayout.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/RowLayout.h"
#include "engine/widgets/ScrollArea.h"
#include "engine/widgets/Slider.h"
#include "engine/widgets/Text.h"
#include "engine/widgets/TextField.h"
#include "engine/widgets/TextureImage.h"

namespace engine {

template <class... Classes>
static void RegisterAll()
{
  (Templates::Register<Classes>(), ...);
}

void Templates::RegisterEngine()
{
  RegisterAll<MarginCover, BoneFollower, Button, Camera, Canvas, ClipArea, ClipPlayer, ColumnLayout,
              GridLayout, Group, Image, LayoutItem, MeshRenderer, Particles, RowLayout, ScrollArea,
              SkeletonGraphic, SkeletonRenderer, Slider, StatePlayer, Text, TextField, TextureImage, Trail,
              VideoReader>();
}

}  // namespace engine
