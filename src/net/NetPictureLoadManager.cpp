#include "net/NetPictureLoadManager.h"

#include <algorithm>

#include "data/DataHelper.h"
#include "data/UIConfigHelper.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "engine/base/PostToMain.h"
#include "net/NetPictureDataProxy.h"
#include "net/ServerRecords.h"

namespace vessa {

namespace {

using Page = FinishLoadNetPictureDataListArgs;
using PageAnswer = NetPictureLoadManager::Answer;

constexpr int enoughPictures = 10;
constexpr int mostPages = 100;

// State of one LoadPictureListByScrollUp() call, which can load several pages.
struct ScrollUp {
  int classId;
  std::string className;
  PageAnswer onFinish;
  int answers = 0;
  int unfinished = 0;
};

// Tells whether LoadPictureListByScrollUp() is loading a list of any gallery class. Also the owner of the
// callbacks that CanLoad() posts, so that they end with the run.
struct ScrollState : Tracked {
  bool isScrolling = false;
};
PerRun<ScrollState> scrollState;

int CountUnfinished(const Page& page)
{
  return int(std::ranges::count_if(page.picList, [](const TempData_GalleryPicture& picture) {
    return !DataHelper::IsPictureHasFinished(picture.picName);
  }));
}

// Whether the page may have too few visible pictures, because finished ones are hidden.
bool CanBeTooFew(const Page& page)
{
  return !page.isEnd && !page.picList.empty() && UIConfigHelper::GetHideColoredSwitch();
}

void FinishPage(const PageAnswer& onFinish, NetLoadResponseType result, int classId, const Page* page)
{
  Log::Guard("Error in a callback for a page of gallery pictures", [&] { onFinish(result, classId); });
  if (result == NetLoadResponseType::Success && page)
    GameResponse::NetLoad::onAfterFinishLoadNetPictureDataList.Raise(*page);
}

void LoadNextPage(const std::shared_ptr<ScrollUp>& load);

void TakeNextPage(const std::shared_ptr<ScrollUp>& load, NetLoadResponseType result, const Page* page)
{
  ++load->answers;
  if (page && CanBeTooFew(*page)) {
    load->unfinished += CountUnfinished(*page);
    if (load->unfinished < enoughPictures && load->answers < mostPages) {
      LoadNextPage(load);
      return;
    }
    if (load->answers == mostPages)
      Log::Warning(
          Format("分类{0}上滑加载内部执行次数达到上限{1}, 终止本次加载操作", load->className, mostPages));
  }
  scrollState->isScrolling = false;
  FinishPage(load->onFinish, result, load->classId, page);
}

void LoadNextPage(const std::shared_ptr<ScrollUp>& load)
{
  NetPictureDataProxy::Get()->LoadPictureListByScrollUp(
      load->classId, UIConfigHelper::GetHideColoredSwitch(),
      [load](NetLoadResponseType result, const Page* page) { TakeNextPage(load, result, page); });
}

// Returns false if nothing can be loaded now, and reports the reason to the caller.
bool CanLoad(int classId, const PageAnswer& onFinish)
{
  const bool hasCatalogue = NetPictureDataProxy::Get() != nullptr;
  if (hasCatalogue && !scrollState->isScrolling)
    return true;
  const auto reason = hasCatalogue ? NetLoadResponseType::Loading : NetLoadResponseType::Failed;
  PostToMain(&*scrollState, [=] { onFinish(reason, classId); });
  return false;
}

}  // namespace

void NetPictureLoadManager::LoadPictureListByPullDown(int classId, const std::string& className,
                                                      Answer onFinish)
{
  if (!CanLoad(classId, onFinish))
    return;
  const auto take = [=](NetLoadResponseType result, const Page* page) {
    const bool isTooFew = page && CanBeTooFew(*page) && CountUnfinished(*page) < enoughPictures;
    if (isTooFew)
      LoadPictureListByScrollUp(classId, className, onFinish);
    else
      FinishPage(onFinish, result, classId, page);
  };
  NetPictureDataProxy::Get()->LoadPictureListByPullDown(classId, UIConfigHelper::GetHideColoredSwitch(),
                                                        take);
}

void NetPictureLoadManager::LoadPictureListByScrollUp(int classId, const std::string& className,
                                                      Answer onFinish)
{
  if (!CanLoad(classId, onFinish))
    return;
  scrollState->isScrolling = true;
  LoadNextPage(std::make_shared<ScrollUp>(classId, className, std::move(onFinish)));
}

}  // namespace vessa
