#include "picture/frames/FrameRenderComp.h"

#include "data/DataHelper.h"
#include "paint/CacheExtension.h"

namespace vessa {

void FrameRenderComp::SetData(const std::any& data, bool)
{
  m_isloadFinish = false;
  const auto* const framed = std::any_cast<FrameRenderData>(&data);
  if (!framed)
    return;
  const bool isWallPaper = DataHelper::IsWallpaperPic(framed->picName);
  const Vec2 wall = GetSize() - m_pictureRT->GetObject().GetRect().Size();
  GetObject().SetSize(wall + m_pictureRT->SetCurrentFrame(framed->frameType, isWallPaper));
  m_waterMarkObj->SetActive(!DataHelper::IsPicRemoveWatermark(framed->picName));
  CacheExtension::SetTexture(m_picImage.Get(), nullptr);
  if (framed->picName.empty())
    return;
  const PictureRequest request{.picNameID = framed->picName,
                               .type = PicTextureType::Paint_High,
                               .aspect = ToAspect(isWallPaper),
                               .priority = LoadPriority::High};
  CacheExtension::LoadPicture(m_picImage.Get(), request, [this](auto picture, const auto&) {
    m_isloadFinish = picture != nullptr;
    CacheExtension::SetTexture(m_picImage.Get(), std::move(picture));
  });
}

}  // namespace vessa
