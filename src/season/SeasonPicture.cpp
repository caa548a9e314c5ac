#include "season/SeasonPicture.h"

#include "engine/base/Format.h"
#include "engine/drawing/Resources.h"
#include "engine/widgets/TextureImage.h"
#include "season/SeasonMgr.h"

namespace vessa {

void SeasonPicture::RefreshSkin(bool)
{
  constexpr const char* seasons[] = {"winter", "spring", "summer", "autumn"};
  const std::string path =
      Format("textures/{0}/{1}-{2}", m_picture, seasons[SeasonMgr::Instance()->GetTimeOfYear()],
             m_currentSkinType == UISkinType::DarkMode ? "evening" : "day");
  const UISkinType skin = m_currentSkinType;
  Resources::LoadTexture(this, path, [this, skin](std::shared_ptr<Texture> texture) {
    TextureImage* const image = GetObject().Get<TextureImage>();
    if (image && texture && skin == m_currentSkinType)
      image->SetTexture(std::move(texture));
  });
}

}  // namespace vessa
