#include "pets/PetClothingItem.h"

#include "engine/animation/ClipPlayer.h"
#include "engine/base/Format.h"
#include "pets/PetClothingMgr.h"

namespace vessa {

void PetClothingItem::OnCreated()
{
  Subscribe(m_clickBtn->onClick, &PetClothingItem::OnClick);
}

static const char* GetKindIcon(PetClothUnlockCondition condition)
{
  return condition == PetClothUnlockCondition::ActivityDay ? "icon/calendar-check-fill" : "icon/palette-fill";
}

void PetClothingItem::Refresh(const SinglePetClothData& cloth, bool isWorn)
{
  using State = PetClothingMgr::PetClothingState;
  const State state = PetClothingMgr::GetState(cloth);
  const bool isOwned = state == State::Got, isLocked = state == State::Lock;
  const float painted = PetClothingMgr::GetPictureProgress(cloth);
  m_id = cloth.row->Id;
  m_guide_rect->name = Format("guide_clothing_{0}", m_id);
  m_icon->SetSprite(cloth.row->Icon);
  m_icon->GetObject().SetActive(isOwned);
  m_lockMask->GetObject().Get<Image>()->SetSprite(cloth.row->Icon + "-line");
  m_lockMask->GetObject().SetActive(!isOwned);
  m_lockMask->SetAlpha(1);
  m_goUnlockFrame->SetActive(isOwned);
  m_goLockFrame->SetActive(!isOwned);
  m_selectedFrame->SetActive(isWorn);
  m_tick->SetActive(isWorn);
  m_goRedDot->SetActive(PetClothingMgr::CanShowClothingItemRedDot(cloth));
  m_progressGo->SetActive(state == State::InProgress && painted > 0);
  m_progressText->SetText(std::to_string(int(painted * 100)));
  m_lockGo->SetActive(isLocked && cloth.unlockInt > 0);
  m_kind->SetSprite(GetKindIcon(cloth.unlockType));
  m_need->SetText(Format("{0}/{1}", DataHelper::GetClothUnlockProcessById(m_id), cloth.unlockInt));
}

void PetClothingItem::ShowUnpainted()
{
  m_lockMask->GetObject().SetActive(true);
  m_lockMask->SetAlpha(1);
  m_icon->GetObject().SetActive(false);
  m_selectedFrame->SetActive(false);
  m_tick->SetActive(false);
}

void PetClothingItem::PlayPainted()
{
  m_icon->GetObject().SetActive(true);
  m_lightComp->SetActive(true);
  Tween()
      .Append(ScaleTo(*m_cell, 1.08f, 0.2f))
      .Join(FadeTo(*m_lockMask, 0, 0.3f))
      .Append(ScaleTo(*m_cell, 1, 0.13f))
      .AppendInterval(0.2f)
      .AppendCall([this] {
        m_lightComp->SetActive(false);
        m_lockMask->GetObject().SetActive(false);
      });
}

}  // namespace vessa
