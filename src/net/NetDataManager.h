#pragma once

#include "engine/Clock.h"
#include "framework/DataSets.h"
#include "framework/SceneSingleton.h"

namespace vessa {

// Keeps all data that comes from the server: the sets of DataSets<ServerData>.
class NetDataManager : public SceneSingleton<NetDataManager> {
public:
  // Reads what earlier runs have stored. What is asked of the server meanwhile comes later.
  void LoadData();
  bool IsDone() const { return m_isDone; }

  void Save();            // at once
  Routine WriteToFile();  // one set a frame

protected:
  void OnInit() override;

private:
  void OnFrame() override { DataSets<ServerData>::Tick(Clock::FrameTime()); }
  static Routine DoLoadData(NetDataManager* self);

  bool m_isDone = false;
};

}  // namespace vessa
