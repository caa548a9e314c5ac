#include "collections/jigsaw/JigsawPicFinishItem.h"

#include "paint/JigsawPiece.h"

namespace vessa {

void JigsawPicFinishItem::SetItem(const std::string& picName, bool allFinish)
{
  m_isAllPicFinish = allFinish;
  GetObject().SetActive(!picName.empty());
  m_rawImage->SetUv(allFinish ? shownPartOfPiece : Rect{0, 0, 1, 1});
  if (picName.empty())
    ReleasePicture();
  else
    RefreshData(picName, DataHelper::PicTypeInUI::baseType);
}

void JigsawPicFinishItem::CheckPaintInfo()
{
  if (!m_picPaintStatusComp)
    return;
  m_picPaintStatusComp->HideAllTag();
  if (!m_isAllPicFinish)
    m_picPaintStatusComp->SetLeftDownFlag(GetPicData());
}

}  // namespace vessa
