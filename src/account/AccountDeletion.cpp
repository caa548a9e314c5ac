#include "account/AccountDeletion.h"

#include "account/AccountInfoManager.h"
#include "account/PlayerLoginProxy.h"
#include "data/DataHelper.h"
#include "data/GamePrefs.h"
#include "engine/base/Pool.h"
#include "engine/files/Files.h"
#include "framework/tasks/RoutineRunner.h"
#include "loading/DataCacheManager.h"
#include "sdk/SDKManager.h"

namespace vessa {

// preference that is set while an account is being deleted: the account's ID, or "unknown"; otherwise empty
static constexpr char intention[] = "__IsDeletingAccount";

using AccountDeletion::OnFinish;
using DeletionResult = AccountDeletion::Result;

bool AccountDeletion::IsPending()
{
  return !GamePrefs::GetString(intention).empty();
}

static std::vector<std::string> FindPaintedThumbnails()
{
  std::vector<std::string> names;
  for (const char* const ending : {"_PL.png", "_PH.png", "_PL_W.png", "_PH_W.png"}) {
    for (const std::string& name : Files::List("PicTex", ending))
      names.push_back("PicTex/" + name);
  }
  return names;
}

// Deletes the player's data and all paintings on the disk, even those that the save no longer lists after an
// interrupted deletion. Painted thumbnails are deleted first, because otherwise picture lists would load them
// again. If everything was deleted, removes the stored request and signs the player out.
static Routine DeleteWorks(Ref<const Tracked> owner, OnFinish onFinish)
{
  const auto thumbnails = std::make_shared<std::optional<std::vector<std::string>>>();
  Pool::Run(AccountInfoManager::Instance(), &FindPaintedThumbnails,
            [thumbnails](std::vector<std::string> names) { *thumbnails = std::move(names); });
  co_yield Until{[&thumbnails] { return thumbnails->has_value(); }};
  for (const std::string& path : **thumbnails)
    Files::Delete(path);
  co_yield Until{&Files::IsIdle};
  if (DataCacheManager* const cache = DataCacheManager::InstanceNotAutoCreate()) {
    for (const MyPictureInfo* const picture : DataHelper::GetAllMyPic())
      cache->RemoveTextureCache(picture->picNameID);
  }
  DataHelper::DeletePlayerData();
  Files::DeleteFolder("PicSave");
  co_yield Until{&Files::IsIdle};
  const bool isLeft = Files::LookInto("PicSave") != Files::Found::Missing ||
                      std::ranges::any_of(**thumbnails, &Files::Exists);
  if (isLeft) {
    if (owner && onFinish)
      onFinish(DeletionResult::Later);
    co_return;
  }
  GamePrefs::SetString(intention, "");
  if (DataHelper::IsPlayerLogined())
    DataHelper::PlayerLogout();
  else
    // At the start of the game, a pending deletion continues before the player is signed in, but the phone
    // still stores the login.
    SDKManager::Instance()->Logout(LogoutPlatformType::Firebase);
  if (owner && onFinish)
    onFinish(DeletionResult::Deleted);
}

static void DeleteAccount(Ref<const Tracked> owner, OnFinish onFinish)
{
  const auto take = [owner, onFinish](const DeleteAccountResultInfo& result) {
    if (!AccountDeletion::IsPending())
      return;  // The player has signed in again, which cancels the deletion.
    if (result.success)
      return (void)RoutineRunner::DoRoutine(nullptr, DeleteWorks(owner, onFinish));
    if (result.isKnown)
      AccountDeletion::Withdraw();
    if (owner)
      onFinish(result.isKnown ? DeletionResult::Refused : DeletionResult::Later);
  };
  SDKManager::Instance()->DeleteStoreData(AccountInfoManager::Instance(), AccountInfoManager::collection,
                                          take);
}

void AccountDeletion::Begin(Ref<const Tracked> owner, OnFinish onFinish)
{
  const PlayerLoginData* const player = DataHelper::GetPlayerLoginData();
  GamePrefs::SetString(intention, player && !player->userId.empty() ? player->userId : "unknown");
  DeleteAccount(std::move(owner), std::move(onFinish));
}

void AccountDeletion::Complete(std::function<void()> onRefused)
{
  DeleteAccount(AccountInfoManager::Instance(), [onRefused = std::move(onRefused)](DeletionResult result) {
    if (result != DeletionResult::Refused)
      return;
    TellRefusal();
    onRefused();
  });
}

void AccountDeletion::Withdraw()
{
  GamePrefs::SetString(intention, "");
}

}  // namespace vessa
