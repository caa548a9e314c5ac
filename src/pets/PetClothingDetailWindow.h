#pragma once

#include "app/SmartPictureComp.h"
#include "engine/animation/SkeletonGraphic.h"
#include "engine/widgets/Image.h"
#include "pets/PetClothes.h"
#include "ui/texts/LocalizationAgent.h"
#include "ui/windows/DialogWindow.h"

namespace vessa {

enum class PetClothingDetailWindowShowMode : std::int32_t {
  Show,  // the picture can be painted
  Lock,  // the picture is still locked
  Anim   // the picture can be painted, and the window shows how its lock opens
};

// Shows the picture that the player must paint to get a thing for the pet.
class PetClothingDetailWindow : public DialogWindow {
public:
  static void ShowView(int clothId, PetClothingDetailWindowShowMode mode);

  void OnBeforeShow(UIWindowContextData* showData) override;
  void OnShow(UIWindowContextData* showData) override;
  void OnAfterHide(UIWindowContextData* hideData) override;
  void OnClickButton(SceneObject& button) override;
  void OnAndroidBackDown() override { Hide(); }

private:
  void ShowPicture(const SinglePetClothData& cloth);
  void ShowLock(const SinglePetClothData& cloth);
  void OpenLock();
  void Paint();
  void Explore();

  Ref<SceneObject> m_closeBtn, m_btnBg, m_btnPicture, m_paintButton, m_lockTipBtn, m_paintGo, m_lockGo,
      m_animGo, m_goGuide, m_progressBar;
  Ref<SmartPictureComp> m_picturePanel;
  Ref<Graphic> m_texPicture;
  Ref<SkeletonGraphic> m_lockSkeletal;
  Ref<Image> m_icon;
  Ref<Text> m_titleText, m_descText, m_progressText;
  int m_clothId = 0;
  Sequence m_lockOpens;

  REFLECT_FIELDS_FROM(PetClothingDetailWindow, DialogWindow, m_closeBtn, m_btnBg, m_btnPicture, m_paintButton,
                      m_lockTipBtn, m_paintGo, m_lockGo, m_animGo, m_goGuide, m_progressBar, m_picturePanel,
                      m_texPicture, m_lockSkeletal, m_icon, m_titleText, m_descText, m_progressText)
};

}  // namespace vessa
