#pragma once

#include "engine/widgets/TextureImage.h"
#include "framework/events/Finish.h"
#include "picture/frames/DetailFrameComp.h"
#include "ui/pictures/IRenderImageObject.h"

namespace vessa {

struct FrameRenderData {
  std::string picName;
  FrameType frameType{};
};

// A card for saving and sharing: a framed picture on a piece of wall that is just large enough.
class FrameRenderComp : public Component, public IRenderImageObject {
public:
  void SetData(const std::any& data, bool useHighResolution) override;  // data: a FrameRenderData
  Vec2 GetSize() const override { return GetObject().GetRect().Size(); }
  bool IsPictureLoadFinish() const override { return m_isloadFinish; }

private:
  Ref<DetailFrameComp> m_pictureRT;
  Ref<TextureImage> m_picImage;
  Ref<SceneObject> m_waterMarkObj;
  bool m_isloadFinish = false;

  REFLECT_FIELDS(FrameRenderComp, m_pictureRT, m_picImage, m_waterMarkObj)
};

}  // namespace vessa
