#pragma once

#include <functional>
#include <string>

#include "engine/base/Ref.h"
#include "framework/Engine.h"

// Ways out of the game: mail, links, sharing, permissions. Each answer comes once.
namespace vessa::GameHelper {

using Answer = std::function<void(bool success)>;

// Whether it can be opened at all: hosts that end in .test are answered by the game itself, not by browsers.
bool LeadsSomewhere(const std::string& address);
bool HasStorePage();
void GotoComment();  // the store's page, to rate the game
void GotoEmail_ContactUs();
std::string GetEmailDefualtContent();

void OpenUrl_PrivacyPolicy();
void OpenUrl_TermsService();

void OpenFaceBook(const std::string& url);
void OpenFaceBookMyAppPage();
void OpenBannerOutLink(const std::string& url);
void OpenAdAppLink(const std::string& link);

bool IsVideoExist(const std::string& picNameID);
void CreateVideo(Ref<const Tracked> owner, const std::string& picNameID,
                 std::function<void(float)> progressCallback, Answer finishCallback);
void ShareVideoToSocial(Ref<const Tracked> owner, const std::string& picNameID, Answer onFinish);
void SharePicToSocial(Ref<const Tracked> owner, const std::string& picNameID, Answer onFinish);

void TryToApplyStorageAccess(Ref<const Tracked> owner, Answer onfinish);
void PopGoToSettingTip(Ref<const Tracked> owner, Answer onfinish);

void ClearTempCacheFile();
void ClearVideoCacheFile();

// For developers: they paint what remains of the open picture, or of its selected colour.
void AutoPaintAll();
void AutoPaintCurrentSelectedGroup();

float GetPaintViewBottomSpaceSmart();  // what stays free below the painted picture, in canvas units

}  // namespace vessa::GameHelper
