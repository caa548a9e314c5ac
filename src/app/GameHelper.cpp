#include "app/GameHelper.h"

#include "framework/ScreenOpeners.h"

namespace vessa {

void GameHelper::GotoComment() {}
void GameHelper::GotoEmail_ContactUs() {}
std::string GameHelper::GetEmailDefualtContent()
{
  return {};
}

void GameHelper::OpenFaceBook(const std::string&) {}
void GameHelper::OpenFaceBookMyAppPage() {}
void GameHelper::OpenBannerOutLink(const std::string&) {}
void GameHelper::OpenAdAppLink(const std::string&) {}

bool GameHelper::IsVideoExist(const std::string& picNameID)
{
  return ScreenOpeners::IsVideoExist(picNameID);
}

void GameHelper::CreateVideo(Ref<const Tracked> owner, const std::string& picNameID,
                             std::function<void(float)> progressCallback, Answer finishCallback)
{
  ScreenOpeners::CreateVideo(owner.Get(), picNameID, progressCallback, finishCallback);
}

void GameHelper::ShareVideoToSocial(Ref<const Tracked> owner, const std::string& picNameID, Answer onFinish)
{
  ScreenOpeners::ShareVideo(owner.Get(), picNameID, onFinish);
}

void GameHelper::SharePicToSocial(Ref<const Tracked> owner, const std::string& picNameID, Answer onFinish)
{
  ScreenOpeners::SharePicture(owner.Get(), picNameID, onFinish);
}

void GameHelper::ComposeAndSharePicToSocial(Ref<const Tracked> owner, const std::string&, Answer onFinish)
{
  ScreenOpeners::AnswerFalse(owner.Get(), onFinish);
}

void GameHelper::TryToApplyStorageAccess(Ref<const Tracked> owner, Answer onfinish)
{
  if (owner && onfinish)
    onfinish(true);
}

void GameHelper::PopGoToSettingTip(Ref<const Tracked> owner, Answer onfinish)
{
  ScreenOpeners::AnswerFalse(owner.Get(), onfinish);
}

void GameHelper::ClearTempCacheFile() {}
void GameHelper::ClearVideoCacheFile() {}
float GameHelper::GetPaintViewBottomSpaceSmart()
{
  return 0;
}

}  // namespace vessa
