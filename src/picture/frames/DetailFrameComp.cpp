#include "picture/frames/DetailFrameComp.h"

#include "engine/scene/Templates.h"
#include "framework/events/Finish.h"
#include "picture/DetailViewLayoutUtil.h"

namespace vessa {

void OneFrameComp::SetOpeningSize(Vec2 size)
{
  GetObject().SetSize(size + GetFrameSize() - m_picRoot->GetRect().Size());
}

const char* DetailFrameComp::GetFrameTemplate(FrameType type)
{
  switch (type) {
    case FrameType::normal:
      return "ui/PictureFrame_normal";
    case FrameType::yellow:
      return "ui/PictureFrame_yellow";
    case FrameType::blue:
      return "ui/PictureFrame_blue";
    default:
      return nullptr;
  }
}

OneFrameComp* DetailFrameComp::GetFrame(FrameType type)
{
  const char* const path = GetFrameTemplate(type);
  Ref<OneFrameComp>& frame = m_frames[type];
  if (SceneObject* const object = path && !frame ? Templates::Make(path, GetObject()) : nullptr)
    frame = object->Get<OneFrameComp>();
  return frame.Get();
}

Vec2 DetailFrameComp::SetCurrentFrame(FrameType type, bool isWallPaper)
{
  m_currentFrameType = type;
  for (const auto& [_, frame] : m_frames) {
    if (frame)
      frame->GetObject().SetActive(false);
  }
  OneFrameComp* const frame = GetFrame(type);
  if (frame) {
    frame->GetObject().SetActive(true);
    frame->SetOpeningSize(DetailViewLayoutUtil::GetNormalPicSize(isWallPaper));
  }
  const SceneObject& place = frame ? frame->GetOpening() : GetObject();
  m_rect_outerMovePic->SetSize(place.GetRect().Size());
  m_rect_outerMovePic->SetWorldPosition(place.GetWorldPosition());
  return frame ? frame->GetFrameSize() : place.GetRect().Size();
}

}  // namespace vessa
