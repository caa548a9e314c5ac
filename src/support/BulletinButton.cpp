#include <map>

#include "activities/common/ActivityKinds.h"
#include "app/InnerLinkHelper.h"
#include "data/DataHelper.h"
#include "framework/GameEvents.h"
#include "framework/ScreenOpeners.h"
#include "framework/tools/ParseHelper.h"
#include "net/NetAssetDataProxy.h"
#include "sdk/SDKManager.h"
#include "support/NetBulletinDataProxy.h"

namespace vessa {

// Returns the game link that belongs to a bulletin's button, or an empty text if its type has none.
// InnerLinkHelper decides whether the link can be opened.
static std::string GetLink(BulletinType type, const std::string& action)
{
  using enum BulletinType;
  static const std::map<BulletinType, std::pair<const char*, const char*>> links = {
      {Feature, {"page:feature:", ""}},   {Story, {"page:feature:", ":story"}},
      {PicCategory, {"page:tagid:", ""}}, {FlipCard, {"page:flip:", ""}},
      {Egg2024, {"page:egg2024:", ""}},   {Pic, {"page:picture:", ""}},
      {Set, {"page:sets:", ""}}};
  const auto link = links.find(type);
  return link == links.end() ? "" : link->second.first + action + link->second.second;
}

// Whether the files of a picture are known. The server sends this information later than the picture's name.
static bool HasFiles(const std::string& picName)
{
  const PicDataPtr picture = DataHelper::GetGenericPicData(picName);
  const NetAssetDataProxy* const files = NetAssetDataProxy::Get();
  return picture && (picture->GetIsLocal() || (files && files->GetPicAssetConfig(picName)));
}

static int ToId(const std::string& action)
{
  return ParseHelper::TryParseInt(action, 0);
}

bool BulletinButton::CanOpen(BulletinType type, const std::string& action)
{
  switch (type) {
    case BulletinType::None:
    case BulletinType::FacebookOutLink:
    case BulletinType::Web:
      return true;
    case BulletinType::Activity:
      return DataHelper_Activity::IsActivityOpen(ToId(action));
    case BulletinType::Season:
      return ScreenOpeners::CanEnterSeason();
    case BulletinType::Pic:
      return !DataHelper::IsDisLikePicture(action) && HasFiles(action) &&
             InnerLinkHelper::CanOpen(GetLink(type, action));
    default:
      return InnerLinkHelper::CanOffer(GetLink(type, action));
  }
}

std::string BulletinButton::GetCaptionKey(BulletinType type, const std::string& action,
                                          const std::string& key)
{
  return InnerLinkHelper::GetButtonKey(GetLink(type, action), key);
}

bool BulletinButton::IsDone(BulletinType type, const std::string& action)
{
  return InnerLinkHelper::GetState(GetLink(type, action)).IsFinished();
}

std::optional<DateTime> BulletinButton::GetEnd(BulletinType type, const std::string& action)
{
  const ActivityMemoryData* const event =
      type == BulletinType::Activity ? DataHelper_Activity::FindActivity(ToId(action)) : nullptr;
  return event ? std::optional(event->endDt) : std::nullopt;
}

void BulletinButton::Open(BulletinType type, const std::string& action)
{
  switch (type) {
    case BulletinType::None:
      return;
    case BulletinType::FacebookOutLink:
      return SDKManager::Instance()->TurnToFaceBook(action);
    case BulletinType::Web:
      return SDKManager::Instance()->OpenUrl(action);
    case BulletinType::Activity:
      return eventOf<GameEventType::CommonActivity_CheckToOpenMainWindow_>.Raise(
          GameEventArgs::CommonActivity_CheckToOpenMainWindow_{.ActivityId = ToId(action)});
    case BulletinType::Season:
      return ScreenOpeners::EnterSeason();
    default:
      return InnerLinkHelper::Open(GetLink(type, action), InnerLinkSourceType::bulletin);
  }
}

}  // namespace vessa
