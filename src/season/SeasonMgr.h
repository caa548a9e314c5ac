#pragma once

#include <any>
#include <optional>
#include <string>
#include <vector>

#include "config/TableRows.h"
#include "engine/base/Routine.h"
#include "framework/Singleton.h"
#include "net/DailyQuestion.h"
#include "season/SeasonRecords.h"

namespace vessa {

class BaseWindow;
struct DataInitFinishArgs;
struct NetCommonConfigTotalData;

// Which season runs, and what of it is open. The server names it; its two packages bring garden, flowers and
// tables. Without them there is no garden, and nothing of the player's is lost.
class SeasonMgr : public Singleton<SeasonMgr> {
public:
  static constexpr char mainPackage[] = "Season";
  static constexpr char commonPackage[] = "SeasonCommon";  // what outlives a season

  // Null: the tables have no such row.
  static const GameConfig::TbSeasonConfig* GetSeasonConfig(int seasonId);
  static const GameConfig::TbSeasonFlowerConfig* GetSeasonFlowerConfig(int flowerId);
  const GameConfig::TbSeasonConfig* GetCurSeasonConfig() const;
  int GetTimeOfYear() const;  // in which it runs, from 0: winter; without a season the present one

  // Its time, in Unix seconds
  bool CanShowEntrance() const;                // it runs, and is here
  bool IsInValidTime() const;                  // nutrients can be earned
  std::int64_t GetValidEndTimestamp() const;   // until then; 0: there is no season
  bool CanShowSeasonEndTip() const;            // it ends soon
  std::int64_t GetSeasonEndTimestamp() const;  // 0: none runs
  std::int64_t GetFlowerUnlockTimestamp(int flowerId) const;
  // Seeds, the valid time, the end and midnight. To be called whenever one of them may have come.
  void CheckSeasonState();

  // Its flowers, by their ids
  std::vector<SeasonFlowerSaveData> GetSeasonFlowerCanShowUIDataList() const;
  int GetFinishedFlowerCount() const;
  int GetSeasonNormalFlowerCount() const;
  bool HaveAllBloomed() const { return GetFinishedFlowerCount() >= GetSeasonNormalFlowerCount(); }
  std::vector<int> GetSeasonUISeedDataList() const;  // those not yet sown, four at most
  // The special flower that grows, 0: none.
  int GetCurSpecialFlowerId() const;
  void SetCurSpecialFlowerId(int flowerId);
  bool CanChooseSpecialFlower() const;  // all others bloom, none grows, and there is one that he doesn't have
  bool IsFlowerClaimed(int flowerId) const;

  // What its blooms bring, one for each
  enum class LevelState : std::int32_t { CanGet, CanNotGet, HaveGot };
  LevelState GetLevelState(int progressIndex) const;
  bool CanShowSeasonRedDot() const;  // something can be taken or sown

  // Whom the guide helps; 0: nobody.
  int CanShowClickSeedGuide() const;
  int CanShowUpgradeFlowerGuide() const;
  int CanShowGetProgressRewardGuide() const;
  int CanShowClickCollectionGuide() const;

  // Windows and sounds
  void EnterSeason();  // as after a touch on one of its entrances
  void OpenMainWindow();
  // From the last to the first, each in a frame of its own. Pictures are unpacked beside the main thread.
  void LoadTemplates(std::vector<std::string> names, std::function<void()> onFinish);
  // Whoever has left the garden needs no memory for it. The packages stay.
  void GiveBackPictures();
  void CheckToShowNoticeWindow();
  static void PlaySound(const std::string& name);
  bool CanShowNoticeGuide = false;  // the next look at the garden shows what can be watered

  void OnRecordReplaced();  // by another device's
  // What the server says about seasons.
  void OnGetNetData(const NetCommonConfigTotalData& data);

private:
  enum class Stage : std::int32_t {
    Waiting,  // for the player's data
    None,
    Loading,
    Open,
    Closing  // it is over, and stays until nobody looks at it any more
  };
  struct Moment {
    bool isValid = false;
    bool isEnding = false;
    bool operator==(const Moment&) const = default;
  };

  void OnInit() override;
  void OnDataInitFinish(const DataInitFinishArgs&);
  void OnTime();
  void OnMoved();
  void OnTick();
  void OnStartPainting();
  void OnWarehouseChanged() { RefreshEntrances(); }
  void RefreshEntrances();

  void RequestData();
  void LoadSeasonRes(const std::string& versions);
  void LoadPackages(const std::string& versions);
  void OnLoadingSeasonResComplete();
  static void OverwriteConfigs();
  void CheckCanGetSeasonFlowers();
  void OnSeasonClosed();
  void ClearRes();
  std::int64_t FindNextChange() const;
  const SeasonFlowerSaveData* GetFirstFlower() const;
  static Routine Open(SeasonMgr* self);
  bool IsNoticeDue() const;
  BaseWindow* ShowNoticeWindow();

  Stage m_stage = Stage::Waiting;
  std::string m_versions;            // of the packages that are here or on their way
  std::optional<int> m_netSeasonId;  // none: the server has to be asked
  int m_closedSeasonId = 0;          // what it still names after its end
  bool m_isNoticeShown = false;
  Moment m_moment;
  std::int64_t m_nextChange = 0;
  DailyQuestion m_question;
  Routine m_opening, m_release;
};

}  // namespace vessa
