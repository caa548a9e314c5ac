#pragma once

#include <array>
#include <deque>

#include "engine/base/Routine.h"
#include "framework/ScreenOpeners.h"
#include "framework/Singleton.h"
#include "sdk/LateAnswers.h"
#include "sdk/SDKRecords.h"

namespace vessa {

// Passes images to the phone, one after another, as a photo, as wallpaper or to share, and shows the player
// the result. Nothing is shown if the player cancels or if sharing succeeds.
class ImageSender : public Singleton<ImageSender> {
public:
  using Place = ScreenOpeners::ImagePlace;
  void Send(Ref<const Tracked> owner, Place place, ScreenOpeners::OutgoingImage image,
            ScreenOpeners::Answer onFinish);

protected:
  void OnInit() override;

private:
  enum class Outcome : std::int32_t { Done, Failed, Refused, Cancelled };
  struct Request {
    Place place;
    ScreenOpeners::OutgoingImage image;
    ScreenOpeners::Answer onFinish;
  };
  void Begin();
  void MakeImage();
  void HandOver(const std::string& bytes);
  void WaitForPhone();
  void OnSaved(SavePhotoResult result);
  void OnWallPaperSet(SetWallPaperResult result);
  void OnShared(const ShareResult& result);
  void OnAnswer(Place place, Outcome outcome);
  void Finish(Outcome outcome);

  std::deque<Request> m_requests;     // images to pass on; the first one is in progress
  Routine m_waiting;                  // timeout for the phone's answer
  std::array<LateAnswers, 3> m_late;  // one for each Place, to detect answers to requests that timed out
};

}  // namespace vessa
