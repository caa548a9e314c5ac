#include "gallery/Panel_BlockedPicture.h"

#include "ui/windows/UIManager.h"

namespace vessa {

void Panel_BlockedPicture::ShowView()
{
  UIManager::Instance()->ShowWindow<Panel_BlockedPicture>();
}

void Panel_BlockedPicture::OnInit()
{
  m_scrollView->Init();
}

void Panel_BlockedPicture::OnBeforeShow(UIWindowContextData*)
{
  SetPicked({});
  m_scrollView->FitToScreen(false);
  ShowPictures();
}

void Panel_BlockedPicture::OnAfterHide(UIWindowContextData*)
{
  m_scrollView->ClearImmediately();
}

void Panel_BlockedPicture::ShowPictures()
{
  std::vector<CustomSinglePicData> pictures;
  if (const auto* const names = DataHelper::GetDislikePicList()) {
    for (const std::string& name : *names) {
      if (!name.empty())
        pictures.emplace_back(name, DataHelper::PicTypeInUI::baseType);
    }
  }
  std::vector<GalleryEntryPtr> entries;
  for (const PictureRowPtr& row :
       CustomUIData::PackupDatas({}, pictures, false, DataHelper::PicTypeInUI::baseType,
                                 ScrollViewItemSizeUtil::GetListAdaptType()))
    entries.push_back(GalleryScrollView::MakeEntry(row));
  m_rect_noPicTip->SetActive(entries.empty());
  m_scrollView->ShowData(entries);
}

// Only checks the first picture of the row, because all pieces of a jigsaw are selected together.
bool Panel_BlockedPicture::IsPicked(const ScrollViewCustomItemData& row) const
{
  return m_picSet.contains(row.singleInfos.front().picNameID);
}

void Panel_BlockedPicture::Pick(const ScrollViewCustomItemData& row)
{
  std::set<std::string> names = m_picSet;
  const bool isPicked = IsPicked(row);
  for (const CustomSinglePicData& picture : row.singleInfos) {
    if (isPicked)
      names.erase(picture.picNameID);
    else
      names.insert(picture.picNameID);
  }
  SetPicked(std::move(names));
}

void Panel_BlockedPicture::SetPicked(std::set<std::string> names)
{
  m_picSet = std::move(names);
  m_bottomPanel->SetActive(!m_picSet.empty());
  for (PickedCover* const cover : m_scrollView->GetObject().GetAllBelow<PickedCover>())
    cover->Refresh();
}

void Panel_BlockedPicture::OnClickButton(SceneObject& button)
{
  if (&button == m_btn_commit.Get()) {
    DataHelper::RemoveDislikePicture({m_picSet.begin(), m_picSet.end()});
    SetPicked({});
    ShowPictures();
  } else if (&button == m_btn_cancel.Get()) {
    SetPicked({});
  } else {
    SettingsPage::OnClickButton(button);
  }
}

}  // namespace vessa
