#pragma once

#include "engine/widgets/Text.h"
#include "ui/pictures/BaseNetPictureComp.h"
#include "ui/pictures/PaintedSoFar.h"

namespace vessa {

// The head of a collection: its cover, painted as far as its pictures, and on a sheet below it what it is
// about. It moves along with the list below it; pulled down, it gets higher, and the cover shows more of
// itself.
class CollectionHead : public Component {
public:
  struct Info {
    std::string detailPic, title, describe, authorPic, authorName;
    float share = 0;  // that is painted
  };
  void Show(const Info& info, bool isSame);
  void Release();
  void Follow(float listPosition);

  void OnCreated() override;
  float GetHeight() const { return m_height; }

private:
  Ref<BaseNetPictureComp> m_cover, m_author;
  Ref<PaintedSoFar> m_painted;
  Ref<Text> m_title, m_tip, m_authorName;
  Ref<SceneObject> m_authorLine;
  float m_height = 0;

  REFLECT_FIELDS(CollectionHead, m_cover, m_author, m_painted, m_title, m_tip, m_authorName, m_authorLine)
};

}  // namespace vessa
