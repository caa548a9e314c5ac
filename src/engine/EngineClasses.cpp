/*
 * Registers the engine's own component classes with Templates in a single call to RegisterEngine.
 * The headers stand here because each class must be complete where its Register is instantiated.
 */
#include "engine/BoneFollower.h"
#include "engine/Button.h"
#include "engine/Camera.h"
#include "engine/Canvas.h"
#include "engine/ClipArea.h"
#include "engine/ClipPlayer.h"
#include "engine/ColumnLayout.h"
#include "engine/GridLayout.h"
#include "engine/Group.h"
#include "engine/Image.h"
#include "engine/LayoutItem.h"
#include "engine/MarginCover.h"
#include "engine/MeshRenderer.h"
#include "engine/Particles.h"
#include "engine/RowLayout.h"
#include "engine/ScrollArea.h"
#include "engine/SkeletonGraphic.h"
#include "engine/SkeletonRenderer.h"
#include "engine/Slider.h"
#include "engine/StatePlayer.h"
#include "engine/Templates.h"
#include "engine/Text.h"
#include "engine/TextField.h"
#include "engine/TextureImage.h"
#include "engine/Trail.h"
#include "engine/VideoReader.h"

namespace engine {

// The fold over the comma calls Register once for each class, from left to right.
template <class... Classes>
static void RegisterAll()
{
  (Templates::Register<Classes>(), ...);
}

void Templates::RegisterEngine()
{
  // A new component class needs its header above and its name in this list, or this call leaves it
  // unregistered.
  RegisterAll<MarginCover, BoneFollower, Button, Camera, Canvas, ClipArea, ClipPlayer, ColumnLayout,
              GridLayout, Group, Image, LayoutItem, MeshRenderer, Particles, QuadCollider, RowLayout,
              ScrollArea, SkeletonGraphic, SkeletonRenderer, Slider, StatePlayer, Text, TextField,
              TextureImage, Trail, VideoReader>();
}

}  // namespace engine
