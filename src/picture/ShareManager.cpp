#include "picture/ShareManager.h"

#include <filesystem>

#include "data/DataHelper.h"
#include "data/PathDefine.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/files/Files.h"
#include "framework/OwnedCallback.h"
#include "framework/tasks/RoutineRunner.h"
#include "picture/EndingFrameHelper.h"
#include "picture/PaintPlaybackFrameRenderer.h"
#include "sdk/SDKManager.h"
#include "ui/windows/Panel_CommonTipView.h"

namespace vessa {

namespace fs = std::filesystem;

static std::string GetPath(const std::string& picNameID)
{
  return Files::DataFolder() + PathDefine::GetVideoCachePath(picNameID + ".mp4");
}

void ShareManager::OnInit()
{
  SDKManager& sdk = *SDKManager::Instance();
  sdk.onSaveVideoToAlbumResult.Subscribe(this, &ShareManager::OnVideoSaved);
  sdk.CreateVideoResultCallback.Set(this, [this](bool success) { OnVideoResult(success); });
}

ShareManager::Content ShareManager::GetContent(const std::string& picNameID)
{
  std::error_code error;
  const auto time =
      fs::last_write_time(Files::DataFolder() + PathDefine::GetPicSaveDataPath(picNameID), error);
  return {error ? 0 : time.time_since_epoch().count(), !DataHelper::IsPicRemoveWatermark(picNameID)};
}

bool ShareManager::IsVideoExist(const std::string& picNameID)
{
  const auto film = m_films.find(picNameID);
  return film != m_films.end() && film->second == GetContent(picNameID) && Files::Exists(GetPath(picNameID));
}

static std::string DescribeFilm(const std::string& picNameID)
{
  constexpr double rest = 1.4f;
  const PicDataPtr picture = DataHelper::GetGenericPicData(picNameID);
  JsonValue description = JsonValue::Object{};
  if (!EndingFrameHelper::Instance()->IsNeedLoadEndingFrame())
    description.Set("EndingImageFolder", EndingFrameHelper::GetFolder(DataHelper::IsWallpaperPic(picNameID)));
  description.Set("LastFrameStayTime", picture && picture->GetIsAPPic() ? 0.0 : rest);
  description.Set("EndingFPS", 30);
  description.Set("EndingImageNamePrefix", EndingFrameHelper::kVideoEnding_FrameFilePrefix);
  return ToJson(description);
}

void ShareManager::CreateVideo(Ref<const Tracked> owner, const std::string& picNameID,
                               std::function<void(float)> onProgress, Answer onFinish)
{
  if (const Answer last = std::exchange(m_onFinish, nullptr)) {
    m_late.OnGiveUp();
    last(false);
  }
  m_late.OnAsk();
  m_picNameID = picNameID;
  m_onFinish = OwnedBy(owner, std::move(onFinish));
  m_films.erase(picNameID);
  Files::Delete(GetPath(picNameID));
  SDKManager& sdk = *SDKManager::Instance();
  sdk.CreateVideoProgressCallback.Set(owner, std::move(onProgress));
  sdk.CreateVideo(PaintPlaybackFrameRenderer::GetFolder(), GetPath(picNameID), 30, DescribeFilm(picNameID));
}

void ShareManager::OnVideoResult(bool success)
{
  const bool isThere = success && Files::Exists(GetPath(m_picNameID));
  if (!isThere && m_late.Skip())
    return;
  if (isThere)
    m_films[m_picNameID] = GetContent(m_picNameID);
  if (const Answer onFinish = std::exchange(m_onFinish, nullptr))
    onFinish(isThere);
}

void ShareManager::ShareVideoToSocial(Ref<const Tracked> owner, const std::string& picNameID, Answer onFinish)
{
  const auto answer = [onFinish = OwnedBy(std::move(owner), std::move(onFinish))](const ShareResult& result) {
    if (result == ShareResult::Failed)
      Panel_CommonTipView::ShowView("Video save fail");
    onFinish(result == ShareResult::Success);
  };
  SDKManager::Instance()->ShareVideo(this, GetPath(picNameID), answer);
}

void ShareManager::SaveVideoToAlbum(const std::string& picNameID)
{
  constexpr float longest = 10;
  m_saving =
      RoutineRunner::DelayDoAction(this, longest, [] { Panel_CommonTipView::ShowView("Video save fail"); });
  SDKManager::Instance()->SaveVideoToAlbum(GetPath(picNameID));
}

void ShareManager::OnVideoSaved(SavePhotoResult result)
{
  m_saving.Stop();
  Panel_CommonTipView::ShowView(result == SavePhotoResult::Success                 ? "Video save succeed"
                                : result == SavePhotoResult::Failed_AccessRestrict ? "Storage access"
                                                                                   : "Video save fail");
}

}  // namespace vessa
