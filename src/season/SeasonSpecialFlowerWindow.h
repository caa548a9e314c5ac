#pragma once

#include <vector>

#include "config/TableRows.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Image.h"
#include "ui/texts/LocalizationAgent.h"
#include "ui/windows/DialogWindow.h"

namespace vessa {

// One special flower in the SeasonSpecialFlowerWindow. It can be chosen, unless a special flower is already
// growing or this one has bloomed.
class SeasonSpecialItem : public Component {
public:
  void Init(int id);
  Event<int> onChoose;

  void OnCreated() override;

private:
  void ShowBloom(const GameConfig::TbSeasonFlowerConfig& row);
  void OnClick();

  Ref<LocalizationAgent> m_flowerName, m_note, m_claimedText;
  Ref<SceneObject> m_icon, m_btn, m_claimed;
  int m_id = 0;
  bool m_canChoose = false;

  REFLECT_FIELDS(SeasonSpecialItem, m_flowerName, m_note, m_claimedText, m_icon, m_btn, m_claimed)
};

// Lets the player choose a special flower after all flowers of the season have bloomed.
class SeasonSpecialFlowerWindow : public DialogWindow {
public:
  static void ShowView();

  void OnShow(UIWindowContextData* showData) override;
  void OnClickButton(SceneObject& button) override;
  void OnClickBgMask() override { Hide(); }
  void OnAndroidBackDown() override { Hide(); }

private:
  void OnChoose(int flowerId);

  Ref<SceneObject> m_content, m_closeBtn;
  std::vector<Ref<SeasonSpecialItem>> m_items;

  REFLECT_FIELDS_FROM(SeasonSpecialFlowerWindow, DialogWindow, m_content, m_closeBtn)
};

// Asks the player to confirm the chosen special flower, then sows it.
class SeasonSpecialSecondWindow : public DialogWindow {
public:
  static void ShowView(int flowerId);

  void OnBeforeShow(UIWindowContextData* showData) override;
  void OnClickButton(SceneObject& button) override;
  void OnClickBgMask() override { Hide(); }
  void OnAndroidBackDown() override { Hide(); }

private:
  void Confirm();

  Ref<LocalizationAgent> m_flowerName;
  Ref<Image> m_icon;
  Ref<SceneObject> m_buttonYes;
  int m_flowerId = 0;

  REFLECT_FIELDS_FROM(SeasonSpecialSecondWindow, DialogWindow, m_flowerName, m_icon, m_buttonYes)
};

}  // namespace vessa
