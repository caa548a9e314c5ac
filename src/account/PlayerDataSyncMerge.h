#pragma once

#include <map>
#include <memory>
#include <set>
#include <string>

#include "framework/SceneSingleton.h"

namespace vessa {

struct AccountGameInfo;
struct PlayerFinishedPicDataDirtyArgs;
struct PlayerLoginArgs;
enum class NetLoadResponseType : std::int32_t;

// Keeps this device and the player's account in step while the player is signed in. First the account's data
// is merged into the local data, then missing data is uploaded. Later changes by other devices are merged,
// too, but without uploading all data again, because two devices would otherwise answer each other endlessly.
class PlayerDataSyncMerge : public SceneSingleton<PlayerDataSyncMerge> {
public:
  void Upload(const std::string& field);
  // Whether a finished picture may be uploaded. Its catalogue entry must be known, and the parts of a jigsaw
  // are uploaded only when all are finished.
  static bool AllowUploadPicData(const std::string& picName);

protected:
  void OnInit() override;

private:
  using Answer = std::function<void(NetLoadResponseType)>;

  void OnPlayerLogin(const PlayerLoginArgs& args);
  void OnPlayerPicDataDirty(const PlayerFinishedPicDataDirtyArgs& args);
  void OnPause(const bool& isPaused);
  static Routine Follow(PlayerDataSyncMerge* self, int session);
  static Routine Merge(PlayerDataSyncMerge* self, int session, bool mayWrite);
  // Merges the account's fields into the local data. If mayWrite is true, also marks all fields for the
  // upload. Returns MergeResult bits for the analytics report.
  int MergeFields(bool mayWrite);
  void Read(int session, const Answer& onAnswer);
  void WritePictures(int session, const Answer& onAnswer);
  void WriteFields(int session, const Answer& onAnswer);
  void AddPicture(const std::string& picName);

  Routine m_routine;
  // the account as it was read, until it is merged; otherwise null
  std::shared_ptr<const AccountGameInfo> m_info;
  bool m_hasNews = false;
  bool m_isMerged = false;  // whether the account was completely merged after it was last read
  std::map<std::string, std::string> m_stored;    // last known values of the account's fields, by name
  std::set<std::string> m_fields;                 // names of fields that may have to be uploaded
  std::map<std::string, std::string> m_pictures;  // names and timestamps of pictures that must be uploaded
  bool m_hasLegacyList = false;
};

}  // namespace vessa
