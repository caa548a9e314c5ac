#pragma once

#include <map>
#include <memory>

#include "app/settings/SettingsPage.h"
#include "engine/widgets/ScrollArea.h"
#include "engine/widgets/TextureImage.h"
#include "pets/PetClothingItem.h"
#include "pets/PetFigure.h"
#include "ui/buttons/SetItemSwitchComp.h"
#include "ui/windows/Panel_TopMaskWindow.h"

namespace vessa {

struct CurrenPetStateChangedArgs;

// The wardrobe: a large figure of the pet, and all clothes that the player owns or can win.
class PetClothingWindow : public SettingsPage {
public:
  static BaseWindow* ShowView(bool showAnim);
  static void Open();  // loads the window's pictures first, then opens it; for buttons

  void OnBeforeShow(UIWindowContextData* showData) override;
  void OnShow(UIWindowContextData* showData) override;
  void OnAfterShow(UIWindowContextData* showData) override;
  void OnBeforeHide(UIWindowContextData* hideData) override;
  void OnAfterHide(UIWindowContextData* hideData) override;
  void OnClickButton(SceneObject& button) override;
  void Leave() override;

private:
  using Type = GameConfig::PetClothingType;

  void OnTabClick(Type type);
  void RefreshTabs();
  void FillList();
  void RefreshItems();
  void OnItemClick(int id);
  void OnLockItemClick();
  float GetWayIntoView(const PetClothingItem& item) const;
  void ShowWonThing();
  void TakeOff(Type type);
  void WearChosen();
  void RefreshSwitch(bool animate);
  void RefreshNotice();
  void OnCurrentPetStateChanged(const CurrenPetStateChangedArgs& args);
  void OnPetSystemStateChanged() { RefreshSwitch(true); }

  Ref<SceneObject> m_tabHat, m_tabCoat, m_tabDecorate, m_skeletalRoot, m_goPetShadow, m_noticeTip,
      m_btnSetting, m_btnSkeletal, m_switchRow;
  Ref<ScrollArea> m_clothingScrollView;
  Ref<SetItemSwitchComp> m_switchComp;
  Ref<SceneObject> m_goUnlockAnimShowEffect, m_goUnlockAnimFlyEffect, m_goWearEffect;

  std::map<Type, SceneObject*> m_tabs;
  Type m_curClothingType = Type::Hat;
  std::map<int, Ref<PetClothingItem>> m_items;
  Ref<PetFigure> m_pet;
  Sequence m_won, m_scrolling;
  std::unique_ptr<TopMask> m_mask;  // blocks input while a won thing flies to the pet

  REFLECT_FIELDS_FROM(PetClothingWindow, SettingsPage, m_tabHat, m_tabCoat, m_tabDecorate, m_skeletalRoot,
                      m_goPetShadow, m_noticeTip, m_btnSetting, m_btnSkeletal, m_switchRow,
                      m_clothingScrollView, m_switchComp, m_goUnlockAnimShowEffect, m_goUnlockAnimFlyEffect,
                      m_goWearEffect)
};

}  // namespace vessa
