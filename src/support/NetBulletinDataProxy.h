#pragma once

#include <optional>
#include <set>
#include <string>
#include <vector>

#include "config/ConditionHelper.h"
#include "data/DataProxy.h"
#include "engine/base/DateTime.h"
#include "net/DailyQuestion.h"

namespace vessa {

struct FinishLoadPictureConfigArgs;
struct TempData_BulletinInfo;

// What the button of a bulletin does. The numbers are those of the server.
enum class BulletinType : std::int32_t {
  None = 0,
  Feature = 2,
  Story = 3,
  PicCategory = 4,
  FacebookOutLink = 5,
  Web = 6,
  FlipCard = 7,
  Egg2024 = 8,
  Pic = 10,
  Set = 12,
  Activity = 13,
  Season = 15
};
REFLECT_ENUM(BulletinType, None, Feature, Story, PicCategory, FacebookOutLink, Web, FlipCard, Egg2024, Pic,
             Set, Activity, Season)

// Where the button of a bulletin leads.
namespace BulletinButton {
bool CanOpen(BulletinType type, const std::string& action);
void Open(BulletinType type, const std::string& action);
std::string GetCaptionKey(BulletinType type, const std::string& action, const std::string& key);
bool IsDone(BulletinType type, const std::string& action);  // all painted: nobody has to be called there
std::optional<DateTime> GetEnd(BulletinType type, const std::string& action);  // of an event
}  // namespace BulletinButton

struct BulletinConfig {
  // As the last check has found them.
  bool isAssetReady = false;  // its images are here, and its button leads somewhere
  bool isUnlock = false;
  bool isNotExpire = false;
  bool needShow = false;  // the board may open by itself to show it

  int id = 0;
  BulletinType type{};
  std::string action;  // where the button leads
  DateTime start, end;
  std::string titleKey, descKey, btnKey;
  std::string btnColor;  // "255,122,89"; empty: the usual one
  std::string bgPicName, bgPicNameUrl, mainPicName, mainPicNameUrl;
  int alertDays = 0;     // on how many days the board may open by itself
  int alertPerDays = 1;  // and how many days lie between them at least
  std::vector<ConditionData> conditions;

  bool CanShow() const { return isAssetReady && isUnlock && isNotExpire; }
};
REFLECT(BulletinConfig, isAssetReady, isUnlock, isNotExpire, needShow, id, type, action, start, end, titleKey,
        descKey, btnKey, btnColor, bgPicName, bgPicNameUrl, mainPicName, mainPicNameUrl, alertDays,
        alertPerDays, conditions)

struct BulletinRecord {
  int id = 0;
  std::vector<DateTime> showRecord;  // one for each day

  bool NeedShow(int maxCount, int dayInterval, DateTime now) const;
  void AddShowRecord(DateTime now);
};
REFLECT(BulletinRecord, id, showRecord)

struct BulletinSaveData : BaseSaveData {
  std::vector<BulletinConfig> configs;      // in the server's order
  std::vector<int> haveShowBulletinIdList;  // the older form of the next
  std::vector<BulletinRecord> configRecordData;

  BulletinRecord& GetBulletinRecord(int id);  // a new one where there is none
  const BulletinRecord* FindBulletinRecord(int id) const;
};
REFLECT_FROM(BulletinSaveData, BaseSaveData, configs, haveShowBulletinIdList, configRecordData)

// News of the server for the board. Each has its time, its conditions and its images, and shows as long as
// all of that is there.
class NetBulletinDataProxy : public VitalDataProxy {
public:
  NetBulletinDataProxy() : VitalDataProxy("NetBulletinDataProxy", 2) {}
  static NetBulletinDataProxy* Get();  // null before its data set was made

  void Init() override;
  void Load() override;
  void WriteToFile() override;

  const std::vector<BulletinConfig>& GetAllBulletinConfig() const { return m_saveData.configs; }
  void RecordHaveShow(const std::vector<BulletinConfig>& list);
  // What the server has sent. One of an unknown kind is left out.
  static std::vector<BulletinConfig> MakeBulletins(const std::vector<TempData_BulletinInfo>& infos);

private:
  void SetBulletins(std::vector<BulletinConfig> configs);
  void Check() { Check(m_saveData.configs); }
  void Check(const std::vector<BulletinConfig>& before);  // tells everybody when others can show now
  void RefreshFlags(DateTime now);
  void FetchPictures();
  void OnImageLoaded(const std::string& imageId);
  void OnPictureConfigLoaded(const FinishLoadPictureConfigArgs& args);
  void OnSecondTick();
  template <class... Args>
  void CheckAfter(const Args&...)
  {
    Check();
  }

  BulletinSaveData m_saveData;
  DailyQuestion m_question;
  DateTime m_lastCheckDt, m_nextCheckDt;
  std::set<std::string> haveRequestDownPicRecord;  // images that were asked for since the server has answered
  std::set<std::string> haveRequestPicConfigRecord;  // and pictures to paint
};

// The board's questions. Before the bulletins are there, there are none.
namespace NetDataHelper {
std::vector<BulletinConfig> GetAllNeedShowBulletinConfig();
void RecordBulletinsHaveShow();  // all of those count as seen today
void OnButtonClick_Bulletin(const BulletinConfig& config);
}  // namespace NetDataHelper

}  // namespace vessa
