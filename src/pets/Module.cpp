#include "account/CloudFields.h"
#include "analytics/ReportedState.h"
#include "app/Entrances.h"
#include "engine/scene/Templates.h"
#include "framework/ScreenOpeners.h"
#include "framework/StartUp.h"
#include "framework/events/Screens.h"
#include "pets/PetClothingDetailWindow.h"
#include "pets/PetClothingItem.h"
#include "pets/PetClothingMgr.h"
#include "pets/PetClothingWindow.h"
#include "pets/PetEntranceWindow.h"
#include "pets/PetMgr.h"
#include "pets/PetProxy.h"
#include "pets/PetSettingWindow.h"
#include "ui/windows/UIManager.h"

namespace vessa {

// Returns the pet's state for analytics reports. The player's own clothes come first, in the order in which
// he got them.
static std::optional<ReportedState::PetState> GetPetState()
{
  const PetProxy* const pet = PetProxy::Get();
  if (!pet)
    return {};
  const PetModuleSaveData& data = pet->GetSaveData();
  ReportedState::PetState state{data.systemState, data.systemState_Sub};
  const auto add = [&](const SinglePetClothData& cloth) {
    state.clothes.push_back({cloth.row->Id, PetClothingType(cloth.row->Type), cloth.state});
  };
  for (const int id : data.clothesIdList) {
    if (const SinglePetClothData* const cloth = DataHelper::GetPetClothDataById(id))
      add(*cloth);
  }
  for (const SinglePetClothData& cloth : pet->GetClothes()) {
    if (!cloth.haveOwn)
      add(cloth);
  }
  if (!data.petList.empty())
    state.worn = pet->GetWornClothes();
  return state;
}

static void AddEntrance()
{
  Entrance wardrobe;
  wardrobe.templateName = "PetEntrance";
  wardrobe.order = 10;
  wardrobe.tabs = {GameMainPanelType::Mine};
  wardrobe.canShow = &PetMgr::CanBeVisited;
  wardrobe.open = &PetClothingWindow::Open;
  wardrobe.getBadge = [] { return PetClothingMgr::CanShowClothingRedDot() ? -1 : 0; };
  Entrances::Add(wardrobe);
}

void RegisterPets()
{
  StartUp::Fill<PetMgr>(StartUpStep::PetMgr);
  StartUp::Fill<PetClothingMgr>(StartUpStep::PetClothingMgr);
  Templates::Register<PetClothingItem>();
  Templates::Register<PetFigure>();
  UIManager::RegisterWindow<PetClothingDetailWindow>();
  UIManager::RegisterWindow<PetClothingWindow>();
  UIManager::RegisterWindow<PetEntranceWindow>();
  UIManager::RegisterWindow<PetSettingWindow>();
  ScreenOpeners::CreateCurrentPet.Fill([](SceneObject& parent, PetResType type) -> IPetFigure* {
    return PetMgr::CanBeSeen() ? PetMgr::CreateCurPetObj(parent, type) : nullptr;
  });
  ScreenOpeners::CheckPetClothingWindow.Fill([] { PetMgr::Instance()->CheckAutoOpenPetClothingWindow(); });
  ScreenOpeners::HasPetClothingRedDot.Fill(&PetClothingMgr::CanShowClothingRedDot);
  AddEntrance();
  DataSets<LocalData>::Fill<PetProxy>(LocalData::Pet);
  ReportedState::GetPetState.Fill(&GetPetState);
  CloudFields::Add({.name = "petData",
                    .merge = [](const JsonValue& stored) { PetProxy::Get()->MergeData(stored.ToText()); },
                    .get = [] { return JsonValue(ToJson(PetProxy::Get()->GetSaveData())); }});
}

}  // namespace vessa
