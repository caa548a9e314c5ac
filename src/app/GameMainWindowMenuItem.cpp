#include "app/GameMainWindowMenuItem.h"

#include "app/GameMainWindow.h"
#include "data/ServerConfigHelper.h"
#include "framework/events/Screens.h"
#include "ui/texts/Localization.h"

namespace vessa {

// A tab: its name in the icon's skins and in guides, and the text key of its label. Listed in the order of
// GameMainPanelType.
struct ItemsContent {
  const char* name;
  const char* itemNameKey;
};
static constexpr ItemsContent contents[] = {
    {"Gallery", "Home"}, {"Daily", "Daily"}, {"News", "News"}, {"Mine", "My Painting"}};

const char* GameMainWindowMenuItem::GetNameKey(GameMainPanelType menuType)
{
  const bool hasEvents = menuType == GameMainPanelType::News && ServerConfigHelper::UseNewEventsWindowUI();
  return hasEvents ? "Events" : contents[int(menuType)].itemNameKey;
}

void GameMainWindowMenuItem::SetItem(int index, GameMainPanelType menuType, float clickAreaSize)
{
  m_index = index;
  m_menuType = menuType;
  RefreshText();
  GetObject().SetWidth(clickAreaSize);
  GetObject().SetPosition({clickAreaSize * float(index), 0});
  m_obj_target->name = std::string("Guide_Target_") + contents[int(menuType)].name;
  m_menuItemAnimator->SetSkin(contents[int(menuType)].name);
}

void GameMainWindowMenuItem::RefreshText()
{
  SetLocalizationText(m_itemNameText, GetNameKey(m_menuType));
}

void GameMainWindowMenuItem::SetState(bool isSelected, bool plays)
{
  const char* const animation = isSelected ? "animation2" : "animation";
  if (plays)
    m_menuItemAnimator->PlayOnce(animation);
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
