#pragma once

#include <string>
#include <vector>

#include "data/BonusPictures.h"
#include "data/DataProxy.h"

namespace vessa {

struct FinishConfirmRewardArgs;
struct FinishLoadFacebookPicConfigArgs;
struct FinishLoadPictureConfigArgs;
struct TempData_BasePicture;

REFLECT_FROM(FacebookPicture, BasePicture)

// The save file of FacebookEventDataProxy.
struct FacebookEventSaveData {
  int version = 3;
  // Catalogue entries of prize pictures. The player may not have won all of them yet.
  std::vector<FacebookPicture> picList;
  std::vector<std::string> eventList;          // IDs of events whose reward the player has received
  std::vector<FacebookPicture> m_hidePicList;  // used only by saves before version 3
  std::vector<std::string> bonusPicList;       // names of the won pictures, newest first
};
REFLECT(FacebookEventSaveData, version, picList, eventList, m_hidePicList, bonusPicList)

// Stores the pictures that the player has won, and the events whose reward the player has received by a link.
class FacebookEventDataProxy : public VitalDataProxy {
public:
  FacebookEventDataProxy() : VitalDataProxy("FacebookEventDataProxy", 3) {}
  static FacebookEventDataProxy* Get()
  {
    return DataSets<LocalData>::Get<FacebookEventDataProxy>(LocalData::FacebookEvent);
  }

  void Init() override;
  void Load() override;
  void WriteToFile() override;

  PicDataPtr GetFacebookPicture(const std::string& picName) const;
  const std::vector<std::string>& GetBonusList() const { return m_data.bonusPicList; }
  bool IsPicInBonusList(const std::string& picName) const;
  bool TryAddPicsToBonusList(const std::vector<std::string>& picNames);

  bool IsExistEvent(const std::string& eventId) const;
  void GatherRedeemingReward(const std::string& eventId, const TempData_RewardInfoConfig& reward);

private:
  bool Read(const std::string& archive);
  void AskForMissingRecords() const;
  bool AddRecord(const TempData_BasePicture& record, bool isWon);
  void OnFinishLoadFacebookPicConfig(const FinishLoadFacebookPicConfigArgs& args);
  void OnFinishLoadPictureConfig(const FinishLoadPictureConfigArgs& args);
  void OnFinishConfirmReward(const FinishConfirmRewardArgs& args);

  FacebookEventSaveData m_data;
};

}  // namespace vessa
