#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/base/Ref.h"
#include "engine/base/Routine.h"
#include "framework/Engine.h"

namespace vessa {

struct PictureSaveData;

// Brings works back that the player's save has lost, from the paintings that are still on this device. It can
// be repeated, also after it was cut short.
class PlayerDataRecovery : public Tracked {
public:
  explicit PlayerDataRecovery(std::function<void(float)> progressCallback)
      : m_progressCallback(std::move(progressCallback))
  {
  }

  Routine Start();  // ends before this object does
  bool IsFinish() const { return m_isFinish; }
  int GetTotalPicCount() const { return m_totalPicCount; }
  // Works that nobody could tell anything about, as the server didn't answer.
  int GetUnansweredCount() const { return m_unansweredCount; }
  // Works that can't come back: their paintings are damaged, or the server doesn't know the pictures.
  int GetLostCount() const { return m_lostCount; }

  struct Judgement {
    bool isFinished = false;
    float progress = 0;
  };
  // By what was painted, the picture itself isn't needed.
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
  Names m_pictures;  // to recover
  float m_progress = 0;
  int m_totalPicCount = 0;
  int m_finishedPicCount = 0;
  int m_unansweredCount = 0;
  int m_lostCount = 0;
  bool m_isFinish = false;
};

}  // namespace vessa
