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

// Keeps the daily pictures. The list goes back as far as the player has scrolled since its first page was
// loaded.
class NetDailyDataProxy : public ServerDataProxy {
public:
  NetDailyDataProxy() : ServerDataProxy("NetDailyDataProxy", 3) {}

  using Names = std::vector<std::string>;

  static NetDailyDataProxy* Get() { return DataSets<ServerData>::Get<NetDailyDataProxy>(ServerData::Daily); }

  void Load() override;
  void WriteToFile() override;

  // PullDown loads the newest page again, ScrollUp the next older one. A page covers about a month.
  void LoadPictureListByPullDown(Answer onFinish);
  void LoadPictureListByScrollUp(Answer onFinish);

  const Names* GetPictureList() const;  // newest first; null if there are none
  std::shared_ptr<DailyPicture> GetPicture(const std::string& picName) const;
  const std::vector<std::shared_ptr<DailyPicture>>& GetAllPictureConfig() const
  {
    return m_stored.pictures.GetAll();
  }
  // Adds pictures of the next days, which aren't in the list yet.
  void AddPreloadPicture(const std::vector<TempData_DailyPicture>& pictures);
  std::shared_ptr<DailyPicture> GetDailyPictureByDayTime(DateTime day) const;
  DateTimeRangeResult GetDateRange() const;
  bool IsLoading() const { return m_isLoading; }
  bool IsEnd() const { return m_isEnd; }
  bool IsNeedRequestData() const;  // true if the newest page hasn't been loaded today
  bool CheckDailyDataVisible(DateTime date) const;

  // number of buckets that the player gets for finishing all daily pictures of a month
  static constexpr int bucketsOfMonth = 5;
  static bool CanShowProgress(DateTime month);
  // In the functions for the monthly reward, "month" is the Unix time at which the month begins, which
  // depends on the time zone.
  bool HaveGotMonthlyProgressReward(std::int64_t month) const;
  // Pays the reward for the month. Returns false if it was already paid or the saved data isn't loaded yet.
  bool GetMonthlyProgressReward(std::int64_t month);
  static bool CanGetDailyMonthReward();
  static void TryAddCanGetDailyMonthReward(std::int64_t month);
  static void TryRemoveCanGetDailyMonthReward(std::int64_t month);

  // developer option: number of days to finish for the reward, if above 0
  static inline int GmMaxProgress = -1;

private:
  // A list of pictures and the days that it covers.
  struct DailyList {
    DateTime startDate;  // newest day
    DateTime endDate;
    Names picList;
  };
  // Saved between runs: the daily pictures, and the months whose reward was paid.
  struct Stored {
    DailyList list;
    RecordStore<DailyPicture> pictures;
    std::set<std::int64_t> gotRewards;
  };
  static Stored Read(bool isOldVersion);

  void OnDataInitFinish();
  void RequestPage(DateTime newest, DateTime oldest, LoadType loadType, Answer onFinish);
  void TakePage(const FinishLoadDailyPictureListArgs& page);
  // Stores the pictures. If there are several for a day, the first one becomes that day's picture.
  void Put(const std::vector<TempData_DailyPicture>& pictures);

  Stored m_stored;
  std::map<DateTime, std::shared_ptr<DailyPicture>> m_byDay;
  DateTime m_requestedDay;  // day of the last request for the newest page
  // Day of the last successful request for the newest page. Until there is one, the list is that of an
  // earlier run.
  DateTime m_loadedDay;
  bool m_isEnd = false;
  bool m_isLoading = false;
  DailyQuestion m_question;
};

}  // namespace vessa
