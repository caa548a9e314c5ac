#include "config/Tables.h"

namespace vessa {

void GameConfig::Tables::ResolveRef()
{
  PetClothingTable->ResolveRef(
      [this](PetClothingTableData& clothing) { clothing.Pet_Ref = PetTable->GetOrDefault(clothing.Pet); });
  TbSeason->ResolveRef([this](TbSeasonConfig& season) {
    season.Flowers_Ref.clear();
    for (const int flower : season.Flowers)
      season.Flowers_Ref.push_back(TbSeasonFlower->GetOrDefault(flower));
  });
}

}  // namespace vessa
