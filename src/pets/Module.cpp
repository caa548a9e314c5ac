#include "account/CloudFields.h"
#include "analytics/ReportedState.h"
#include "pets/PetProxy.h"

namespace vessa {

// The player's own clothes first, in the order in which he got them.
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

void RegisterPets()
{
  DataSets<LocalData>::Fill<PetProxy>(LocalData::Pet);
  ReportedState::GetPetState.Fill(&GetPetState);
  CloudFields::Add({.name = "petData",
                    .merge = [](const JsonValue& stored) { PetProxy::Get()->MergeData(stored.ToText()); },
                    .get = [] { return JsonValue(ToJson(PetProxy::Get()->GetSaveData())); }});
}

}  // namespace vessa
