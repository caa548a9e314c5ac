#pragma once

#include <map>

#include "engine/scene/SceneObject.h"
#include "framework/events/Finish.h"

namespace vessa {

// A picture frame whose opening adapts to the picture's size.
class OneFrameComp : public Component {
public:
  Vec2 GetFrameSize() const { return GetObject().GetRect().Size(); }
  const SceneObject& GetOpening() const { return *m_picRoot; }
  void SetOpeningSize(Vec2 size);  // resizes the frame around the opening; the border keeps its width

private:
  Ref<SceneObject> m_picRoot;

  REFLECT_FIELDS(OneFrameComp, m_picRoot)
};

// Puts a frame around a picture and moves the picture into the frame's opening.
class DetailFrameComp : public Component {
public:
  // Returns the size of the framed picture. Without a frame, the picture fills the available space.
  Vec2 SetCurrentFrame(FrameType type, bool isWallPaper);
  FrameType GetCurrentType() const { return m_currentFrameType; }

  static const char* GetFrameTemplate(FrameType type);  // null for FrameType::none

private:
  OneFrameComp* GetFrame(FrameType type);

  Ref<SceneObject> m_rect_outerMovePic;  // box that contains the picture
  FrameType m_currentFrameType = FrameType::none;
  std::map<FrameType, Ref<OneFrameComp>> m_frames;  // created on first use

  REFLECT_FIELDS(DetailFrameComp, m_rect_outerMovePic)
};

}  // namespace vessa
