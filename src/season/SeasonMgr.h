#pragma once

#include <any>
#include <optional>
#include <string>
#include <vector>

#include "config/TableRows.h"
#include "engine/base/Routine.h"
#include "framework/Singleton.h"
#include "net/DailyQuestion.h"

namespace vessa {

class BaseWindow;
struct NetCommonConfigTotalData;

// Manages the running season. The server announces the season; its two packages contain the garden, the
// flowers and the config tables. Without the packages the garden is closed, but the player's data is kept.
class SeasonMgr : public Singleton<SeasonMgr> {
public:
  static constexpr char mainPackage[] = "Season";
  // package with the collection of flowers and vases, which all seasons share
  static constexpr char commonPackage[] = "SeasonCommon";

  // GetSeasonConfig(), GetSeasonFlowerConfig() and GetCurSeasonConfig() return null if the table has no such
  // row.
  static const GameConfig::TbSeasonConfig* GetSeasonConfig(int seasonId);
  static const GameConfig::TbSeasonFlowerConfig* GetSeasonFlowerConfig(int flowerId);
  const GameConfig::TbSeasonConfig* GetCurSeasonConfig() const;
  // Returns the time of year of the season: 0: winter, 1: spring, 2: summer, 3: autumn. Without a running
  // season the current date decides.
  int GetTimeOfYear() const;

  bool IsRunning(int seasonId) const { return m_netSeasonId == seasonId; }
  bool CanShowEntrance() const;  // whether a season is running and its packages are loaded
  bool IsInValidTime() const;    // whether nutrients can still be earned
  // Returns the end of the time in which nutrients can be earned, as Unix time in seconds. 0 without a
  // season.
  std::int64_t GetValidEndTimestamp() const;
  bool CanShowSeasonEndTip() const;            // whether the season ends soon
  std::int64_t GetSeasonEndTimestamp() const;  // Unix time in seconds; 0 if no season is running
  // Returns when the flower's seed becomes available, as Unix time in seconds.
  std::int64_t GetFlowerUnlockTimestamp(int flowerId) const;
  // Updates everything that depends on the time: available seeds, daily counts, the end of the time for
  // nutrients and the end of the season. Call this whenever one of these may have changed.
  void CheckSeasonState();

  void EnterSeason();  // does the same as a touch on an entrance of the garden
  void OpenMainWindow();
  // Loads these templates one after the other, starting with the last. Their pictures are decoded on a
  // background thread.
  void LoadTemplates(std::vector<std::string> names, std::function<void()> onFinish);
  // Unloads the garden's pictures after the player has left it. The packages stay loaded.
  void GiveBackPictures();
  void CheckToShowNoticeWindow();
  static void PlaySound(const std::string& name);
  // true after the notice was shown, until a flower is watered: the garden then first shows a flower that can
  // be watered
  bool CanShowNoticeGuide = false;

  void OnRecordReplaced();  // called after another device's record has replaced the local one
  // Applies the server's answer about seasons.
  void OnGetNetData(const NetCommonConfigTotalData& data);

private:
  enum class Stage : std::int32_t {
    Waiting,  // waiting until the player's data is loaded
    None,
    Loading,
    Open,
    Closing  // The season has ended. Its packages are unloaded when none of its windows is visible.
  };
  // Time-dependent state of the season. Listeners are notified when it changes.
  struct Moment {
    bool isValid = false;
    bool isEnding = false;
    bool operator==(const Moment&) const = default;
  };

  void OnInit() override;
  void OnDataInitFinish();
  void OnTime();
  void OnTick();
  void OnStartPainting();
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
  static Routine Open(SeasonMgr* self);
  bool IsNoticeDue() const;
  BaseWindow* ShowNoticeWindow();

  Stage m_stage = Stage::Waiting;
  std::string m_versions;  // versions of the packages that are loaded or being loaded
  // season that the server has announced; empty: none is running, or it isn't known yet
  std::optional<int> m_netSeasonId;
  int m_closedSeasonId = 0;  // season that was closed but may still be in the server's answer; 0: none
  bool m_isNoticeShown = false;
  Moment m_moment;
  std::int64_t m_nextChange = 0;
  DailyQuestion m_question;
  Routine m_opening, m_release;
};

}  // namespace vessa
