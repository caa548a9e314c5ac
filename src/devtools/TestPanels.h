#pragma once

#include "engine/base/DateTime.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Text.h"
#include "ui/screen/CurvePaths.h"
#include "ui/skins/SkeletalMultiplySkin.h"
#include "ui/windows/BaseWindow.h"

namespace vessa {

// Two buttons over the painting screen, which paint the whole picture or the selected colour. They appear
// when the screen opens, if "PaintAll" is switched on.
class Panel_Test : public BaseWindow {
public:
  void OnInitProperty(UIWindowProperty& property) override;
  void OnInit() override;
  void OnClickButton(SceneObject& button) override;

private:
  void ShowButtons(bool show);
  void OnPaintViewAfterShow();
  void HideButtons() { ShowButtons(false); }

  Ref<SceneObject> m_btn_PaintAll, m_btn_PaintSelectedGroup;

  REFLECT_FIELDS_FROM(Panel_Test, BaseWindow, m_btn_PaintAll, m_btn_PaintSelectedGroup)
};

// Lists all languages of devices, starting with the current one. The choice is stored, but has no effect.
class Panel_LanguageTest : public BaseWindow {
public:
  void OnInitProperty(UIWindowProperty& property) override;
  void OnInit() override;
  void OnClickButton(SceneObject& button) override;
  void OnClickBgMask() override { Hide(); }
  void OnAndroidBackDown() override { Hide(); }

private:
  void Select(const SceneObject& item);

  Ref<SceneObject> m_itemHolder, m_itemPF;

  REFLECT_FIELDS_FROM(Panel_LanguageTest, BaseWindow, m_itemHolder, m_itemPF)
};

// Moves an object along several curves, one after another.
class GameTestWindow : public BaseWindow {
public:
  void OnInitProperty(UIWindowProperty& property) override;
  void OnShow(UIWindowContextData*) override { StartAnimation_Jump(); }
  void OnHide(UIWindowContextData*) override { startJump = false; }
  void OnUpdate() override;
  void OnClickBgMask() override { Hide(); }
  void OnAndroidBackDown() override { Hide(); }
  void StartAnimation_Jump();

private:
  Ref<SceneObject> m_rect_player;
  std::vector<Ref<BaseCurveUI>> m_list_curve;
  double startTime = 0;
  bool startJump = false;

  REFLECT_FIELDS_FROM(GameTestWindow, BaseWindow, m_rect_player, m_list_curve)
};

// A button that opens one of the 25 Christmas boxes, if the event allows it.
class TestWindowItem : public Component {
public:
  enum class TestWindowItemStatus : std::int32_t { Normal, Expired, Sign };

  void SetData(DateTime date);
  void Refresh();
  TestWindowItemStatus GetStatus() const { return status; }

  void OnCreated() override;

private:
  void OnBtnClicked_Main();

  Ref<SceneObject> m_obj_today;
  Ref<Text> m_txt_main;
  Ref<Button> m_btn;
  int m_day = 1;  // day of December
  DateTime m_dt;
  TestWindowItemStatus status{};

  REFLECT_FIELDS(TestWindowItem, m_obj_today, m_txt_main, m_btn, m_day)
};

// Changes the hat and the clothes of the skeleton on the same object every 5 seconds.
class SkeletalAnimTest : public Component {
public:
  void OnEnabled() override;
  void OnFrame() override;

private:
  std::string m_animationStr;
  std::vector<std::string> m_skin;  // skins at the start
  std::vector<std::string> m_hatSkins{"hat_001", "hat_002", "hat_003", "hat_004", "hat_005"};
  std::vector<std::string> m_clothSkins{"cloth_001", "cloth_002", "cloth_003", "cloth_004", "cloth_005"};
  int tempkin = 0;  // number of changes so far

  REFLECT_FIELDS(SkeletalAnimTest, m_animationStr, m_skin, m_hatSkins, m_clothSkins)
};

}  // namespace vessa
