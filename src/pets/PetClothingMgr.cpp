#include "pets/PetClothingMgr.h"

#include <algorithm>

#include "data/DataHelper.h"
#include "framework/events/Data.h"
#include "framework/events/Paint.h"
#include "pets/PetClothingDetailWindow.h"
#include "pets/PetMgr.h"

namespace vessa {

void PetClothingMgr::OnInit()
{
  GameResponse::Data::onCurrenPetStateChanged.Subscribe(this, &PetClothingMgr::OnCurrentPetStateChanged);
  GameResponse::Paint::onPaintInitFinish.Subscribe(this, &PetClothingMgr::OnPaintInitFinish);
  GameResponse::Paint::onPreFinishAllPaint.Subscribe(this, &PetClothingMgr::OnPreFinishAllPaint);
}

auto PetClothingMgr::GetState(const SinglePetClothData& cloth) -> PetClothingState
{
  return cloth.haveOwn || cloth.state == PetClothUnlockState::Unlocked ? PetClothingState::Got
         : cloth.state == PetClothUnlockState::NeedPainted             ? PetClothingState::InProgress
                                                                       : PetClothingState::Lock;
}

float PetClothingMgr::GetPictureProgress(const SinglePetClothData& cloth)
{
  return DataHelper::GetPictureProgress(DataHelper::GetClothPicture(cloth));
}

bool PetClothingMgr::CanPaintAgain(const SinglePetClothData& cloth)
{
  const std::string& picture = DataHelper::GetClothPicture(cloth);
  return GetState(cloth) == PetClothingState::Got && !picture.empty() &&
         !DataHelper::IsPictureHasFinished(picture);
}

bool PetClothingMgr::CanShowClothingItemRedDot(const SinglePetClothData& cloth)
{
  return GetState(cloth) == PetClothingState::InProgress && GetPictureProgress(cloth) <= 0;
}

bool PetClothingMgr::CanShowTypeClothingRedDot(GameConfig::PetClothingType type)
{
  return std::ranges::any_of(DataHelper::GetPetClothes(), [type](const SinglePetClothData& cloth) {
    return cloth.row->Type == type && CanShowClothingItemRedDot(cloth);
  });
}

bool PetClothingMgr::CanShowClothingRedDot()
{
  return PetMgr::CanBeVisited() &&
         std::ranges::any_of(DataHelper::GetPetClothes(), &PetClothingMgr::CanShowClothingItemRedDot);
}

int PetClothingMgr::GetClothUnlockBubbleId()
{
  int id = -1;
  for (const SinglePetClothData& cloth : DataHelper::GetPetClothes()) {
    if (CanShowClothingItemRedDot(cloth))
      id = std::max(id, cloth.row->Id);
  }
  return id;
}

void PetClothingMgr::OnCurrentPetStateChanged(const CurrenPetStateChangedArgs& args)
{
  m_firstInProgress.insert(args.changeList.begin(), args.changeList.end());
}

void PetClothingMgr::OpenPetClothingPictureWindow(int clothId)
{
  const SinglePetClothData* const cloth = DataHelper::GetPetClothDataById(clothId);
  if (!cloth)
    return;
  using enum PetClothingDetailWindowShowMode;
  const PetClothingState state = GetState(*cloth);
  if (state == PetClothingState::Lock)
    return PetClothingDetailWindow::ShowView(clothId, Lock);
  const bool isFirstTime = m_firstInProgress.erase(clothId) > 0 && state == PetClothingState::InProgress;
  PetClothingDetailWindow::ShowView(clothId, isFirstTime ? Anim : Show);
}

bool PetClothingMgr::CanPlayUnlockAnim() const
{
  const SinglePetClothData* const cloth = DataHelper::GetPetClothDataById(m_chosen);
  return cloth && DataHelper::IsPicHaveFinished(DataHelper::GetClothPicture(*cloth));
}

// Returns the clothes that the pet shows. If a newly won thing is still waiting for its animation, these are
// the previous clothes, although the new ones are already saved.
const std::vector<int>& PetClothingMgr::GetOutfit() const
{
  return CanPlayUnlockAnim() ? m_outfitBefore : DataHelper::GetWornPetClothes();
}

// Remembers the thing that the player now starts to paint for the pet. If he opens any other picture, the
// remembered thing is forgotten, unless it is already won and only waits for its animation.
void PetClothingMgr::OnPaintInitFinish(const PaintInitFinishArgs& args)
{
  const auto& clothes = DataHelper::GetPetClothes();
  const auto wish = std::ranges::find_if(clothes, [&](const SinglePetClothData& cloth) {
    return GetState(cloth) == PetClothingState::InProgress &&
           DataHelper::GetClothPicture(cloth) == args.picNameID;
  });
  if (wish == clothes.end() && CanPlayUnlockAnim())
    return;
  m_outfitBefore = DataHelper::GetWornPetClothes();
  m_chosen = wish == clothes.end() ? -1 : wish->row->Id;
  if (m_chosen == -1)
    PetMgr::Instance()->SetNeedOpenClothingWindowOnGalleryShow(false);
}

void PetClothingMgr::OnPreFinishAllPaint()
{
  if (!CanPlayUnlockAnim())
    m_outfitBefore = DataHelper::GetWornPetClothes();
}

}  // namespace vessa
