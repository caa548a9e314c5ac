#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/base/Ref.h"
#include "framework/events/NetLoad.h"
#include "net/NetLoadTypes.h"

// Loads the server's long lists page by page: the first one, or all anew, by pull-down, the next one by
// scroll-up. Each is one attempt, and the caller hears its outcome, unless its owner is gone by then. What
// has to come in the end goes by net/AskUntilAnswered.h.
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
void LoadEventConfigByScrollUp(Ref<const Tracked> owner, Answer onFinish);  // the news have one page only

void LoadTargetFeatureConfig(Ref<const Tracked> owner, const std::string& featureId, Answer onFinish);
void LoadTargetSelectSetConfig(Ref<const Tracked> owner, const std::string& id, Answer onFinish);

// Pictures by name. Afterwards DataHelper::GetGenericPicData knows them, also in later runs. What is asked
// for in one frame for the same reason goes out together. Prizes that are not won yet take the reason Sign:
// with others they are the player's as soon as their records arrive.
void LoadMultiPicture(Ref<const Tracked> owner, const std::vector<std::string>& picNames,
                      MultiPicFromType fromType, PictureAnswer onFinish);

}  // namespace vessa::NetConfigDataLoadHelper
