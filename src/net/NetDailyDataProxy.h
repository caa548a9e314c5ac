#pragma once

#include <functional>
#include <map>
#include <set>

#include "framework/events/NetLoad.h"
#include "net/DailyQuestion.h"
#include "net/NetDataHelper.h"
#include "net/NetLoadTypes.h"
#include "net/RecordStore.h"
#include "net/ServerDataProxy.h"

namespace vessa {

struct DataInitFinishArgs;

// The pictures of the day, as far back as the player has looked.
class NetDailyDataProxy : public ServerDataProxy {
public:
  NetDailyDataProxy() : ServerDataProxy("NetDailyDataProxy", 3) {}

  using Names = std::vector<std::string>;

  static NetDailyDataProxy* Get() { return DataSets<ServerData>::Get<NetDailyDataProxy>(ServerData::Daily); }

  void Load() override;
  void WriteToFile() override;

  // The newest month anew, or the next older one.
  void LoadPictureListByPullDown(Answer onFinish);
  void LoadPictureListByScrollUp(Answer onFinish);

  const Names* GetPictureList() const;  // the newest first; null: there is none
  std::shared_ptr<DailyPicture> GetPicture(const std::string& picName) const;
  const std::vector<std::shared_ptr<DailyPicture>>& GetAllPictureConfig() const
  {
    return m_stored.pictures.GetAll();
  }
  // Those of the next days are known before the list has them.
  void AddPreloadPicture(const std::vector<TempData_DailyPicture>& pictures);
  std::shared_ptr<DailyPicture> GetDailyPictureByDayTime(DateTime day) const;
  DateTimeRangeResult GetDateRange() const;
  bool IsLoading() const { return m_isLoading; }
  bool IsEnd() const { return m_isEnd; }
  bool IsNeedRequestData() const;  // the newest month isn't that of today
  bool CheckDailyDataVisible(DateTime date) const;

  // Who finishes the pictures of a month gets a reward. A month is the Unix time of its beginning, which
  // isn't the same in all time zones.
  static constexpr int bucketsOfMonth = 5;
  static bool CanShowProgress(DateTime month);
  bool HaveGotMonthlyProgressReward(std::int64_t month) const;
  bool GetMonthlyProgressReward(std::int64_t month);  // pays it; false: the player has it already
  static bool CanGetDailyMonthReward();
  static void TryAddCanGetDailyMonthReward(std::int64_t month);
  static void TryRemoveCanGetDailyMonthReward(std::int64_t month);

  static inline int GmMaxProgress = -1;  // for developers: how many days a month needs, if above 0

private:
  // The days that a list covers.
  struct DailyList {
    DateTime startDate;  // the newest
    DateTime endDate;
    Names picList;
  };
  struct Stored {
    DailyList list;  // of an earlier run
    RecordStore<DailyPicture> pictures;
    std::set<std::int64_t> gotRewards;
  };
  static Stored Read(bool isOldVersion);

  void OnDataInitFinish(const DataInitFinishArgs& args);
  void RequestPage(DateTime newest, DateTime oldest, LoadType loadType, Answer onFinish);
  void TakePage(const FinishLoadDailyPictureListArgs& page);
  Names TakeOlderThan(DateTime oldest);  // those of the list that go on without a gap
  void Put(const TempData_DailyPicture& record);
  const DailyList& GetList() const { return m_list.picList.empty() ? m_stored.list : m_list; }

  DailyList m_list;  // of this run
  Stored m_stored;
  std::map<DateTime, std::shared_ptr<DailyPicture>> m_byDay;
  DateTime m_requestedDay;  // on which the newest month was asked for,
  DateTime m_loadedDay;     // and came
  bool m_isEnd = false;
  bool m_isLoading = false;
  DailyQuestion m_question;
};

}  // namespace vessa
