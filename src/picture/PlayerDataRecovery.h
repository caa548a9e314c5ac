#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/base/Ref.h"
#include "engine/base/Routine.h"
#include "framework/Engine.h"

namespace vessa {

struct PictureSaveData;

// Restores paintings that are missing in the player's save but still have a file on this device. It can be
// run again at any time, even after an interruption.
class PlayerDataRecovery : public Tracked {
public:
  explicit PlayerDataRecovery(std::function<void(float)> progressCallback)
      : m_progressCallback(std::move(progressCallback))
  {
  }

  Routine Start();  // the returned routine must be stopped before this object is destroyed
  bool IsFinish() const { return m_isFinish; }
  int GetTotalPicCount() const { return m_totalPicCount; }
  // Number of paintings that couldn't be restored because the server didn't answer.
  int GetUnansweredCount() const { return m_unansweredCount; }
  // Number of paintings that can't be restored, because their files are damaged or the server doesn't know
  // the pictures.
  int GetLostCount() const { return m_lostCount; }

  struct Judgement {
    bool isFinished = false;
    float progress = 0;
  };
  // Estimates the progress from the painted rooms alone, without loading the picture. More than 80 % count as
  // finished.
  static Judgement CheckPicSaveDataIsFinished(const PictureSaveData& data);

private:
  using Names = std::vector<std::string>;

  static Routine Recover(PlayerDataRecovery* self);
  static Routine LoadPictureFromNet(PlayerDataRecovery* self);
  static Routine RecoverPicDataFromSaveData(PlayerDataRecovery* self);
  static Routine RecoverPicTex(PlayerDataRecovery* self);
  static Routine FixNetAssetConfigData(PlayerDataRecovery* self);
  static Routine RequestConfigs(PlayerDataRecovery* self, Names names, float weight, Names* unknown,
                                Names* unanswered);
  void AddProgress(float share);

  std::function<void(float)> m_progressCallback;
  Names m_pictures;  // names of the pictures to restore
  float m_progress = 0;
  int m_totalPicCount = 0;
  int m_finishedPicCount = 0;
  int m_unansweredCount = 0;
  int m_lostCount = 0;
  bool m_isFinish = false;
};

}  // namespace vessa
