#pragma once

#include "engine/widgets/Text.h"
#include "ui/pictures/BaseNetPictureComp.h"
#include "ui/pictures/PaintedSoFar.h"

namespace vessa {

// The head of a collection's window: its cover, coloured in proportion to the painted pictures, and a sheet
// with title and description. The head scrolls with the list below it. When the list is pulled down, the head
// grows and shows more of the cover.
class CollectionHead : public Component {
public:
  struct Info {
    std::string detailPic, title, describe, authorPic, authorName;
    float share = 0;  // painted share of the pictures, 0 to 1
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
