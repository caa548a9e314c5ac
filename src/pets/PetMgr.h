#pragma once

#include "data/PetTypes.h"
#include "framework/Singleton.h"
#include "pets/PetFigure.h"

namespace vessa {

struct DataInitFinishArgs;
struct PetSystemStateChangedArgs;
struct RefreshNetGlobalConfigArgs;

// How the screens see the pet.
enum class PetSystemState : std::int32_t { Close, Hide, InOpenCd, Ready2Open, Show };

// Brings the pet to the screens, and takes its windows away where the server wants none.
class PetMgr : public Singleton<PetMgr> {
public:
  static PetSystemState GetSystemState();
  static bool CanBeVisited();  // in its wardrobe, also a hidden one
  static bool CanBeSeen();     // elsewhere
  static void SwitchShown();   // and tells where a hidden one is found
  // Null: there is none now.
  static PetFigure* CreateCurPetObj(SceneObject& parent, PetResType type);

  // The card of the picture that was left stands above the pet's corner: one of them speaks at a time.
  bool IsQuickStartShown() const { return m_isQuickStartShown; }

  // The wardrobe comes back after the player has painted something from it.
  void SetNeedOpenClothingWindowOnGalleryShow(bool isNeeded) { m_needsClothingWindow = isNeeded; }
  void CheckAutoOpenPetClothingWindow();

private:
  void OnInit() override;
  void RefreshWindows();
  void ShowEntrance();
  void OnGalleryShown(bool isShown);
  void OnQuickStartShown(bool isShown) { m_isQuickStartShown = isShown; }
  void OnDataInitFinish(const DataInitFinishArgs&) { RefreshWindows(); }
  void OnRefreshNetGlobalConfig(const RefreshNetGlobalConfigArgs&) { RefreshWindows(); }
  void OnPetSystemStateChanged(const PetSystemStateChangedArgs&) { RefreshWindows(); }

  bool m_isGalleryShown = false, m_isQuickStartShown = false;
  bool m_needsClothingWindow = false;
  std::shared_ptr<const SceneObject> m_figure;  // so that the pet appears within a frame
};

}  // namespace vessa
