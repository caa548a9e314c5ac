#pragma once

#include "data/PicData.h"
#include "ui/pictures/BaseNetPictureComp.h"

namespace vessa {

// The badge of the collection that a picture belongs to; the server has its image.
class PicBadgeComp : public Component {
public:
  void SetPicData(const PicDataPtr& picData);

private:
  Ref<BaseNetPictureComp> m_icon;
  std::string m_badgeName;

  REFLECT_FIELDS(PicBadgeComp, m_icon)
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
