#pragma once

#include <string>
#include <vector>

#include "season/SeasonRecords.h"

// What screens ask about the shelves on which all flowers and cups of the player stand.
namespace vessa::DataHelper {

WarehouseDataModel::WarehouseSaveData* GetWarehouseSaveData();  // null while nothing is loaded
std::vector<std::string> GetAllWarehouseBonusPicList();

// Of this season, and whatever the player has; the highest order first.
std::vector<const GameConfig::TbSeasonFlowerConfig*> GetFlowerConfigListForShow();
std::vector<const GameConfig::TbSeasonCupConfig*> GetCupConfigListForShow();

bool IsFlowerInCurrentSeason(int flowerId);
const WarehouseDataModel::WarehouseFlowerInfo* GetFlowerInfo(int flowerId);  // null: it hasn't bloomed yet
const WarehouseDataModel::WarehouseCupInfo* GetCupInfo(int cupId);           // null: it has no stage yet
std::string GetCupTitle(int id);                                             // a text's key

int GetWarehouseFlowerRewardCount();  // pictures that wait to be collected
int GetWarehouseFlowerCount();
int GetWarehouseCupCount();

}  // namespace vessa::DataHelper
