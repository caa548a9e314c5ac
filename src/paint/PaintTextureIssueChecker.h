#pragma once

#include <string>
#include <vector>

#include "engine/base/Reflect.h"
#include "framework/Singleton.h"

namespace vessa {

// A picture that turned black and whose files were sent to the developers. There are none, since nothing is
// ever sent.
struct AlreadyUploadDebugFileInfo {
  std::string picNameID;
  int paintID = 0;  // number of the painting session in which it happened
};
REFLECT(AlreadyUploadDebugFileInfo, picNameID, paintID)

// Collects information for reports of black pictures: counts painting sessions and logs memory warnings of
// the phone. Nothing is uploaded.
class PaintTextureIssueChecker : public Singleton<PaintTextureIssueChecker> {
public:
  void OnStartPaint();

protected:
  void OnInit() override;

private:
  void OnSaveGameDataCheckPoint();
  void OnMemoryWarning();
  void OnTrimMemory();

  std::vector<AlreadyUploadDebugFileInfo> m_alreadyUploadDebugFileList;
};

}  // namespace vessa
