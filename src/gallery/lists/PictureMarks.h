#pragma once

#include "data/PicData.h"
#include "ui/pictures/BaseNetPictureComp.h"

namespace vessa {

// Badge of the collection that a picture belongs to. The image comes from the server.
class PicBadgeComp : public Component {
public:
  void SetPicData(const PicDataPtr& picData);

private:
  Ref<BaseNetPictureComp> m_icon;
  std::string m_badgeName;

  REFLECT_FIELDS(PicBadgeComp, m_icon)
};

// Mark in the corner of a picture. The catalogue contains the number of the mark.
class PicCornerMarkComp : public Component {
public:
  void Show(const NormalPicture* picture);

private:
  Ref<SceneObject> m_iconRoot;  // parent of the marks; its first child is mark number 1

  REFLECT_FIELDS(PicCornerMarkComp, m_iconRoot)
};

}  // namespace vessa
