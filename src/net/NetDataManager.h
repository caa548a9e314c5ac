#pragma once

#include "engine/base/Clock.h"
#include "framework/DataSets.h"
#include "framework/SceneSingleton.h"

namespace vessa {

// Keeps all data that comes from the server: the sets of DataSets<ServerData>.
class NetDataManager : public SceneSingleton<NetDataManager> {
public:
  // Reads what earlier runs have stored. What is asked of the server meanwhile comes later.
  void LoadData();
  bool IsDone() const { return m_isDone; }

  void Save();  // all that has changed, at once
  // What an answer of the server has changed, at the end of the frame: where files lie, then what the
  // pictures are, then the lists that name them.
  void SaveSoon();
  Routine WriteToFile();  // one set a frame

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
