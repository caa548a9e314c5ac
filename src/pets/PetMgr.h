#pragma once

#include "data/PetTypes.h"
#include "framework/Singleton.h"
#include "pets/PetFigure.h"

namespace vessa {

// State of the pet. Close: the countdown to its arrival hasn't started; InOpenCd: the countdown is running;
// Ready2Open: the pet has arrived and waits for a touch; Hide: the player has hidden the pet.
enum class PetSystemState : std::int32_t { Close, Hide, InOpenCd, Ready2Open, Show };

// Shows the pet and its windows. Hides all of them if the server has switched the pet off.
class PetMgr : public Singleton<PetMgr> {
public:
  static PetSystemState GetSystemState();
  static bool CanBeVisited();  // whether the wardrobe can be opened; it can for a hidden pet, too
  static bool CanBeSeen();     // whether the pet appears on other screens
  static void SwitchShown();   // Shows or hides the pet. After hiding it, a notice says where to find it.
  // Creates the pet's figure as a child of "parent". Returns null if its template isn't available.
  static PetFigure* CreateCurPetObj(SceneObject& parent, PetResType type);

  // Whether the gallery shows the card with the last unfinished picture. The card is above the pet's corner,
  // so the pet shows no speech bubble meanwhile.
  bool IsQuickStartShown() const { return m_isQuickStartShown; }

  // If true, the wardrobe opens again when the player returns from painting a picture for the pet.
  void SetNeedOpenClothingWindowOnGalleryShow(bool isNeeded) { m_needsClothingWindow = isNeeded; }
  void CheckAutoOpenPetClothingWindow();

private:
  void OnInit() override;
  void RefreshWindows();
  void ShowEntrance();
  void OnGalleryShown(bool isShown);
  void OnQuickStartShown(bool isShown) { m_isQuickStartShown = isShown; }

  bool m_isGalleryShown = false, m_isQuickStartShown = false;
  bool m_needsClothingWindow = false;
  // keeps the pet's template loaded, so that the pet can appear without delay
  std::shared_ptr<const SceneObject> m_figure;
};

}  // namespace vessa
