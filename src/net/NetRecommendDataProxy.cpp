#include "net/NetRecommendDataProxy.h"

#include "data/DataHelper.h"
#include "data/PathDefine.h"
#include "data/ServerConfigHelper.h"
#include "framework/events/Common.h"
#include "framework/tools/GameUtil.h"
#include "net/ApiRequest.h"
#include "net/AskUntilAnswered.h"
#include "net/ServerRecords.h"

namespace vessa {

static std::string GetRecommendPath()
{
  return PathDefine::GetNetPicConfigSavePath("__RecommendDataConfigJsonKey");
}

void NetRecommendDataProxy::Init()
{
  GameResponse::Common::onRefreshNetGlobalConfig.Subscribe(this, &NetRecommendDataProxy::CheckDay);
}

void NetRecommendDataProxy::Load()
{
  LoadArchive(GetRecommendPath(), m_data);
  SetDone();
  CheckDay();
}

void NetRecommendDataProxy::WriteToFile()
{
  if (!IsDirty())
    return;
  ClearDirty();
  SaveArchive(GetRecommendPath(), m_data);
}

const std::vector<std::string>* NetRecommendDataProxy::GetPersonalRecommendPictureList(bool checkCount) const
{
  return checkCount && m_data.picList_recommend.size() <= 5 ? nullptr : &m_data.picList_recommend;
}

bool NetRecommendDataProxy::RecommendDataIsSameDayWithNow() const
{
  return GameUtil::IsSameDay(DateTime(m_data.ticksTime_recommend), DataHelper::GetDate());
}

void NetRecommendDataProxy::CheckDay()
{
  if (!IsDone() || !m_asking.IsDone() || !ServerConfigHelper::GetPersonalizedRecommend() ||
      RecommendDataIsSameDayWithNow())
    return;
  m_asking = AskUntilAnswered("customRecommend", 60, [this](auto onAnswer) {
               RequestPersonalRecommendData(std::move(onAnswer));
             }).Start(this);
}

// Returns the names of the player's newest paintings, from which the server derives its recommendations.
// Pieces of jigsaws are left out.
static std::vector<std::string> GetPaintedNames()
{
  const int most = ServerConfigHelper::GetPersonalizedLimitation();
  std::vector<std::string> names;
  for (const MyPictureInfo* const picture : DataHelper::GetAllMyPic()) {
    if (int(names.size()) == most)
      break;
    if (!DataHelper::IsJigsawPic(picture->picNameID))
      names.push_back(picture->picNameID);
  }
  return names;
}

void NetRecommendDataProxy::RequestPersonalRecommendData(Answer onFinish)
{
  const auto take = [this, onFinish = std::move(onFinish)](
                        NetLoadResponseType result, const FinishLoadPersonalRecommendDataArgs* received) {
    if (!received)
      return onFinish(result);
    auto args = *received;
    Take(args);
    api::Raise(GameResponse::NetLoad::onFinishLoadPersonalRecommendData, args);
    onFinish(result);
    api::Raise(GameResponse::NetLoad::onAfterFinishLoadPersonalRecommendData, args);
  };
  NetConfigDataLoader::RequestCustomRecommendData(this, GetPaintedNames(), take);
}

void NetRecommendDataProxy::Take(FinishLoadPersonalRecommendDataArgs& args)
{
  constexpr std::size_t most = 18;
  m_data = {.ticksTime_recommend = DataHelper::GetTime().Ticks()};
  for (const TempData_GalleryPicture& picture : args.picList) {
    if (args.valid_picList.size() == most)
      break;
    if (DataHelper::IsPictureHasPainted(picture.picName))
      continue;
    args.valid_picList.push_back(picture);
    m_data.picList_recommend.push_back(picture.picName);
  }
  SaveSoon();
}

}  // namespace vessa
