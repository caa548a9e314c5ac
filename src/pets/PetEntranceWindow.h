#pragma once

#include "activities/common/CountDownComp.h"
#include "engine/scene/Group.h"
#include "engine/scene/SceneObject.h"
#include "engine/widgets/Text.h"
#include "pets/PetFigure.h"
#include "ui/windows/BaseWindow.h"

namespace vessa {

struct GalleryPictureScrollValueChangedArgs;

// The pet's corner in the gallery. It shows the time until the pet arrives, then an invitation, then the pet
// itself. While the list scrolls, the pet moves to the edge of the screen. It stays there if it would cover a
// text in its corner.
class PetEntranceWindow : public BaseWindow {
public:
  void OnInitProperty(UIWindowProperty& property) override;
  void OnInit() override;
  void OnShow(UIWindowContextData* showData) override;
  void OnBeforeHide(UIWindowContextData* hideData) override;
  void OnClickButton(SceneObject& button) override;
  void OnUpdate() override;

private:
  void RefreshUI();
  void ShowPet();
  void ClearPet();
  void GoAside();
  void GoTo(bool isAside, const std::string& animation);
  void SettleLater();
  void Settle();
  bool HasToStandAside() const;
  void UpdateClothingBubble();
  void OnGalleryScrollValueChanged(const GalleryPictureScrollValueChangedArgs& args);
  void OnPetSystemStateChanged();
  void OnCurrenPetStateChanged();
  void OnTopWindowChanged();

  Ref<SceneObject> m_goCd, m_goReady2Open, m_goShow;
  Ref<CountDownComp> m_t2dOpenCountDown;
  Ref<SceneObject> m_skeletalRoot, m_btnSkeletal;
  Ref<SceneObject> m_besideScreen;  // part of the pet's button beside the screen, active while m_isAside
  Ref<Group> m_petGroup;
  Ref<SceneObject> m_petShadow, m_goClothBubble;
  Ref<Text> m_t2dBubble;
  Ref<PetFigure> m_pet;
  bool m_isAside = false;
  Sequence m_move, m_settle, m_idle, m_speech;

  REFLECT_FIELDS_FROM(PetEntranceWindow, BaseWindow, m_goCd, m_goReady2Open, m_goShow, m_t2dOpenCountDown,
                      m_skeletalRoot, m_btnSkeletal, m_besideScreen, m_petGroup, m_petShadow, m_goClothBubble,
                      m_t2dBubble)
};

}  // namespace vessa
