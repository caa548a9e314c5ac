#include "ui/pictures/PackageImages.h"

namespace vessa {

template <>
std::shared_ptr<Sprite> PackageImage<Image, Sprite>::Read(const Image& image)
{
  return image.GetSprite();
}

template <>
void PackageImage<Image, Sprite>::Write(Image& image, std::shared_ptr<Sprite> sprite)
{
  image.SetSprite(std::move(sprite));
}

template <>
std::shared_ptr<Texture> PackageImage<TextureImage, Texture>::Read(const TextureImage& image)
{
  return image.GetTexture();
}

template <>
void PackageImage<TextureImage, Texture>::Write(TextureImage& image, std::shared_ptr<Texture> texture)
{
  image.SetTexture(std::move(texture));
}

template <class Element, class Asset>
void PackageImage<Element, Asset>::LoadImage(const std::string& imageName, const std::string& packageName)
{
  Init();
  ReleaseImage();
  Game::ResourceManager* const manager = Game::ResourceManager::Instance();
  if (!m_image || !manager || imageName.empty() || packageName.empty())
    return;
  m_loaded = manager->LoadSync<Asset>(imageName, packageName);
  Write(*m_image, m_loaded);
}

template <class Element, class Asset>
void PackageImage<Element, Asset>::LoadImageAsync(const std::string& imageName,
                                                  const std::string& packageName)
{
  Init();
  ReleaseImage();
  Game::ResourceManager* const manager = Game::ResourceManager::Instance();
  if (!m_image || !manager || imageName.empty())
    return;
  m_wanted = imageName;
  manager->LoadAsync<Asset>(this, imageName, packageName, [this, imageName](std::shared_ptr<Asset> asset) {
    if (m_wanted != imageName)
      return;
    m_wanted.clear();
    m_loaded = std::move(asset);
    Write(*m_image, m_loaded);
  });
}

template <class Element, class Asset>
void PackageImage<Element, Asset>::SetNativeSize()
{
  if (HasSprite())
    m_image->SetNativeSize();
}

template <class Element, class Asset>
void PackageImage<Element, Asset>::ReleaseImage()
{
  m_wanted.clear();
  const std::shared_ptr<Asset> loaded = std::exchange(m_loaded, nullptr);
  if (loaded && m_image && Read(*m_image) == loaded)
    Write(*m_image, nullptr);
}

template class PackageImage<Image, Sprite>;
template class PackageImage<TextureImage, Texture>;

}  // namespace vessa
