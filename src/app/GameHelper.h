#pragma once

#include <functional>
#include <string>

#include "engine/base/Ref.h"
#include "framework/Engine.h"

// Functions for mail, links, sharing and permissions, and a few smaller helpers. Each Answer is called at
// most once.
namespace vessa::GameHelper {

using Answer = std::function<void(bool success)>;

// Whether a browser can open the address. Hosts that end in ".test" exist only within the game.
bool LeadsSomewhere(const std::string& address);
bool HasStorePage();
void GotoComment();  // opens the store page, where the player can rate the game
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

// For developers: paint everything that is left of the open picture, or of its selected colour.
void AutoPaintAll();
void AutoPaintCurrentSelectedGroup();

float GetPaintViewBottomSpaceSmart();  // height that stays free below the picture, in canvas units

}  // namespace vessa::GameHelper
