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

// Keeps this device and the player's account alike while he is signed in: first takes over what the account
// knows, then writes what it lacks. What other devices change comes in too, but is never answered by a write:
// two devices would answer each other for ever.
class PlayerDataSyncMerge : public SceneSingleton<PlayerDataSyncMerge> {
public:
  void Upload(const std::string& field);
  // Whether the account may have it: of a jigsaw only all pieces together.
  static bool AllowUploadPicData(const std::string& picName);

protected:
  void OnInit() override;

private:
  using Answer = std::function<void(NetLoadResponseType)>;

  void OnPlayerLogin(const PlayerLoginArgs& args);
  void OnPlayerPicDataDirty(const PlayerFinishedPicDataDirtyArgs& args);
  static Routine Follow(PlayerDataSyncMerge* self, int session);
  static Routine Merge(PlayerDataSyncMerge* self, int session, bool mayWrite);
  int MergeFields(bool mayWrite);  // what to report
  void Read(int session, const Answer& onAnswer);
  void WritePictures(int session, const Answer& onAnswer);
  void WriteFields(int session, const Answer& onAnswer);
  void AddPicture(const std::string& picName);

  Routine m_routine;
  std::shared_ptr<const AccountGameInfo> m_info;  // as last read, until it is merged
  bool m_hasNews = false;
  std::map<std::string, std::string> m_stored;    // fields as the account has them
  std::set<std::string> m_fields;                 // that may have to go up
  std::map<std::string, std::string> m_pictures;  // likewise, with their times
  bool m_hasLegacyList = false;
};

}  // namespace vessa
