#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/base/Ref.h"
#include "framework/Engine.h"

namespace vessa {

// The images of a picture again, from where they are stored apart from its file. What has come is kept for
// this run of the game.
class GameStartLoadBackupAssetsController : public Tracked {
public:
  struct Images {
    std::string line, color;  // encoded; empty: not asked for, or missing
  };
  using Finish = std::function<void(Images images)>;
  using Progress = std::function<void(float progress)>;

  GameStartLoadBackupAssetsController();  // those of the last run are gone
  // The answer comes once, unless Abort comes first.
  void LoadBackupTextures(const std::string& picNameID, bool loadLineTex, bool loadColorTex, Finish onFinish,
                          Progress onProgress);
  void Abort();
  void Forget(const std::string& picNameID);  // what has come was no better

private:
  struct Load;
  void LoadOne(const std::shared_ptr<Load>& load, bool isColor);
  void Report(const Load& load) const;
  void CheckFinish(const std::shared_ptr<Load>& load);

  std::shared_ptr<Load> m_load;  // the present one
};

}  // namespace vessa
