#pragma once

#include <functional>
#include <string>
#include <vector>

#include "activities/common/CommonActivityType.h"
#include "config/ConditionHelper.h"
#include "engine/base/DateTime.h"
#include "engine/base/Event.h"
#include "engine/base/Json.h"

namespace vessa {

// What runs of a kind: the activity that the server names, with what the player has done in it. It is made
// when the server has answered, and lives until the end of the run, open or closed. Kinds derive from
// ActivityOf and override what they need.
class ActivityMemoryData : public Tracked {
public:
  CommonActivityType type{};
  int id = 0;
  std::string assetVer;  // of its package
  DateTime startDt, endDt;
  std::vector<ConditionData> conditions;  // the player must pass them; without any it never opens
  bool isOpen = false;
  bool isAvailable = false;  // its table has been read

  // Before its start an open activity can be seen, but not yet played.
  bool HasStarted() const;
  bool IsRunning() const;  // to the second: nobody can buy anything for one that is over
  DateTime GetPlayStart() const { return startDt.AddHours(GetPrewarmHours()); }
  // Writes the record. To be called within the Files::Together of what was paid for it. onWritten comes in a
  // later frame, when it lies on the disk: for what must not happen again after a kill.
  void Store(std::function<void()> onWritten = {});
  Event<> onStored;          // it has been written
  Event<> onRecordReplaced;  // that of another device has taken its place

  // False: they can't be played, and the kind stays shut. They are empty where the server sends none.
  virtual bool ReadSettings(const std::string& json) { return (void)json, true; }
  virtual bool MergeGameConfig(const std::string& table) { return (void)table, true; }
  // The record has come from the archive or another device, or has begun anew. Settings and table are known,
  // so this is the place to put right what doesn't fit them.
  virtual void OnRecordRead() {}

  virtual std::vector<std::string> GetRewardPictures() const { return {}; }  // fetched ahead
  // What its window shows beside the pictures of its template: "art/dig".
  virtual std::vector<std::string> GetAtlases() const { return {}; }
  virtual int GetPrewarmHours() const { return 0; }
  virtual int GetBadge() const { return 0; }  // 0: nothing, -1: a point, else a number up to 99

  // These come only while it is open.
  virtual void OnEntranceClicked(bool started) { (void)started; }  // its window or notice opens anyway
  virtual void OnPictureFinished() {}
  virtual void OnPropUsed() {}  // a hint or a bucket, but none that a video has paid
  virtual void OnSecondTick() {}
  virtual void OnEnterTomorrow() {}

private:
  friend class CommonActivityDataProxy;
  friend class Task_StartActivity;

  virtual void ReadRecord(const JsonValue& stored) = 0;
  virtual JsonValue GetRecord() const = 0;
  virtual void BeginRecord() = 0;  // for this activity, if it is another one's
};

// A kind with its stored record:
//
//   struct DigSaveData {
//     int activity_id = 0;
//     void Reset(int id);                           // begins anew, as this activity's
//     bool IsAheadOf(const DigSaveData& o) const;   // only if another device's may take its place
//     void FixData();                               // only if files could hold what can't be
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
  // Whether another device's record takes the place of this one's: that of a newer activity, or else the one
  // that is further.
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
