#pragma once

#include "gallery/lists/PictureItems.h"

namespace vessa {

// A piece of a jigsaw, shown beside the other pieces. When all pieces are finished, their tags and the lines
// between them are hidden.
class JigsawPicFinishItem : public NormalPictureItem {
public:
  void SetItem(const std::string& picName, bool allFinish);  // an empty name hides the item
  SceneObject& GetPicture() const { return m_rawImage->GetObject(); }
  std::shared_ptr<Texture> GetTexture() const { return m_rawImage->GetTexture(); }

  CallbackSlot<std::string> clickHandler;

protected:
  void OnBtnClick() override { clickHandler.Call(GetPicName()); }
  void CheckPaintInfo() override;

private:
  bool m_isAllPicFinish = false;

  REFLECT_FIELDS_FROM(JigsawPicFinishItem, NormalPictureItem)
};

}  // namespace vessa
