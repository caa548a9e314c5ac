#include "pets/PetMgr.h"

#include "app/Entrances.h"
#include "app/PopUITaskMananger.h"
#include "config/ConfigTableLoader.h"
#include "data/ServerConfigHelper.h"
#include "engine/drawing/Resources.h"
#include "engine/scene/Templates.h"
#include "framework/events/Common.h"
#include "framework/events/Data.h"
#include "framework/events/Screens.h"
#include "pets/PetClothes.h"
#include "pets/PetClothingDetailWindow.h"
#include "pets/PetClothingMgr.h"
#include "pets/PetClothingWindow.h"
#include "pets/PetEntranceWindow.h"
#include "pets/PetSettingWindow.h"
#include "ui/windows/Panel_CommonTipView.h"
#include "ui/windows/UIManager.h"

namespace vessa {

void PetMgr::OnInit()
{
  UIBridge::onGalleryShown.Subscribe(this, &PetMgr::OnGalleryShown);
  UIBridge::onTopWindowChanged.Subscribe(this, &PetMgr::ShowEntrance);
  UIBridge::onQuickStartShown.Subscribe(this, &PetMgr::OnQuickStartShown);
  GameResponse::Common::onDataInitFinish.Subscribe(this, &PetMgr::RefreshWindows);
  GameResponse::Common::onRefreshNetGlobalConfig.Subscribe(this, &PetMgr::RefreshWindows);
  GameResponse::Data::onPetSystemStateChanged.Subscribe(this, &PetMgr::RefreshWindows);
}

PetSystemState PetMgr::GetSystemState()
{
  const auto [main, sub] = DataHelper::GetCurrentPetSystemState();
  if (main == PetModuleState_Main::Close)
    return PetSystemState::Close;
  switch (sub) {
    case PetModuleState_Sub::InOpenCd:
      return PetSystemState::InOpenCd;
    case PetModuleState_Sub::WaitForClick:
      return PetSystemState::Ready2Open;
    case PetModuleState_Sub::Hide:
      return PetSystemState::Hide;
    case PetModuleState_Sub::Show:
      break;
  }
  return PetSystemState::Show;
}

bool PetMgr::CanBeVisited()
{
  const PetSystemState state = GetSystemState();
  return ServerConfigHelper::GetPetOpenSwitch() &&
         (state == PetSystemState::Hide || state == PetSystemState::Show);
}

bool PetMgr::CanBeSeen()
{
  return ServerConfigHelper::GetPetOpenSwitch() && GetSystemState() == PetSystemState::Show;
}

void PetMgr::SwitchShown()
{
  const bool isShown = GetSystemState() == PetSystemState::Show;
  DataHelper::PlayerHandle_ChangePetSystemState(!isShown);
  if (isShown)
    Panel_CommonTipView::ShowView("You can find the entrance in the top right corner of My Painting page");
}

static std::string GetTemplate(PetResType type)
{
  const auto& pets = ConfigTableLoader::GetPetTableData();
  if (pets.empty())
    return {};
  const std::string& name = type == PetResType::UIHigh  ? pets[0].UIHighRes
                            : type == PetResType::UILow ? pets[0].UILowRes
                                                        : pets[0].SceneRes;
  return "ui/" + name;
}

PetFigure* PetMgr::CreateCurPetObj(SceneObject& parent, PetResType type)
{
  const std::string path = GetTemplate(type);
  SceneObject* const object = path.empty() ? nullptr : Templates::Make(path, parent);
  PetFigure* const figure = object ? object->Get<PetFigure>() : nullptr;
  if (figure) {
    figure->Dress(PetClothingMgr::Instance()->GetOutfit());
    figure->PlayAnim("idle", true);
  }
  return figure;
}

void PetMgr::OnGalleryShown(bool isShown)
{
  m_isGalleryShown = isShown;
  RefreshWindows();
}

void PetMgr::RefreshWindows()
{
  Entrances::Refresh();
  UIManager& windows = *UIManager::Instance();
  if (!ServerConfigHelper::GetPetOpenSwitch()) {
    windows.HideWindow<PetSettingWindow>();
    windows.HideWindow<PetClothingDetailWindow>();
    windows.HideWindow<PetClothingWindow>();
    windows.HideWindow<PetEntranceWindow>();
    m_figure = nullptr;
    return;
  }
  const PetSystemState state = GetSystemState();
  if (!m_isGalleryShown || state == PetSystemState::Close || state == PetSystemState::Hide)
    windows.HideWindow<PetEntranceWindow>();
  else
    ShowEntrance();
  if (!m_figure && state != PetSystemState::Close) {
    const std::string path = GetTemplate(PetResType::UILow);
    Resources::Preload({path}, this, [this, path] {
      m_figure = Templates::Get(path);
      if (m_figure)
        RefreshWindows();
    });
  }
}

// Shows the PetEntranceWindow if the gallery is visible, no other window covers it, and the pet isn't hidden.
void PetMgr::ShowEntrance()
{
  UIManager& windows = *UIManager::Instance();
  if (!m_figure || !m_isGalleryShown || !windows.IsAtRestOnTop("GameMainWindow"))
    return;
  const PetSystemState state = GetSystemState();
  if (state != PetSystemState::Close && state != PetSystemState::Hide)
    windows.ShowWindow<PetEntranceWindow>();
}

// Queues the wardrobe when the player returns from a picture for the pet, or when a thing that he has won is
// still waiting for its animation.
void PetMgr::CheckAutoOpenPetClothingWindow()
{
  const auto isDue = [this] {
    return CanBeVisited() && (m_needsClothingWindow || PetClothingMgr::Instance()->CanPlayUnlockAnim());
  };
  PopUITaskMananger::Instance()->QueueWhenDue({.window = std::string(PetClothingWindow::className),
                                               .isDue = isDue,
                                               .show = [] { return PetClothingWindow::ShowView(false); },
                                               .kind = PopUpKind::Earned});
}

}  // namespace vessa
