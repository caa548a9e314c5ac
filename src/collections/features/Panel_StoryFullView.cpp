#include "collections/features/Panel_StoryFullView.h"

#include "collections/features/RenderStoryFullComp.h"
#include "data/DataHelper.h"
#include "framework/ScreenOpeners.h"
#include "picture/DetailViewLayoutUtil.h"
#include "ui/screen/UITweenHelper.h"
#include "ui/windows/UIManager.h"

namespace vessa {

void Panel_StoryFullView::ShowView(const std::string& picName, std::function<void()> onClickPic)
{
  if (!picName.empty())
    UIManager::Instance()->ShowWindow<Panel_StoryFullView>(
        std::make_shared<UIWindowContextData>("", Data{picName, std::move(onClickPic)}));
}

void Panel_StoryFullView::OnBeforeShow(UIWindowContextData* showData)
{
  const auto* const data = OpenedWith<Data>(showData);
  m_data = data ? *data : Data();
  const bool isWallpaper = DataHelper::IsWallpaperPic(m_data.picName);
  m_rect_picPanel->SetSize(DetailViewLayoutUtil::GetNormalPicSize(isWallpaper));
  m_rect_picPanel->SetPosition({0, DetailViewLayoutUtil::GetNormalPicLayOut(isWallpaper).picture});
  m_picturePanel->LoadPicture(m_data.picName, isWallpaper);
  m_page->Show(m_data.picName, isWallpaper);
  m_buttons->SetActive(m_page->HasText());
}

void Panel_StoryFullView::OnAfterHide(UIWindowContextData*)
{
  m_picturePanel->ClearTexture();
  m_data = {};
}

void Panel_StoryFullView::OnClickButton(SceneObject& button)
{
  if (&button == &m_btn_Close->GetObject())
    Hide();
  else if (&button == &m_picturePanel->GetButton().GetObject() && m_data.onClickPic)
    m_data.onClickPic();
  else if (&button == &m_btn_save->GetObject())
    ScreenOpeners::SaveCard(this, RenderStoryFullComp::MakeCard(m_data.picName), nullptr);
  else if (&button == &m_btn_share->GetObject())
    ScreenOpeners::ShareCard(this, RenderStoryFullComp::MakeCard(m_data.picName), nullptr);
}

void Panel_StoryFullView::OnAndroidBackDown()
{
  if (!IsLock())
    Hide();
}

void Panel_StoryFullView::EnterAnimation(UIWindowContextData*, std::function<void()> onComplete)
{
  UITweenHelper::ScreenRightToCenter(m_content.Get(), nullptr, std::move(onComplete));
}

void Panel_StoryFullView::ExitAnimation(UIWindowContextData*, std::function<void()> onComplete)
{
  UITweenHelper::ScreenCenterToRight(m_content.Get(), nullptr, std::move(onComplete));
}

}  // namespace vessa
