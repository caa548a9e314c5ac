#pragma once

#include "engine/widgets/Image.h"
#include "engine/widgets/TextureImage.h"
#include "packages/ResourceManager.h"
#include "ui/screen/BaseUIComponent.h"

namespace vessa {

// Shows an image of a package on the Image or TextureImage of its object. ReleaseImage() removes only an
// image that this component has set.
template <class Element, class Asset>
class PackageImage : public BaseUIComponent {
public:
  // Loads the image before it returns. An empty name only removes the present image.
  void LoadImage(const std::string& imageName,
                 const std::string& packageName = Game::ResourceManager::DefaultPackage);
  // Removes the present image and loads the new one in the background. It appears in a later frame.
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
  std::string m_wanted;             // name of the image that is loading; empty: none
  std::shared_ptr<Asset> m_loaded;  // image that this component has set; null: none
};

// Shows a sprite of a package on an Image.
class ImageLoadSpriteComp : public PackageImage<Image, Sprite> {
  REFLECT_FIELDS_FROM(ImageLoadSpriteComp, BaseUIComponent)
};

// Shows a texture of a package on a TextureImage.
class RawImageLoadTextureComp : public PackageImage<TextureImage, Texture> {
  REFLECT_FIELDS_FROM(RawImageLoadTextureComp, BaseUIComponent)
};

}  // namespace vessa
