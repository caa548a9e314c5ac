#pragma once

#include <array>
#include <deque>

#include "engine/base/Routine.h"
#include "framework/ScreenOpeners.h"
#include "framework/Singleton.h"
#include "sdk/LateAnswers.h"
#include "sdk/SDKRecords.h"

namespace vessa {

// Hands images to the phone, one after the other, and tells the player how it went. It alone hears what the
// phone says about them.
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

  std::deque<Request> m_requests;     // the first one is on its way
  Routine m_waiting;                  // for the phone's answer
  std::array<LateAnswers, 3> m_late;  // for each place
};

}  // namespace vessa
