#pragma once

#include <set>
#include <vector>

#include "framework/Singleton.h"
#include "pets/PetClothes.h"

namespace vessa {

struct CurrenPetStateChangedArgs;
struct PaintInitFinishArgs;
struct PreFinishAllPaintArgs;

// How things to wear look on screens, and which of them the player paints for the pet.
class PetClothingMgr : public Singleton<PetClothingMgr> {
public:
  enum class PetClothingState : std::int32_t { Got = 1, InProgress, Lock };
  static PetClothingState GetState(const SinglePetClothData& cloth);
  static float GetPictureProgress(const SinglePetClothData& cloth);
  static bool CanPaintAgain(const SinglePetClothData& cloth);  // it is won, but its picture isn't painted

  // The point says: this can be painted now, and isn't begun.
  static bool CanShowClothingItemRedDot(const SinglePetClothData& cloth);
  static bool CanShowTypeClothingRedDot(GameConfig::PetClothingType type);
  static bool CanShowClothingRedDot();
  static int GetClothUnlockBubbleId();  // what the pet speaks of; -1: nothing

  // The picture that wins it. The lock breaks before the player's eyes, once in a run.
  void OpenPetClothingPictureWindow(int clothId);

  // The one whose picture was opened last, from wherever. The pet puts it on when the player is back, and
  // wears until then what it wore before the last stroke.
  int GetChosen() const { return m_chosen; }
  bool CanPlayUnlockAnim() const;             // the chosen one is won
  const std::vector<int>& GetOutfit() const;  // as all screens show it
  void ForgetChosen() { m_chosen = -1; }

private:
  void OnInit() override;
  void OnCurrentPetStateChanged(const CurrenPetStateChangedArgs& args);
  void OnPaintInitFinish(const PaintInitFinishArgs& args);
  void OnPreFinishAllPaint(const PreFinishAllPaintArgs&);

  std::set<int> m_firstInProgress;
  int m_chosen = -1;
  std::vector<int> m_outfitBefore;
};

}  // namespace vessa
