#pragma once

#include <gtest/gtest.h>
#include <unistd.h>

#include <cstdlib>
#include <filesystem>
#include <string>
#include <vector>

#include "account/PlayerLoginProxy.h"
#include "data/DataHelper.h"
#include "data/PlayerDataProxy.h"
#include "engine/files/Settings.h"
#include "engine/kit/LastingFolder.h"
#include "phone/CloudAccount.h"
#include "phone/LocalPhone.h"
#include "tests/app/WholeGame.h"

namespace vessa {

// The cloud accounts that all games of a test share. Their folder is the same for all tests of the program,
// since Settings reads the environment only once; it is emptied before and after each test.
struct SharedAccounts {
  SharedAccounts() { Clear(); }
  ~SharedAccounts() { Clear(); }
  static void Clear()
  {
    if (!getenv("KILLED_CHILD"))  // a child process of KillRuns uses the accounts of its parent
      std::filesystem::remove_all(path);
  }

  // Returns a document of the account without the time of its last change.
  JsonValue Get(const std::string& document = "users", const std::string& player = "player") const
  {
    JsonValue content;
    CloudAccount(path + "/" + player).Read(document, content);
    content.Remove("time");
    return content;
  }
  // Changes a field of a document, as another device would.
  void Set(const std::string& document, const std::string& field, const JsonValue& value,
           const std::string& player = "player") const
  {
    CloudAccount account(path + "/" + player);
    EXPECT_TRUE(account.Create());
    EXPECT_TRUE(account.Change(document, 1, [&](JsonValue& content) {
      content.Set(field, value);
      return true;
    }));
  }

  static constexpr char name[] = "VESSA_CLOUD_FOLDER";
  // Folder of the accounts. Child processes get the folder of their parent from the environment.
  static inline const std::string path =
      getenv(name) ? getenv(name) : testing::TempDir() + "accounts-" + std::to_string(getpid());
  static inline const int isSet = setenv(name, path.c_str(), 1);
};

// A game on one of the player's devices.
struct Device : WholeGame {
  explicit Device(const LastingFolder& folder, int pictureCount = 0)
      : WholeGame({.dataFolder = folder.path}, pictureCount)
  {
  }

  bool SignIn(const std::string& player = "player")
  {
    Settings::Set("account", player);
    DataHelper::PlayerLogin(LoginType::Google);
    return app.StepUntil([] { return DataHelper::IsPlayerLogined(); });
  }
  void FinishWork(const std::string& picture, int time)
  {
    PlayerDataProxy::Get()->SaveFinishedPicBySync(picture, std::to_string(time));
  }
  static std::vector<std::string> GetWorks()
  {
    std::vector<std::string> names;
    for (const MyPictureInfo* const picture : DataHelper::GetAllFinishPic())
      names.push_back(picture->picNameID);
    return names;
  }
  bool HasWorks(std::size_t count, float seconds = 10)
  {
    return app.StepUntil([&] { return GetWorks().size() == count; }, seconds);
  }
};

}  // namespace vessa
