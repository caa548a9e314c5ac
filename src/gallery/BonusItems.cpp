#include "gallery/BonusItems.h"

#include <algorithm>

#include "app/Entrances.h"
#include "app/GameHelper.h"
#include "app/PictureTouch.h"
#include "engine/files/Settings.h"

namespace vessa {

void FaceBookListItem::OnInit()
{
  ScrollViewItem::OnInit();
  const bool hasPage = !Settings::Get("social-page-address").empty();
  m_card->SetActive(hasPage);
  m_btn->SetInteractable(hasPage);
  Subscribe(m_btn->onClick, &FaceBookListItem::OnClick);
}

void FaceBookListItem::OnRefreshData(int, const std::any&)
{
  m_scaleRoot->SetScale(GetObject().GetRect().width / m_scaleRoot->GetRect().width);
}

void FaceBookListItem::OnClick()
{
  if (AcceptsPictureTouch())
    GameHelper::OpenFaceBookMyAppPage();
}

static const Entrance* FindEntrance(const std::string& templateName)
{
  const auto& all = Entrances::GetAll();
  const auto found = std::ranges::find(all, templateName, &Entrance::templateName);
  return found != all.end() && found->CanShow() ? &*found : nullptr;
}

void BonusEmptyItem::OnInit()
{
  ScrollViewItem::OnInit();
  Subscribe(m_go->onClick, &BonusEmptyItem::OnClick);
}

void BonusEmptyItem::OnRefreshData(int, const std::any&)
{
  m_go->GetObject().SetActive(FindEntrance(m_entrance) != nullptr);
}

void BonusEmptyItem::OnClick()
{
  const Entrance* const entrance = FindEntrance(m_entrance);
  if (entrance && AcceptsPictureTouch())
    entrance->open();
}

}  // namespace vessa
