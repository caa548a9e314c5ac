#include "picture/ImageSender.h"

#include "app/GameHelper.h"
#include "data/PathDefine.h"
#include "engine/base/Log.h"
#include "engine/base/Pool.h"
#include "engine/files/Files.h"
#include "framework/OwnedCallback.h"
#include "framework/tasks/RoutineRunner.h"
#include "phone/PhoneFolders.h"
#include "sdk/SDKManager.h"
#include "ui/windows/Panel_CommonTipView.h"

namespace vessa {

void ImageSender::OnInit()
{
  SDKManager& sdk = *SDKManager::Instance();
  sdk.onSaveToPhotoAlbumResult.Subscribe(this, &ImageSender::OnSaved);
  sdk.onSetWallPaperResult.Subscribe(this, &ImageSender::OnWallPaperSet);
}

void ImageSender::Send(Ref<const Tracked> owner, Place place, ScreenOpeners::OutgoingImage image,
                       ScreenOpeners::Answer onFinish)
{
  m_requests.push_back({place, std::move(image), OwnedBy(std::move(owner), std::move(onFinish))});
  if (m_requests.size() == 1)
    Begin();
}

void ImageSender::Begin()
{
  if (m_requests.front().place != Place::Album)
    return MakeImage();
  GameHelper::TryToApplyStorageAccess(this, [this](bool isAllowed) {
    if (isAllowed)
      MakeImage();
    else
      Finish(Outcome::Refused);
  });
}

void ImageSender::MakeImage()
{
  const auto make = [make = m_requests.front().image.make] {
    std::string bytes;
    Log::Guard("An image to save or share can't be created", [&] { bytes = make(); });
    return bytes;
  };
  Pool::Run(this, make, [this](const std::string& bytes) {
    if (bytes.empty())
      Finish(Outcome::Failed);
    else
      HandOver(bytes);
  });
}

void ImageSender::HandOver(const std::string& bytes)
{
  const Request& request = m_requests.front();
  SDKManager& sdk = *SDKManager::Instance();
  if (request.place == Place::Album) {
    WaitForPhone();
    sdk.SaveToPhotoAlbum(request.image.name, bytes);
  } else if (request.place == Place::WallPaper) {
    WaitForPhone();
    sdk.SetWallPaper(bytes);
  } else {
    const std::string path =
        PathDefine::GetTempCacheFilePath(PhoneFolders::MakeFileName(request.image.name) + ".png");
    Files::Save(
        this, path, [bytes] { return bytes; }, Files::Previous::Drop,
        [this, path](bool isThere) {
          if (!isThere)
            return Finish(Outcome::Failed);
          WaitForPhone();
          SDKManager::Instance()->SharePicture(this, Files::DataFolder() + path,
                                               [this](const ShareResult& result) { OnShared(result); });
        });
  }
}

// Gives up if the phone doesn't answer in time. The time doesn't run while the player chooses a recipient,
// because the game is paused then.
void ImageSender::WaitForPhone()
{
  constexpr float longest = 10;
  LateAnswers& late = m_late[int(m_requests.front().place)];
  late.OnAsk();
  m_waiting = RoutineRunner::DelayDoAction(this, longest, [this, &late] {
    late.OnGiveUp();
    Finish(Outcome::Failed);
  });
}

void ImageSender::OnSaved(SavePhotoResult result)
{
  OnAnswer(Place::Album, result == SavePhotoResult::Success                 ? Outcome::Done
                         : result == SavePhotoResult::Failed_AccessRestrict ? Outcome::Refused
                                                                            : Outcome::Failed);
}

void ImageSender::OnWallPaperSet(SetWallPaperResult result)
{
  OnAnswer(Place::WallPaper, result == SetWallPaperResult::Success ? Outcome::Done : Outcome::Failed);
}

void ImageSender::OnShared(const ShareResult& result)
{
  OnAnswer(Place::Share, result == ShareResult::Success  ? Outcome::Done
                         : result == ShareResult::Cancel ? Outcome::Cancelled
                                                         : Outcome::Failed);
}

// Skips an answer that may belong to an earlier request. Reporting a failure by mistake is better than
// reporting a success that didn't happen.
void ImageSender::OnAnswer(Place place, Outcome outcome)
{
  const bool isLate = m_late[int(place)].Skip();
  if (!isLate && !m_waiting.IsDone() && m_requests.front().place == place)
    Finish(outcome);
}

static const char* FindNotice(ImageSender::Place place, bool isDone)
{
  if (place == ImageSender::Place::WallPaper)
    return isDone ? "set success" : "set fail";
  if (place == ImageSender::Place::Album && isDone)
    return "Image save succeed";
  return isDone ? nullptr : "Image save fail";
}

void ImageSender::Finish(Outcome outcome)
{
  m_waiting.Stop();
  const Request request = std::move(m_requests.front());
  m_requests.pop_front();
  const char* const notice = outcome == Outcome::Refused ? "Storage access"
                             : outcome == Outcome::Cancelled
                                 ? nullptr
                                 : FindNotice(request.place, outcome == Outcome::Done);
  if (notice)
    Panel_CommonTipView::ShowView(notice);
  if (!m_requests.empty())
    Begin();
  request.onFinish(outcome == Outcome::Done);
}

}  // namespace vessa
