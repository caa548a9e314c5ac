#pragma once

#include <memory>
#include <string>
#include <vector>

#include "activities/common/ActivityMemoryData.h"

namespace vessa {

// What the game needs to know of a kind. Templates are named without "ui/"; what is empty isn't there.
struct ActivityKind {
  CommonActivityType type{};   // its package has this name
  std::string saveKey;         // of its record in the archive of all activities
  std::string table;           // in its package: tables/NAME.json
  std::string window;          // the class that a touch opens
  std::string entrance;        // template of its small button on the four tabs
  std::string card;            // template between the gallery's pictures
  std::string gardenEntrance;  // template of its place in the season's garden
  std::string notice;          // template that Panel_ActivityInfo shows before it starts

  // Add<State> fills these.
  std::unique_ptr<ActivityMemoryData> (*make)() = nullptr;
  bool (*isAhead)(const JsonValue& other, const JsonValue& own) = nullptr;
};

// All timed activities. Whoever adds one gets the rest: its entry from the server, opening and closing on the
// second, package and table, prizes fetched ahead, archive and cloud, its window and its entrances.
namespace ActivityKinds {

void Add(ActivityKind kind);
// For a Module.cpp. State is an ActivityOf. A later one takes the place of an earlier one of its type.
template <class State>
void Add(ActivityKind kind)
{
  kind.make = []() -> std::unique_ptr<ActivityMemoryData> { return std::make_unique<State>(); };
  kind.isAhead = &State::IsAhead;
  Add(std::move(kind));
}
const std::vector<ActivityKind>& GetAll();  // in the order of their types

// Null: it isn't open.
ActivityMemoryData* Find(CommonActivityType type);
ActivityMemoryData* Find(bool (*isWanted)(const ActivityMemoryData& data));
template <class State>
State* Find()
{
  return static_cast<State*>(
      Find([](const ActivityMemoryData& data) { return dynamic_cast<const State*>(&data) != nullptr; }));
}
int GetBadge(CommonActivityType type);  // 0 while it is closed

// Both null: there is no such kind.
const ActivityKind* GetKind(CommonActivityType type);
const ActivityKind* GetKindOfWindow(std::string_view windowClass);

// As after a touch on one of its entrances: its window, or its notice before it starts.
void Open(CommonActivityType type);

}  // namespace ActivityKinds

namespace DataHelper_Activity {
// For bulletins: only the dig game and the eggs count. Null: it isn't open.
const ActivityMemoryData* FindActivity(int activityId);
bool IsActivityOpen(int activityId);
}  // namespace DataHelper_Activity

}  // namespace vessa
