#pragma once

#include <map>

#include "engine/base/Routine.h"
#include "framework/ScreenOpeners.h"
#include "framework/Singleton.h"
#include "sdk/LateAnswers.h"
#include "sdk/SDKRecords.h"

namespace vessa {

// Films of how pictures were painted. The phone makes them of recorded frames. One stays for the run, as long
// as it shows what the player would get now.
class ShareManager : public Singleton<ShareManager> {
public:
  using Answer = ScreenOpeners::Answer;

  bool IsVideoExist(const std::string& picNameID);
  // One at a time: a new one takes the place of the last, whose caller hears that it has failed.
  void CreateVideo(Ref<const Tracked> owner, const std::string& picNameID,
                   std::function<void(float)> onProgress, Answer onFinish);
  void ShareVideoToSocial(Ref<const Tracked> owner, const std::string& picNameID, Answer onFinish);
  void SaveVideoToAlbum(const std::string& picNameID);

protected:
  void OnInit() override;

private:
  // What a film shows besides its picture's name.
  struct Content {
    std::int64_t paintedAt = 0;
    bool hasWaterMark = false;
    bool operator==(const Content&) const = default;
  };
  static Content GetContent(const std::string& picNameID);
  void OnVideoResult(bool success);
  void OnVideoSaved(SavePhotoResult result);

  std::map<std::string, Content> m_films;
  std::string m_picNameID;  // of the one that is being made
  Answer m_onFinish;        // empty: there is none
  LateAnswers m_late;
  Routine m_saving;  // waits for the phone
};

}  // namespace vessa
