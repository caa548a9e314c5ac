#include "engine/scene/Templates.h"
#include "paint/APAnimPlayer.h"
#include "paint/APScene.h"
#include "paint/PaintAutoSaver.h"
#include "paint/PaintController.h"

namespace vessa {

void RegisterPaint()
{
  Templates::Register<APAnimPlayer_Active>();
  Templates::Register<APAnimPlayer_Animation>();
  Templates::Register<APAnimPlayer_Animator>();
  Templates::Register<APAnimPlayer_Material>();
  Templates::Register<APAnimPlayer_Particle>();
  Templates::Register<APAnimPlayer_Skeletal>();
  Templates::Register<APAreaMark>();
  Templates::Register<APPart>();
  Templates::Register<APRoot>();
  Templates::Register<PaintAutoSaver>();
  Templates::Register<PaintController>();
  Templates::Register<PaintRoomAnimation>();
}

}  // namespace vessa
