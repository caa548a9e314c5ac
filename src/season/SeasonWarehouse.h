#pragma once

#include <string>
#include <vector>

#include "season/SeasonRecords.h"

// Access to the collection (warehouse) of all flowers and vases (cups) that the player has earned.
namespace vessa::DataHelper {

WarehouseDataModel::WarehouseSaveData* GetWarehouseSaveData();  // null until the data is loaded
std::vector<std::string> GetAllWarehouseBonusPicList();

// Returns the flowers to show: those of the current season and all that the player has, with the highest
// Order first. GetCupConfigListForShow() does the same for cups.
std::vector<const GameConfig::TbSeasonFlowerConfig*> GetFlowerConfigListForShow();
std::vector<const GameConfig::TbSeasonCupConfig*> GetCupConfigListForShow();

bool IsFlowerInCurrentSeason(int flowerId);
// null if the flower hasn't bloomed yet
const WarehouseDataModel::WarehouseFlowerInfo* GetFlowerInfo(int flowerId);
const WarehouseDataModel::WarehouseCupInfo* GetCupInfo(int cupId);  // null if the cup has no stage yet
std::string GetCupTitle(int id);                                    // returns a text key

int GetWarehouseFlowerRewardCount();  // number of bloomed flowers whose reward wasn't taken yet
int GetWarehouseFlowerCount();
int GetWarehouseCupCount();

}  // namespace vessa::DataHelper
