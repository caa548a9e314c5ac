#pragma once

#include "engine/scene/Group.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Text.h"
#include "pets/PetClothes.h"
#include "ui/buttons/ScaleButton.h"

namespace vessa {

// One thing in the wardrobe. Things that the player doesn't own yet are shown as uncolored drawings.
class PetClothingItem : public Component {
public:
  Event<int> onClick;

  void OnCreated() override;
  void Refresh(const SinglePetClothData& cloth, bool isWorn);
  SceneObject& GetIcon() const { return m_icon->GetObject(); }
  // Shows an owned thing as uncoloured, until PlayPainted() animates how it gets its colours.
  void ShowUnpainted();
  void PlayPainted();

private:
  void OnClick() { onClick.Raise(m_id); }

  Ref<ScaleButton> m_clickBtn;
  Ref<SceneObject> m_cell, m_goLockFrame, m_goUnlockFrame, m_selectedFrame, m_tick, m_goRedDot, m_progressGo,
      m_lockGo, m_lightComp, m_guide_rect;
  Ref<Image> m_icon, m_kind;
  Ref<Group> m_lockMask;
  Ref<Text> m_progressText, m_need;
  int m_id = 0;

  REFLECT_FIELDS(PetClothingItem, m_clickBtn, m_cell, m_goLockFrame, m_goUnlockFrame, m_selectedFrame, m_tick,
                 m_goRedDot, m_progressGo, m_lockGo, m_lightComp, m_guide_rect, m_icon, m_kind, m_lockMask,
                 m_progressText, m_need)
};

}  // namespace vessa
