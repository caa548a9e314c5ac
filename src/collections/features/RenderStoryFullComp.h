#pragma once

#include "engine/widgets/TextureImage.h"
#include "framework/ScreenOpeners.h"
#include "ui/pictures/IRenderImageObject.h"
#include "ui/texts/ImageText.h"

namespace vessa {

// A page of a story as an image for saving and sharing: the picture, its title and the whole text. The height
// adapts to the content.
class RenderStoryFullComp : public Component, public IRenderImageObject {
public:
  static ScreenOpeners::Card MakeCard(const std::string& picName);

  void SetData(const std::any& data, bool useHighResolution) override;  // data: the picture's name
  Vec2 GetSize() const override;
  bool IsPictureLoadFinish() const override { return m_rawImage_finishPic->GetTexture() != nullptr; }

private:
  void LoadPicture(const std::string& picName, bool isHigh);

  Ref<SceneObject> m_content;
  Ref<TextureImage> m_rawImage_finishPic;
  Ref<ImageText> m_picTitle, m_finishDes;
  Ref<Text> m_story;

  REFLECT_FIELDS(RenderStoryFullComp, m_content, m_rawImage_finishPic, m_picTitle, m_finishDes, m_story)
};

}  // namespace vessa
