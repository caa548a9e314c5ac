#pragma once

#include "engine/widgets/Image.h"
#include "engine/widgets/TextureImage.h"
#include "packages/ResourceManager.h"
#include "ui/screen/BaseUIComponent.h"

namespace vessa {

// Shows assets of packages by their names, on an image beside it. What somebody else has put there stays.
template <class Element, class Asset>
class PackageImage : public BaseUIComponent {
public:
  // An empty name only gives back what is there.
  void LoadImage(const std::string& imageName,
                 const std::string& packageName = Game::ResourceManager::DefaultPackage);
  // The same without a halt: it comes in a later frame. Until then nothing shows.
  void LoadImageAsync(const std::string& imageName, const std::string& packageName);
  bool HasSprite() const { return m_image && Read(*m_image); }
  void SetNativeSize();
  void ReleaseImage();

  void OnDestroyed() override { ReleaseImage(); }

protected:
  void OnInit() override { m_image = GetObject().Get<Element>(); }

private:
  static std::shared_ptr<Asset> Read(const Element& image);
  static void Write(Element& image, std::shared_ptr<Asset> asset);

  Ref<Element> m_image;
  std::string m_wanted;             // on its way
  std::shared_ptr<Asset> m_loaded;  // by this component
};

class ImageLoadSpriteComp : public PackageImage<Image, Sprite> {
  REFLECT_FIELDS_FROM(ImageLoadSpriteComp, BaseUIComponent)
};

class RawImageLoadTextureComp : public PackageImage<TextureImage, Texture> {
  REFLECT_FIELDS_FROM(RawImageLoadTextureComp, BaseUIComponent)
};

}  // namespace vessa
