#pragma once

#include "engine/TextureImage.h"
#include "paint/PicData.h"
#include "ui/BaseUIComponent.h"

namespace vessa {

// The badge of the collection that a picture belongs to; the server has its image.
class PicBadgeComp : public BaseUIComponent {
public:
  void SetPicData(const PicDataPtr& picData);

private:
  Ref<SceneObject> m_iconPanel;
  Ref<TextureImage> m_iconImage;
  std::string m_badgeName;

  REFLECT_FIELDS_FROM(PicBadgeComp, BaseUIComponent, m_iconPanel, m_iconImage)
};

// The mark that the catalogue gives a picture, by its number.
class PicCornerMarkComp : public Component {
public:
  void Show(const NormalPicture* picture);

private:
  Ref<SceneObject> m_iconRoot;  // its children are the marks, from 1 on

  REFLECT_FIELDS(PicCornerMarkComp, m_iconRoot)
};

}  // namespace vessa
