#pragma once

#include <optional>
#include <string_view>
#include <vector>

#include "engine/base/Math.h"
#include "framework/Singleton.h"

namespace vessa {

struct NetLoadRequest;

// The end of each film: pictures of both shapes, which come from the server once. Until they are all there,
// films end without them.
class EndingFrameHelper : public Singleton<EndingFrameHelper> {
public:
  static constexpr int kVideoEnding_FrameCount = 50;
  static constexpr char kVideoEnding_FrameFilePrefix[] = "VF1_";

  void CheckLoadEndingFrame();  // at the start
  bool IsNeedLoadEndingFrame() const { return m_needLoad; }
  static std::string GetFolder(bool isWallpaper);

  // Films are made in the size of their end.
  static int GetVideoFrameSizeType();  // 1 for large screens, else 0
  static Vec2Int GetVideoFrameSize(bool isWallpaper, int sizeType);
  static Vec2Int GetVideoFrameSize(bool isWallpaper)
  {
    return GetVideoFrameSize(isWallpaper, GetVideoFrameSizeType());
  }

  // The pictures in a file of the server: first the square ones, then as many tall ones. Nothing: it is
  // damaged.
  static std::optional<std::vector<std::string_view>> Split(std::string_view file);

private:
  void Load();
  void OnLoaded(const NetLoadRequest& answer);

  bool m_needLoad = true;
};

}  // namespace vessa
