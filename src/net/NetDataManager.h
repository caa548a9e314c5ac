#pragma once

#include "engine/base/Clock.h"
#include "framework/DataSets.h"
#include "framework/SceneSingleton.h"

namespace vessa {

// Loads and saves all data that comes from the server: the sets of DataSets<ServerData>.
class NetDataManager : public SceneSingleton<NetDataManager> {
public:
  // Reads what earlier runs have saved, without waiting for the server.
  void LoadData();
  bool IsDone() const { return m_isDone; }

  void Save();  // writes all changed data at once
  // Saves the data that an answer has changed, at the end of the frame or when the previous save is complete.
  // File paths are written first, then pictures, then the lists that name them.
  void SaveSoon();
  Routine WriteToFile();  // writes one data set per frame

protected:
  void OnInit() override;

private:
  void OnFrame() override { DataSets<ServerData>::Tick(Clock::FrameTime()); }
  void CheckNetwork();
  static Routine DoLoadData(NetDataManager* self);
  static Routine SaveAnswers();

  bool m_isDone = false;
  bool m_hasNetwork = true;
  Routine m_answerSave;
};

}  // namespace vessa
