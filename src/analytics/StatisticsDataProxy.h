#pragma once

#include "analytics/StepRecord.h"
#include "data/DataProxy.h"

namespace vessa {

struct PicFavouriteStatusChanged;

// Which steps of pictures, collections and curated sets were reported, so that each is reported once for as
// long as the game is installed.
class StatisticsDataProxy : public VitalDataProxy {
public:
  StatisticsDataProxy() : VitalDataProxy("StatisticsDataProxy", 3) {}
  static StatisticsDataProxy* Get();  // null before its data set was made

  void Init() override;
  void Load() override;
  void WriteToFile() override;

  StepRecord pictures, features, selectSets;

private:
  bool DoPatch(int oldVersion, int newVersion) override;
  void OnPicFavouriteStatusChanged(const PicFavouriteStatusChanged& args);
};

// The numbers are those of the action enumerations in PictureEvents.h. Before the record is there, nothing
// counts as reported, and nothing is recorded.
namespace DataHelper {

bool IsExistPictureStatisticsAction(const std::string& picName, int actNum);
void RecordPictureStatisticsAction(const std::string& picName, int actNum);
bool IsExistFeatureStatisticsAction(const std::string& featureId, int actNum);
void RecordFeatureStatisticsAction(const std::string& featureId, int actNum);
bool IsExistSelectSetStatisticsAction(const std::string& id, int actNum);
void RecordSelectSetStatisticsAction(const std::string& id, int actNum);

}  // namespace DataHelper
}  // namespace vessa
