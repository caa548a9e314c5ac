#pragma once

#include <memory>
#include <string>
#include <vector>

#include "activities/common/ActivityMemoryData.h"

namespace vessa {

// Describes one kind of timed event to the code that all events share. Template names have no "ui/" in front.
// An empty name means that the event doesn't have that part.
struct ActivityKind {
  CommonActivityType type{};  // type of the event; its name is also that of the asset package
  std::string saveKey;        // member of the common save file that holds the player's record
  std::string table;          // name of the config table, the file tables/NAME.json in the package
  std::string window;         // class name of the event's window
  std::string entrance;  // template of the small entrance button on the tabs Gallery, Daily, News and Mine
  std::string card;      // template of the card between the pictures of the gallery
  std::string gardenEntrance;  // template of the entrance in the garden window
  // template that Panel_ActivityInfo shows if the player touches an entrance before the event starts
  std::string notice;

  // make() creates the event's state, isAhead() compares saved records. Add<State>() sets both.
  std::unique_ptr<ActivityMemoryData> (*make)() = nullptr;
  bool (*isAhead)(const JsonValue& other, const JsonValue& own) = nullptr;
};

// Registry of all timed events. For each registered kind, shared code reads the server's entry, opens and
// closes the event on time, loads package and table, requests the data of the prize pictures, saves and syncs
// the record, and shows window and entrances.
namespace ActivityKinds {

void Add(ActivityKind kind);
// Registers a kind of event; called from a Module.cpp. State is a subclass of ActivityOf. A second
// registration of the same type replaces the first.
template <class State>
void Add(ActivityKind kind)
{
  kind.make = []() -> std::unique_ptr<ActivityMemoryData> { return std::make_unique<State>(); };
  kind.isAhead = &State::IsAhead;
  Add(std::move(kind));
}
const std::vector<ActivityKind>& GetAll();  // returns all registered kinds, sorted by type

// The Find() functions return null if no matching event is open.
ActivityMemoryData* Find(CommonActivityType type);
ActivityMemoryData* Find(bool (*isWanted)(const ActivityMemoryData& data));
template <class State>
State* Find()
{
  return static_cast<State*>(
      Find([](const ActivityMemoryData& data) { return dynamic_cast<const State*>(&data) != nullptr; }));
}
// badge on the event's entrances, as in ActivityMemoryData::GetBadge(); 0 while the event is closed
int GetBadge(CommonActivityType type);

// The GetKind functions return null if no such kind is registered.
const ActivityKind* GetKind(CommonActivityType type);
const ActivityKind* GetKindOfWindow(std::string_view windowClass);

// Does the same as a touch on the event's entrance: opens its window, or its notice if the event hasn't
// started.
void Open(CommonActivityType type);

}  // namespace ActivityKinds

namespace DataHelper_Activity {
// Search for an open event by its ID, for links in bulletins. Only the kinds "dig" and "egg" are searched.
// FindActivity() returns null if there is none.
const ActivityMemoryData* FindActivity(int activityId);
bool IsActivityOpen(int activityId);
}  // namespace DataHelper_Activity

}  // namespace vessa
