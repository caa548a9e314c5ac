#pragma once

#include <string_view>

// Constants that the picture catalogue, the picture lists, the loaders and the guides share.
namespace vessa::AppConst {

inline constexpr int kDataVersion = 0;
inline constexpr int kPicStatus_SoldOut = 1;

// Picture classes that the code refers to, by name and by ID
inline constexpr std::string_view kPicClassAll = "All";
inline constexpr std::string_view kFacebookPicClass = "Bonus";  // pictures won as prizes
inline constexpr std::string_view kDailyPicClass = "Daily";
inline constexpr std::string_view kFeaturePicClass = "Feature";
inline constexpr std::string_view kForyouPicClass = "For you";

inline constexpr int kPicClassId_All = 0;
inline constexpr int kPicClassId_TextureMap = 23;
inline constexpr int kPicClassId_Animate = 24;
inline constexpr int kPicClassId_Jigsaw = 29;
inline constexpr int kPicClassId_Recommend = 89;
inline constexpr int kPicClassId_WallPaper = 90;
inline constexpr int kPicClassId_SelectSet = 997;
inline constexpr int kPicClassId_Feature = 998;
inline constexpr int kPicClassId_Facebook = 999;
inline constexpr int kPicClassId_ForYou = 1000;

// Highest format versions of animated pictures that this build can play; nothing checks them
inline constexpr int kSupportedAPPicVersion = 1;
inline constexpr int kSupportedAPPicVersion_FA = 1;

inline constexpr std::string_view kAssetbundleExtension = ".aba";
inline constexpr bool kUseIPA = true;
// Whether the files with animated scenes and with frame animations are stored scrambled
inline constexpr bool kAPSceneAssetbundleEncoded = true;
inline constexpr bool kFAFrameAnimDataAssetbundleEncoded = false;

// Names of preferences that remember which guides the player has seen, and whether a bucket was used.
inline constexpr std::string_view CalendarGuideRecordKey = "HaveShowCalendarGuide";
inline constexpr std::string_view BucketGuideRecordKey = "BucketGuideRecord";
inline constexpr std::string_view BucketHaveUseRecordKey = "BucketHaveUseRecord";
inline constexpr std::string_view SignGuideRecordKey = "HaveShowSignGuide";

inline constexpr bool DebugPic = false;

}  // namespace vessa::AppConst
