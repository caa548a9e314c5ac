#pragma once

#include <string>
#include <vector>

#include "engine/base/Reflect.h"
#include "framework/Singleton.h"

namespace vessa {

struct SaveGameDataCheckPointArgs;

// A picture of which developers have got the files, as it had come out black.
struct AlreadyUploadDebugFileInfo {
  std::string picNameID;
  int paintID = 0;  // in which painting
};
REFLECT(AlreadyUploadDebugFileInfo, picNameID, paintID)

// What developers want to know when somebody's pictures come out black: how much was painted, and whether the
// phone was short of memory. No picture's files are sent to them yet.
class PaintTextureIssueChecker : public Singleton<PaintTextureIssueChecker> {
public:
  void OnStartPaint();

protected:
  void OnInit() override;

private:
  void OnSaveGameDataCheckPoint(const SaveGameDataCheckPointArgs& args);
  void OnMemoryWarning();
  void OnTrimMemory(const int& level);

  std::vector<AlreadyUploadDebugFileInfo> m_alreadyUploadDebugFileList;
};

}  // namespace vessa
