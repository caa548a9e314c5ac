/*
 * Remembers which funnel steps were already reported for pictures, collections and picture sets.
 * Load() fills the three records from the old preference or from the file, and the DataHelper
 * functions query and extend them through Has() and Add(). A new step marks the data as changed,
 * which WriteToFile() needs before it saves. Steps are accepted only once Load() has called
 * SetDone(). Newly added favourites are also reported from here, without a record.
 */
#include "analytics/StatisticsDataProxy.h"

#include "analytics/PictureEvents.h"
#include "data/ArchiveWriter.h"
#include "data/GamePrefs.h"
#include "data/PathDefine.h"
#include "framework/events/Data.h"

namespace vessa {

// Content of the file that stores which steps were reported.
struct StatisticsSaveData {
  // Separate from the data version that Load() sets to 3. WriteToFile() starts from a default
  // object, so this default is what gets written.
  int version = 2;
  int targetVersion = 2;  // written for other versions of the game; never read
  StepRecord::Stored picFunnelDic, featureFunnelDic, selectSetFunnelDic;
};
REFLECT(StatisticsSaveData, version, targetVersion, picFunnelDic, featureFunnelDic, selectSetFunnelDic)

// preference that held this data, encrypted, before data version 3
static constexpr char oldKey[] = "__StatisticsDataPrefKey";

StatisticsDataProxy* StatisticsDataProxy::Get()
{
  return DataSets<LocalData>::Get<StatisticsDataProxy>(LocalData::StatisticsData);
}

void StatisticsDataProxy::Init()
{
  GameResponse::Data::onPicFavouriteStatusChanged.Subscribe(
      this, &StatisticsDataProxy::OnPicFavouriteStatusChanged);
}

void StatisticsDataProxy::Load()
{
  StatisticsSaveData data;
  const std::string old = IsOldVersion() ? GamePrefs::GetString(oldKey) : "";
  // The file is read only if the old preference gave no usable data.
  const bool isOldRead = !old.empty() && FromJson(DecryptArchive(old), data);
  if (!isOldRead && !LoadArchive(PathDefine::GetStatisticsSavaDataPath(), data)) {
    // With neither source there is nothing to convert, so the data starts at version 3. Marking it
    // as changed lets the next WriteToFile() create the file.
    SetDataVersion(3);
    MarkDirty();
  }
  pictures.Set(data.picFunnelDic);
  features.Set(data.featureFunnelDic);
  selectSets.Set(data.selectSetFunnelDic);
  // Has to come before CheckVersion(), because WriteToFile(), which DoPatch() relies on, does
  // nothing until the data is done.
  SetDone();
  CheckVersion();
}

bool StatisticsDataProxy::DoPatch(int, int)
{
  // Reading the old preference doesn't mark the data as changed, and WriteToFile() would skip it
  // without this.
  MarkDirty();
  WriteToFile();
  // Waits until the new file is written, because deleting the old preference takes effect at once.
  Files::WaitForAll();
  GamePrefs::SetString(oldKey, "");
  return true;
}

void StatisticsDataProxy::WriteToFile()
{
  if (!IsDone() || !IsDirty())
    return;
  // The mark is cleared before saving, so a step added later sets it again and gets into the next
  // save.
  ClearDirty();
  Files::Save(PathDefine::GetStatisticsSavaDataPath(),
              ArchiveWriter(StatisticsSaveData())
                  .With(&StatisticsSaveData::picFunnelDic, pictures.GetWriter())
                  .With(&StatisticsSaveData::featureFunnelDic, features.GetWriter())
                  .With(&StatisticsSaveData::selectSetFunnelDic, selectSets.GetWriter()),
              Files::Previous::Keep);
}

void StatisticsDataProxy::OnPicFavouriteStatusChanged(const PicFavouriteStatusChanged& args)
{
  // Removing a favourite isn't reported. Adding the same picture again sends another like.
  if (args.isAdd)
    StatisticsHelper::Send_Act_Like_Pic_WithoutCheck(StatisticsHelper::Action_Act_Like_Pic::like,
                                                     args.picNameID);
}

static bool Has(StepRecord StatisticsDataProxy::*record, const std::string& name, int step)
{
  const StatisticsDataProxy* const data = StatisticsDataProxy::Get();
  // Without a proxy the step counts as not reported, so callers send it.
  return data && (data->*record).Has(name, step);
}

static void Add(StepRecord StatisticsDataProxy::*record, const std::string& name, int step)
{
  StatisticsDataProxy* const data = StatisticsDataProxy::Get();
  // Before loading is done a step isn't stored, because Load() still has to set the records.
  if (!data || !data->IsDone())
    return;
  // A step that is already known leaves the data unchanged and causes no further save.
  const bool isNew = (data->*record).Add(name, step);
  if (isNew)
    data->MarkDirty();
}

bool DataHelper::IsExistPictureStatisticsAction(const std::string& picName, int actNum)
{
  // Holds the steps of both Action_ImageFunnel and Action_LoadPicture under the picture's name.
  return Has(&StatisticsDataProxy::pictures, picName, actNum);
}
void DataHelper::RecordPictureStatisticsAction(const std::string& picName, int actNum)
{
  Add(&StatisticsDataProxy::pictures, picName, actNum);
}
bool DataHelper::IsExistFeatureStatisticsAction(const std::string& featureId, int actNum)
{
  return Has(&StatisticsDataProxy::features, featureId, actNum);
}
void DataHelper::RecordFeatureStatisticsAction(const std::string& featureId, int actNum)
{
  Add(&StatisticsDataProxy::features, featureId, actNum);
}
bool DataHelper::IsExistSelectSetStatisticsAction(const std::string& id, int actNum)
{
  return Has(&StatisticsDataProxy::selectSets, id, actNum);
}
void DataHelper::RecordSelectSetStatisticsAction(const std::string& id, int actNum)
{
  Add(&StatisticsDataProxy::selectSets, id, actNum);
}

}  // namespace vessa
