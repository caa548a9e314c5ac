#pragma once

#include <optional>
#include <string_view>
#include <vector>

#include "engine/base/Math.h"
#include "framework/Singleton.h"

namespace vessa {

struct NetLoadRequest;

// Provides the images for the end of each video, in square and tall format. They are downloaded once; until
// all of them are on the device, videos have no ending.
class EndingFrameHelper : public Singleton<EndingFrameHelper> {
public:
  static constexpr int kVideoEnding_FrameCount = 50;
  static constexpr char kVideoEnding_FrameFilePrefix[] = "VF1_";

  void CheckLoadEndingFrame();  // called when the game starts
  bool IsNeedLoadEndingFrame() const { return m_needLoad; }
  static std::string GetFolder(bool isWallpaper);

  static int GetVideoFrameSizeType();  // 1 for screens at least 1080 pixels wide, otherwise 0
  // Returns the size of a video and of the images for its end, in pixels.
  static Vec2Int GetVideoFrameSize(bool isWallpaper, int sizeType);
  static Vec2Int GetVideoFrameSize(bool isWallpaper)
  {
    return GetVideoFrameSize(isWallpaper, GetVideoFrameSizeType());
  }

  // Splits the server's file into its images: first the square ones, then the same number of tall ones.
  // Returns nullopt if the file is damaged.
  static std::optional<std::vector<std::string_view>> Split(std::string_view file);

private:
  void Load();
  void OnLoaded(const NetLoadRequest& answer);

  bool m_needLoad = true;
};

}  // namespace vessa
