#include "gallery/NewGalleryWindow.h"

#include "data/DataHelper.h"
#include "engine/Button.h"
#include "engine/Resources.h"
#include "engine/TextureImage.h"
#include "gallery/ScrollViewItemSizeUtil.h"
#include "paint/CacheExtension.h"
#include "ui/GameSoundHelp.h"

namespace vessa {

static constexpr char thumbnailFolder[] = "Builtin/ImageIcons/";

void GalleryPictureItem::OnRefreshData(int, const std::any& data)
{
  const auto& picName = std::any_cast<const std::string&>(data);
  if (!std::exchange(m_isSubscribed, true))
    Subscribe(m_button->onClick, &GalleryPictureItem::OnClick);
  if (std::exchange(m_picName, picName) != picName)
    ShowPicture(nullptr);
  const bool isWallpaper = DataHelper::IsWallpaperPic(picName);
  CacheExtension::LoadPictureSmart(
      m_picture.Get(),
      {.picNameID = picName, .aspect = isWallpaper ? PicAspectType::Wallpaper : PicAspectType::Normal},
      [this](std::shared_ptr<Texture> texture, const auto&) { ShowPicture(std::move(texture)); });
}

void GalleryPictureItem::ShowPicture(std::shared_ptr<Texture> texture)
{
  CacheExtension::SetTexture(m_picture.Get(), texture);
  // Of a tall picture the middle shows.
  const bool isTall = texture && texture->GetHeight() > texture->GetWidth();
  m_picture->SetUv(isTall ? Rect{0, 0.25f, 1, 0.5f} : Rect{0, 0, 1, 1});
}

void GalleryPictureItem::OnClick()
{
  GameSoundHelp::PlaySound2D("btn_0813");
  GetObject().GetAbove<NewGalleryWindow>()->OpenPicture(m_picName);
}

void NewGalleryWindow::OnPanelInitEnd()
{
  m_list->Init();
  using Sizes = ScrollViewItemSizeUtil;
  const ListAdaptType adapt = Sizes::GetListAdaptType();
  const Vec2 itemSize = Sizes::Get_Real_OneListItemSize(1, false, false, false, adapt);
  Padding padding = m_list->GetPadding();
  padding.left = padding.right = Sizes::GetListPaddingSizeX(adapt);
  m_list->SetPadding(padding);
  m_list->SetSpace(Sizes::orgin_normalList_itemSpace * Sizes::GetListItemScaleX(adapt));
  m_list->SetBaseItemSize(itemSize);
  for (const std::string& path : Resources::List(thumbnailFolder))
    m_list->AddData(std::make_shared<GalleryScrollViewItemData>("cell", path.substr(path.rfind('/') + 1),
                                                                itemSize, true));
}

void NewGalleryWindow::OnBeforeShow()
{
  m_list->Refresh(true);
}

void NewGalleryWindow::OpenPicture(const std::string& picName)
{
  UIBridge::onPictureItemClick.Raise({.picName = picName,
                                      .extraData = std::make_shared<NormalPicClickExtraData>(
                                          PicViewType::Gallery, DataHelper::PicTypeInUI::gallery)});
}

}  // namespace vessa
