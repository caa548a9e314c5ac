#pragma once

#include <vector>

#include "config/TableRows.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Image.h"
#include "ui/texts/LocalizationAgent.h"
#include "ui/windows/DialogWindow.h"

namespace vessa {

// One of the special flowers: it can be chosen, or it grows or blooms already.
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

// When all flowers of the season bloom, the player chooses a special one.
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

// Is it this one? Then it is sown.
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
