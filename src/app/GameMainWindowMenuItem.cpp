#include "app/GameMainWindowMenuItem.h"

#include "app/GameMainWindow.h"
#include "ui/Localization.h"

namespace vessa {

struct ItemsContent {
  const char* name;
  const char* itemNameKey;
};
static constexpr ItemsContent contents[] = {
    {"Gallery", "Home"}, {"Daily", "Daily"}, {"News", "News"}, {"Mine", "My Painting"}};

void GameMainWindowMenuItem::SetItem(int index, GameMainPanelType menuType, float clickAreaSize)
{
  m_index = index;
  m_menuType = menuType;
  const ItemsContent& content = contents[int(menuType)];
  SetText(content.itemNameKey);
  GetObject().SetWidth(clickAreaSize);
  GetObject().SetPosition({clickAreaSize * float(index), 0});
  m_obj_target->name = std::string("Guide_Target_") + content.name;
  m_menuItemAnimator->SetSkin(content.name);
}

void GameMainWindowMenuItem::SetText(const std::string& key)
{
  SetLocalizationText(m_itemNameText, key);
}

void GameMainWindowMenuItem::SetState(bool isSelected, bool plays)
{
  const char* const animation = isSelected ? "animation2" : "animation";
  if (plays)
    m_menuItemAnimator->Play(animation, false, true);
  else
    m_menuItemAnimator->PoseWithAnimation(animation, 1);
  m_menuItemAnimator->GetAnimPlayer()->SetStyleColor(isSelected ? "accent" : "quietText");
  m_itemNameText->SetFont(isSelected ? m_selectFont : m_normalFont);
  m_itemNameText->SetStyleColor(isSelected ? "text" : "quietText");
}

void GameMainWindowMenuItem::OnClick()
{
  GetObject().GetAbove<GameMainWindow>()->OnClickMenuItem(m_index);
}

}  // namespace vessa
