#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/base/Ref.h"
#include "framework/events/NetLoad.h"
#include "net/NetLoadTypes.h"

// Loads the server's long lists page by page. PullDown functions load the first page again, ScrollUp
// functions the next one. Each call reports its result, even a failure, unless the owner is null or
// destroyed. To repeat a request until it succeeds, use net/AskUntilAnswered.h.
namespace vessa::NetConfigDataLoadHelper {

using Answer = std::function<void(NetLoadResponseType result)>;
using GalleryAnswer = std::function<void(NetLoadResponseType result, int classId)>;
using PictureAnswer =
    std::function<void(NetLoadResponseType result, const FinishLoadPictureConfigArgs* pictures)>;

void LoadGalleryPictureListByPullDown(Ref<const Tracked> owner, int classId, const std::string& className,
                                      GalleryAnswer onFinish);
void LoadGalleryPictureListByScrollUp(Ref<const Tracked> owner, int classId, const std::string& className,
                                      GalleryAnswer onFinish);
void LoadDailyPictureListByPullDown(Ref<const Tracked> owner, Answer onFinish);
void LoadDailyPictureListByScrollUp(Ref<const Tracked> owner, Answer onFinish);
void LoadFeatureConfigByPullDown(Ref<const Tracked> owner, Answer onFinish);
void LoadFeatureConfigByScrollUp(Ref<const Tracked> owner, Answer onFinish);
void LoadSelectSetConfigByPullDown(Ref<const Tracked> owner, Answer onFinish);
void LoadSelectSetConfigByScrollUp(Ref<const Tracked> owner, Answer onFinish);
void LoadEventConfigByPullDown(Ref<const Tracked> owner, Answer onFinish);
// Always answers DataIsEnd, since the news have only one page.
void LoadEventConfigByScrollUp(Ref<const Tracked> owner, Answer onFinish);

void LoadTargetFeatureConfig(Ref<const Tracked> owner, const std::string& featureId, Answer onFinish);
void LoadTargetSelectSetConfig(Ref<const Tracked> owner, const std::string& id, Answer onFinish);

// Loads the records of pictures by name. Afterwards DataHelper::GetGenericPicData() finds them, also in later
// runs. Requests of the same frame with the same fromType are sent together. Use MultiPicFromType::Sign for
// prizes that aren't won yet: with most other types, prizes belong to the player as soon as they are loaded.
void LoadMultiPicture(Ref<const Tracked> owner, const std::vector<std::string>& picNames,
                      MultiPicFromType fromType, PictureAnswer onFinish);

}  // namespace vessa::NetConfigDataLoadHelper
