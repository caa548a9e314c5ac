#pragma once

#include <optional>
#include <set>
#include <string>
#include <vector>

#include "data/ConditionHelper.h"
#include "data/DataProxy.h"
#include "engine/base/DateTime.h"
#include "net/DailyQuestion.h"

namespace vessa {

struct FinishLoadPictureConfigArgs;
struct TempData_BulletinInfo;

// What the button of a bulletin does. The server uses the same numbers.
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

// Functions for the button of a bulletin. type and action say what it opens: a picture, an event, a web page
// or the like.
namespace BulletinButton {
bool CanOpen(BulletinType type, const std::string& action);
void Open(BulletinType type, const std::string& action);
std::string GetCaptionKey(BulletinType type, const std::string& action, const std::string& key);
// whether everything that the button opens is painted; the board doesn't open automatically for such a
// bulletin
bool IsDone(BulletinType type, const std::string& action);
// end of the event that a button of the type Activity opens; nullopt if the event isn't open, and for other
// types
std::optional<DateTime> GetEnd(BulletinType type, const std::string& action);
}  // namespace BulletinButton

// A bulletin from the server, and whether it can be shown now.
struct BulletinConfig {
  // The next four members are results of the last check.
  bool isAssetReady = false;  // the images are loaded, and the button can be used
  bool isUnlock = false;
  bool isNotExpire = false;
  bool needShow = false;  // whether the board may open automatically for this bulletin

  int id = 0;
  BulletinType type{};
  std::string action;  // what the button opens
  DateTime start, end;
  std::string titleKey, descKey, btnKey;
  std::string btnColor;  // such as "255,122,89"; empty: the default colour
  std::string bgPicName, bgPicNameUrl, mainPicName, mainPicNameUrl;
  // The board no longer opens automatically for the bulletin after it was shown on this many days.
  int alertDays = 0;
  // minimum number of days between showing the bulletin and opening the board automatically for it again
  int alertPerDays = 1;
  std::vector<ConditionData> conditions;

  bool CanShow() const { return isAssetReady && isUnlock && isNotExpire; }
};
REFLECT(BulletinConfig, isAssetReady, isUnlock, isNotExpire, needShow, id, type, action, start, end, titleKey,
        descKey, btnKey, btnColor, bgPicName, bgPicNameUrl, mainPicName, mainPicNameUrl, alertDays,
        alertPerDays, conditions)

// When the player has seen a bulletin. This limits how often the board opens automatically.
struct BulletinRecord {
  int id = 0;
  std::vector<DateTime> showRecord;  // one time for each day on which the bulletin was shown

  bool NeedShow(int maxCount, int dayInterval, DateTime now) const;
  void AddShowRecord(DateTime now);
};
REFLECT(BulletinRecord, id, showRecord)

// The save file with the last bulletins from the server, and when the player has seen them.
struct BulletinSaveData : BaseSaveData {
  std::vector<BulletinConfig> configs;  // bulletins in the server's order
  // IDs of shown bulletins in older saves; Load() moves them to configRecordData
  std::vector<int> haveShowBulletinIdList;
  std::vector<BulletinRecord> configRecordData;

  BulletinRecord& GetBulletinRecord(int id);  // creates the record if there is none
  const BulletinRecord* FindBulletinRecord(int id) const;
};
REFLECT_FROM(BulletinSaveData, BaseSaveData, configs, haveShowBulletinIdList, configRecordData)

// Loads bulletins (news from the server) for the board. A bulletin is visible during its period, if its
// conditions are met, its images are loaded and its button can be used.
class NetBulletinDataProxy : public VitalDataProxy {
public:
  NetBulletinDataProxy() : VitalDataProxy("NetBulletinDataProxy", 2) {}
  static NetBulletinDataProxy* Get();  // null before the data sets are created

  void Init() override;
  void Load() override;
  void WriteToFile() override;

  const std::vector<BulletinConfig>& GetAllBulletinConfig() const { return m_saveData.configs; }
  void RecordHaveShow(const std::vector<BulletinConfig>& list);
  // Converts the server's answer. Bulletins of an unknown type are left out.
  static std::vector<BulletinConfig> MakeBulletins(const std::vector<TempData_BulletinInfo>& infos);

private:
  void SetBulletins(std::vector<BulletinConfig> configs);
  void Check() { CheckAgainst(m_saveData.configs); }
  // Checks which bulletins are visible. Raises an event if they aren't the same as in "before".
  void CheckAgainst(const std::vector<BulletinConfig>& before);
  void RefreshFlags(DateTime now);
  void FetchPictures();
  void OnImageLoaded(const std::string& imageId);
  void OnPictureConfigLoaded(const FinishLoadPictureConfigArgs& args);
  void OnSecondTick();

  BulletinSaveData m_saveData;
  DailyQuestion m_question;
  DateTime m_lastCheckDt, m_nextCheckDt;
  std::set<std::string> haveRequestDownPicRecord;    // images requested since the server's last answer
  std::set<std::string> haveRequestPicConfigRecord;  // pictures whose information was requested
};

// Functions for the board. Until the bulletins are loaded, the board is empty.
namespace NetDataHelper {
std::vector<BulletinConfig> GetAllNeedShowBulletinConfig();
void RecordBulletinsHaveShow();  // marks all visible bulletins as seen today
void OnButtonClick_Bulletin(const BulletinConfig& config);
}  // namespace NetDataHelper

}  // namespace vessa
