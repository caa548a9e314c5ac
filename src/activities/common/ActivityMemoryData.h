#pragma once

#include <functional>
#include <string>
#include <vector>

#include "activities/common/CommonActivityType.h"
#include "data/ConditionHelper.h"
#include "engine/base/DateTime.h"
#include "engine/base/Event.h"
#include "engine/base/Json.h"

namespace vessa {

// State of one timed event: its dates from the server and what the player has done in it. The object is
// created when the server has answered and exists until the program ends, even after the event has closed.
// Each kind of event derives from ActivityOf and overrides the hooks that it needs.
class ActivityMemoryData : public Tracked {
public:
  CommonActivityType type{};
  int id = 0;
  std::string assetVer;  // version of the event's asset package
  DateTime startDt, endDt;
  // Conditions that the player must meet, combined with "and" or "or". With an empty list the event never
  // opens.
  std::vector<ConditionData> conditions;
  bool isOpen = false;
  bool isAvailable = false;  // true if the event's config table was read successfully

  // Whether the playable time has begun. Some events open a few hours earlier and show a notice instead of
  // their window.
  bool HasStarted() const;
  // Whether the event can be played at this very second.
  bool IsRunning() const;
  DateTime GetPlayStart() const { return startDt.AddHours(GetPrewarmHours()); }
  // Saves the record. If something was paid for the change, call this in the same Files::Together scope, so
  // that both reach the disk or neither does. onWritten is called in a later frame, once the file is on the
  // disk; use it for steps that must not be repeated after a crash.
  void Store(std::function<void()> onWritten = {});
  Event<> onStored;          // raised by each Store(), and after a record from another device was merged
  Event<> onRecordReplaced;  // raised when another device's record has replaced the local one

  // ReadSettings() reads the server's settings, MergeGameConfig() the config table of the package. The text
  // is empty if the event has none. If the data is unusable, the functions return false and the event isn't
  // opened.
  virtual bool ReadSettings(const std::string& json) { return (void)json, true; }
  virtual bool MergeGameConfig(const std::string& table) { return (void)table, true; }
  // Called after the record was loaded, reset, or replaced by another device's. Settings and table are loaded
  // by then, so overrides can correct values that don't match them.
  virtual void OnRecordRead() {}

  // IDs of the prize pictures, to preload their data
  virtual std::vector<std::string> GetRewardPictures() const { return {}; }
  // Atlases that the event's window needs besides those of its template, such as "art/dig".
  virtual std::vector<std::string> GetAtlases() const { return {}; }
  virtual int GetPrewarmHours() const { return 0; }
  // badge on the event's entrances; 0: none, -1: a dot, otherwise a number, shown as "99+" above 99
  virtual int GetBadge() const { return 0; }

  // The following hooks are called only while the event is open. OnEntranceClicked() is called just before
  // the event's window or notice opens.
  virtual void OnEntranceClicked(bool started) { (void)started; }
  virtual void OnPictureFinished() {}
  virtual void OnPropUsed() {}  // called for each bucket, and for each hint that wasn't paid for with a video
  virtual void OnSecondTick() {}
  virtual void OnEnterTomorrow() {}

private:
  friend class CommonActivityDataProxy;
  friend class Task_StartActivity;

  virtual void ReadRecord(const JsonValue& stored) = 0;
  virtual JsonValue GetRecord() const = 0;
  virtual void BeginRecord() = 0;  // resets the saved record if it belongs to another event
};

// Base class for one kind of event, with the record that it saves:
//
//   struct DigSaveData {
//     int activity_id = 0;
//     void Reset(int id);                           // starts an empty record for this event
//     bool IsAheadOf(const DigSaveData& o) const;   // optional, allows merging with other devices
//     void FixData();                               // optional, corrects values from damaged files
//   };
template <class Record, class Base = ActivityMemoryData>
class ActivityOf : public Base {
public:
  using SaveData = Record;
  using Base::Base;

  Record save;

private:
  void ReadRecord(const JsonValue& stored) override { save = FromJsonValue(stored); }
  JsonValue GetRecord() const override
  {
    JsonValue value;
    FromJson(ToJson(save), value);
    return value;
  }
  void BeginRecord() override
  {
    if (save.activity_id != this->id)
      save.Reset(this->id);
  }

public:
  static Record FromJsonValue(const JsonValue& stored)
  {
    Record record;
    stored.ReadInto(record);
    if constexpr (requires { record.FixData(); })
      record.FixData();
    return record;
  }
  // Returns whether another device's record replaces this device's: true if the other one belongs to a newer
  // event, or to the same event with more progress. Always false if Record has no IsAheadOf().
  static bool IsAhead(const JsonValue& other, const JsonValue& own)
  {
    if constexpr (requires(const Record& record) { record.IsAheadOf(record); }) {
      const Record theirs = FromJsonValue(other), ours = FromJsonValue(own);
      return theirs.activity_id != ours.activity_id ? theirs.activity_id > ours.activity_id
                                                    : theirs.IsAheadOf(ours);
    }
    return false;
  }
};

}  // namespace vessa
