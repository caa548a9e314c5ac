#include "picture/Panel_WallPaperFullView.h"

#include "data/DataHelper.h"
#include "framework/events/Finish.h"
#include "paint/CacheExtension.h"
#include "ui/windows/UIManager.h"

namespace vessa {

void Panel_WallPaperFullView::ShowView(const std::string& picName)
{
  if (picName.empty())
    return;
  const auto context = std::make_shared<UIWindowContextData>();
  context->Add("pic", picName);
  UIManager::Instance()->ShowWindow<Panel_WallPaperFullView>(context);
}

void Panel_WallPaperFullView::OnInitProperty(UIWindowProperty& property)
{
  property.windowType = UIWindowType::Popup;
  property.bgMaskMode = UIWindowBgMaskMode::Normal;
}

void Panel_WallPaperFullView::OnBeforeShow(UIWindowContextData* showData)
{
  CoverScreen();
  const auto* const picName = OpenedWith<std::string>(showData, "pic");
  if (!picName)
    return;
  m_picName = *picName;
  m_waterMark->SetActive(!DataHelper::IsPicRemoveWatermark(m_picName));
  const PictureRequest request{.picNameID = m_picName,
                               .type = PicTextureType::Paint_High,
                               .aspect = PicAspectType::Wallpaper,
                               .priority = LoadPriority::High};
  CacheExtension::LoadPicture(m_img_fullView.Get(), request, [this](auto picture, const auto&) {
    CacheExtension::SetTexture(m_img_fullView.Get(), std::move(picture));
  });
}

// Scales the picture, which is twice as high as wide, until it covers the screen. The screen's edges cut off
// the rest.
void Panel_WallPaperFullView::CoverScreen()
{
  const Rect screen = GetObject().GetRect();
  const float width = std::max(screen.width, screen.height / 2);
  m_img_fullView->GetObject().SetSize({width, width * 2});
}

void Panel_WallPaperFullView::OnClickButton(SceneObject& button)
{
  if (&button == m_btn_wallPaper.Get())
    UIBridge::onDetailViewBtnClick.Raise({.btnType = DetailBtnType::WallPaper, .picName = m_picName});
  else
    Hide();
}

void Panel_WallPaperFullView::OnAfterHide(UIWindowContextData*)
{
  CacheExtension::SetTexture(m_img_fullView.Get(), nullptr);
}

}  // namespace vessa
