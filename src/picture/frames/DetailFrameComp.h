#pragma once

#include <map>

#include "engine/scene/SceneObject.h"
#include "framework/events/Finish.h"

namespace vessa {

// A picture frame with its opening, for pictures of any shape.
class OneFrameComp : public Component {
public:
  Vec2 GetFrameSize() const { return GetObject().GetRect().Size(); }
  const SceneObject& GetOpening() const { return *m_picRoot; }
  void SetOpeningSize(Vec2 size);  // what stands around it stays as wide as it is

private:
  Ref<SceneObject> m_picRoot;

  REFLECT_FIELDS(OneFrameComp, m_picRoot)
};

// Puts one of the frames round a picture, which moves into its opening.
class DetailFrameComp : public Component {
public:
  // Returns the size of the whole. Without a frame the picture has all the room there is.
  Vec2 SetCurrentFrame(FrameType type, bool isWallPaper);
  FrameType GetCurrentType() const { return m_currentFrameType; }

  static const char* GetFrameTemplate(FrameType type);  // null: there is none

private:
  OneFrameComp* GetFrame(FrameType type);

  Ref<SceneObject> m_rect_outerMovePic;  // the picture's box
  FrameType m_currentFrameType = FrameType::none;
  std::map<FrameType, Ref<OneFrameComp>> m_frames;  // made when they are first wanted

  REFLECT_FIELDS(DetailFrameComp, m_rect_outerMovePic)
};

}  // namespace vessa
