#pragma once

#include <algorithm>
#include <optional>
#include <string>
#include <vector>

#include "data/PetTypes.h"
#include "framework/Opener.h"

namespace vessa {

enum class LoginPlatformType : std::int32_t;

// Functions that return the state of features for analytics events. The features' folders are above this one,
// so their Module.cpp files provide the functions. Without a function or a value, events leave the state out
// or report default values.
namespace ReportedState {

struct LoginState {
  std::string userId;
  LoginPlatformType platform{};
};
inline constinit Opener<std::optional<LoginState>()> GetLoginState;  // no value if the player isn't signed in

// State of the pet and its clothes.
struct PetState {
  struct Cloth {
    int id = 0;
    PetClothingType kind{};
    PetClothUnlockState state{};
  };

  PetModuleState_Main main{};
  PetModuleState_Sub sub{};
  std::vector<Cloth> clothes;  // unlocked clothes come in the order in which the player received them
  std::optional<std::vector<int>> worn;  // IDs of the clothes that the pet wears; no value if there is no pet

  int GetOwnClothCount() const
  {
    return int(std::ranges::count(clothes, PetClothUnlockState::Unlocked, &Cloth::state));
  }
};
inline constinit Opener<std::optional<PetState>()> GetPetState;

inline constinit Opener<int()> GetAchievementCount;  // number of reached achievements

// Today's place in the running check-in round, which is a series of daily presents.
struct SignDay {
  // number of today's present in the round, starting with 1
  int number = 0;
  // ID of today's entry in the check-in table; no value if the round has no such day
  std::optional<std::string> id;
};
inline constinit Opener<std::optional<SignDay>()> GetSignDay;  // no value if no check-in round is running
inline constinit Opener<int()> GetValentineProgress;

// State of the garden, and the numbers of flowers and vases (cups) in the player's collection.
struct SeasonState {
  // level of each flower in the order of the season's configuration; 0: not started
  std::vector<int> flowerLevels;
  int warehouseFlowers = 0;
  int warehouseCups = 0;
};
inline constinit Opener<std::optional<SeasonState>()> GetSeasonState;

// State of the garden's card game.
struct SeasonFlip {
  int chapterIndex = 0;
  // number of cards that the player has turned in the current round, 0 to 9
  int turnedCards = 0;
  // index of the first picture among the round's rewards; -1: no reward is a picture; no value: the rewards
  // aren't known
  std::optional<int> firstPicture;
};
inline constinit Opener<std::optional<SeasonFlip>()> GetSeasonFlip;

// State of the garden's game with buried treasures.
struct SeasonDig {
  int tokens = 0;
  int levelIndex = 0;
};
inline constinit Opener<std::optional<SeasonDig>()> GetSeasonDig;

}  // namespace ReportedState
}  // namespace vessa
