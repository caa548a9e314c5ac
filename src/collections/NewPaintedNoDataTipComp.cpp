#include "collections/NewPaintedNoDataTipComp.h"

#include "framework/ScreenOpeners.h"

namespace vessa {

void NewPaintedNoDataTipComp::OnInit()
{
  ScrollViewItem::OnInit();
  for (const Ref<Button>& button : {m_notFinish_noneBtn, m_finish_noneBtn, m_favorit_noneBtn})
    Subscribe(button->onClick, &NewPaintedNoDataTipComp::OnClick);
}

void NewPaintedNoDataTipComp::OnRefreshData(int, const std::any& data)
{
  const auto* const tip = std::any_cast<NewPaintedNoDataTipData>(&data);
  m_notFinish_nonPic->SetActive(tip && tip->tagType == PaintTagType::notFinish);
  m_finished_nonPic->SetActive(tip && tip->tagType == PaintTagType::finished);
  m_favorite_nonPic->SetActive(tip && tip->tagType == PaintTagType::favorite);
  if (tip)
    SetSize(tip->size);
}

void NewPaintedNoDataTipComp::OnClick()
{
  ScreenOpeners::ShowPicturesToPaint();
}

}  // namespace vessa
