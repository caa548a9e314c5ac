#pragma once

#include <algorithm>
#include <optional>
#include <string>
#include <vector>

#include "data/PetTypes.h"
#include "framework/Opener.h"

namespace vessa {

enum class LoginPlatformType : std::int32_t;

// What events tell of features whose folders lie above this one. The module of each feature fills its own;
// while it is empty, or gives nothing, the events leave it out.
namespace ReportedState {

struct LoginState {
  std::string userId;
  LoginPlatformType platform{};
};
inline constinit Opener<std::optional<LoginState>()> GetLoginState;  // nothing: logged out

struct PetState {
  struct Cloth {
    int id = 0;
    PetClothingType kind{};
    PetClothUnlockState state{};
  };

  PetModuleState_Main main{};
  PetModuleState_Sub sub{};
  std::vector<Cloth> clothes;            // the player's own in the order in which he got them
  std::optional<std::vector<int>> worn;  // nothing: there is no pet

  int GetOwnClothCount() const
  {
    return int(std::ranges::count(clothes, PetClothUnlockState::Unlocked, &Cloth::state));
  }
};
inline constinit Opener<std::optional<PetState>()> GetPetState;

inline constinit Opener<int()> GetAchievementCount;  // how many are reached

struct SignDay {
  int number = 0;                 // of today in the round, from 1
  std::optional<std::string> id;  // of its configuration
};
inline constinit Opener<std::optional<SignDay>()> GetSignDay;  // nothing: no round runs
inline constinit Opener<int()> GetValentineProgress;

struct SeasonState {
  std::vector<int> flowerLevels;  // in the order of the season's configuration; 0: not yet begun
  int warehouseFlowers = 0;
  int warehouseCups = 0;
};
inline constinit Opener<std::optional<SeasonState>()> GetSeasonState;

struct SeasonFlip {
  int chapterIndex = 0;
  int turnedCards = 0;              // of this round
  std::optional<int> firstPicture;  // its place among the round's rewards, -1: none is a picture; nothing: no
                                    // rewards are known
};
inline constinit Opener<std::optional<SeasonFlip>()> GetSeasonFlip;

struct SeasonDig {
  int tokens = 0;
  int levelIndex = 0;
};
inline constinit Opener<std::optional<SeasonDig>()> GetSeasonDig;

}  // namespace ReportedState
}  // namespace vessa
