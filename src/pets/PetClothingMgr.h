#pragma once

#include <set>
#include <vector>

#include "framework/Singleton.h"
#include "pets/PetClothes.h"

namespace vessa {

struct CurrenPetStateChangedArgs;
struct PaintInitFinishArgs;

// Decides how the pet's clothes appear on the screens, and remembers which one the player is painting.
class PetClothingMgr : public Singleton<PetClothingMgr> {
public:
  enum class PetClothingState : std::int32_t { Got = 1, InProgress, Lock };
  static PetClothingState GetState(const SinglePetClothData& cloth);
  static float GetPictureProgress(const SinglePetClothData& cloth);
  // whether the thing is owned but its picture isn't finished (deleted or started again)
  static bool CanPaintAgain(const SinglePetClothData& cloth);

  // Whether to show a red dot: the picture of the thing can be painted and isn't started yet.
  static bool CanShowClothingItemRedDot(const SinglePetClothData& cloth);
  static bool CanShowTypeClothingRedDot(GameConfig::PetClothingType type);
  static bool CanShowClothingRedDot();
  static int GetClothUnlockBubbleId();  // ID of the thing that the pet's speech bubble mentions; -1: none

  // Opens the window with the picture that must be painted to get the thing. The first time after it was
  // unlocked, the window shows the lock opening.
  void OpenPetClothingPictureWindow(int clothId);

  // ID of the thing that the player is painting for the pet; -1: none. When its picture is finished, the
  // wardrobe shows in an animation how the pet puts the thing on. Until then the pet is shown with its
  // previous clothes.
  int GetChosen() const { return m_chosen; }
  bool CanPlayUnlockAnim() const;             // whether the chosen thing is won and its animation is due
  const std::vector<int>& GetOutfit() const;  // clothes in which all screens show the pet
  void ForgetChosen() { m_chosen = -1; }

private:
  void OnInit() override;
  void OnCurrentPetStateChanged(const CurrenPetStateChangedArgs& args);
  void OnPaintInitFinish(const PaintInitFinishArgs& args);
  void OnPreFinishAllPaint();

  std::set<int> m_firstInProgress;
  int m_chosen = -1;
  std::vector<int> m_outfitBefore;
};

}  // namespace vessa
