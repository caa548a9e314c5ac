#pragma once

#include "analytics/StepRecord.h"
#include "data/DataProxy.h"

namespace vessa {

struct PicFavouriteStatusChanged;

// Stores which steps of pictures, collections and picture sets were reported, so that each step is reported
// only once for each installation.
class StatisticsDataProxy : public VitalDataProxy {
public:
  StatisticsDataProxy() : VitalDataProxy("StatisticsDataProxy", 3) {}
  static StatisticsDataProxy* Get();  // Returns null before the data sets are created.

  void Init() override;
  void Load() override;
  void WriteToFile() override;

  StepRecord pictures, features, selectSets;

private:
  bool DoPatch(int oldVersion, int newVersion) override;
  void OnPicFavouriteStatusChanged(const PicFavouriteStatusChanged& args);
};

// actNum is a number of the Action enums in PictureEvents.h. Before the data is loaded, nothing counts as
// reported and nothing is stored.
namespace DataHelper {

bool IsExistPictureStatisticsAction(const std::string& picName, int actNum);
void RecordPictureStatisticsAction(const std::string& picName, int actNum);
bool IsExistFeatureStatisticsAction(const std::string& featureId, int actNum);
void RecordFeatureStatisticsAction(const std::string& featureId, int actNum);
bool IsExistSelectSetStatisticsAction(const std::string& id, int actNum);
void RecordSelectSetStatisticsAction(const std::string& id, int actNum);

}  // namespace DataHelper
}  // namespace vessa
