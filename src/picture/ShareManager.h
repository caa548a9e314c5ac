#pragma once

#include <map>

#include "engine/base/Routine.h"
#include "framework/ScreenOpeners.h"
#include "framework/Singleton.h"
#include "sdk/LateAnswers.h"
#include "sdk/SDKRecords.h"

namespace vessa {

// Creates, shares and saves videos of how pictures were painted. The phone makes them from recorded frames.
// The newest videos are kept until the game is closed, and are used again unless the painting or its
// watermark has changed.
class ShareManager : public Singleton<ShareManager> {
public:
  using Answer = ScreenOpeners::Answer;

  bool IsVideoExist(const std::string& picNameID);
  // One video at a time: a new call cancels the previous one, whose onFinish gets false. There is no timeout:
  // onFinish isn't called as long as the phone doesn't answer.
  void CreateVideo(Ref<const Tracked> owner, const std::string& picNameID,
                   std::function<void(float)> onProgress, Answer onFinish);
  void ShareVideoToSocial(Ref<const Tracked> owner, const std::string& picNameID, Answer onFinish);
  void SaveVideoToAlbum(const std::string& picNameID);

protected:
  void OnInit() override;

private:
  // State of the painting when its video was made. If it has changed, the video is outdated.
  struct Content {
    std::int64_t paintedAt = 0;
    bool hasWaterMark = false;
    bool operator==(const Content&) const = default;
  };
  static Content GetContent(const std::string& picNameID);
  void OnVideoResult(bool success);
  void OnVideoSaved(SavePhotoResult result);

  std::map<std::string, Content> m_films;
  std::string m_picNameID;  // picture whose video is being made or was made last
  Answer m_onFinish;        // empty: no video is being made
  LateAnswers m_late;
  Routine m_saving;  // timeout for the phone's answer
};

}  // namespace vessa
