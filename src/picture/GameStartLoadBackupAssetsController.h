#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/base/Ref.h"
#include "framework/Engine.h"

namespace vessa {

// Downloads backups of a picture's line and colour images, which the server stores apart from the picture's
// file. The downloaded files are kept until the next start of the game.
class GameStartLoadBackupAssetsController : public Tracked {
public:
  struct Images {
    std::string line, color;  // encoded images; empty: not requested or not available
  };
  using Finish = std::function<void(Images images)>;
  using Progress = std::function<void(float progress)>;

  GameStartLoadBackupAssetsController();  // deletes the files of the last run
  // Calls onFinish once, unless Abort() or another call of this function comes first. At least one of the
  // images must be requested.
  void LoadBackupTextures(const std::string& picNameID, bool loadLineTex, bool loadColorTex, Finish onFinish,
                          Progress onProgress);
  void Abort();
  // deletes the backups of a picture, because they are damaged, too
  void Forget(const std::string& picNameID);

private:
  struct Load;
  void LoadOne(const std::shared_ptr<Load>& load, bool isColor);
  void Report(const Load& load) const;
  void CheckFinish(const std::shared_ptr<Load>& load);

  std::shared_ptr<Load> m_load;  // the current download; null: none
};

}  // namespace vessa
