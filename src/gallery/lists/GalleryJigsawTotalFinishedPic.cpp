#include "gallery/lists/GalleryJigsawTotalFinishedPic.h"

#include <algorithm>

#include "engine/base/Log.h"

namespace vessa {

void GalleryJigsawTotalFinishedPic::SetPicture(const Pictures& pictures)
{
  auto* const image = dynamic_cast<TextureImage*>(GetGraphic());
  if (!image)
    return Log::Error("rawImage not found");
  m_pictures = pictures;
  const auto first = std::ranges::find_if(pictures, [](const auto& texture) { return texture != nullptr; });
  image->SetTexture(first == pictures.end() ? nullptr : *first);
  ApplyImmediate();
}

std::shared_ptr<Material> GalleryJigsawTotalFinishedPic::CreateMaterial()
{
  return std::make_shared<Material>("Game/UI/UIJigsaw4Pictures");
}

void GalleryJigsawTotalFinishedPic::OnApply(Material& material)
{
  static constexpr const char* names[] = {"_Tex0", "_Tex1", "_Tex2", "_Tex3"};
  for (int i = 0; i < int(m_pictures.size()); ++i)
    material.SetTexture(names[i], m_pictures[i]);
  material.SetVector("_TexShow", {float(m_pictures[0] != nullptr), float(m_pictures[1] != nullptr),
                                  float(m_pictures[2] != nullptr), float(m_pictures[3] != nullptr)});
  material.SetNumber("_Radius", m_cornerRaius);
  material.SetNumber("_Smooth", m_smooth);
}

}  // namespace vessa
