#pragma once

#include <deque>
#include <optional>
#include <string>

#include "engine/base/DateTime.h"
#include "framework/SceneSingleton.h"
#include "framework/events/NetLoad.h"
#include "framework/events/Opening.h"

namespace vessa {

struct LoadPaintPictureFinishedArgs;
struct PaintViewExitArgs;

// While the player paints, fetches what the next day brings: the thumbnails of new pictures, and the daily
// picture itself. One file at a time, and never over a mobile line.
class PreloadPictureManager : public SceneSingleton<PreloadPictureManager> {
protected:
  void OnInit() override;

private:
  struct LoadInfo {
    std::string picName;
    DateTime date;
    bool isDaily = false;
    bool hasThumbnail = false;
    bool hasNpic = false;
  };

  void OnLoadPaintPictureFinished(const LoadPaintPictureFinishedArgs&);
  void OnAfterPaintViewExit(const PaintViewExitArgs&) { m_routine.Stop(); }  // a running download goes on

  static Routine Preload(PreloadPictureManager* self);
  void RequestLists();
  void TakeGallery(FinishLoadNetPictureDataListArgs answer);
  void TakeDaily(const FinishLoadDailyPictureListArgs& answer);
  void Add(LoadInfo picture);
  void LoadNext();
  void OnLoaded(bool LoadInfo::*part, bool success);
  void CheckDisk();
  bool HasLists() const;
  bool IsAllLoaded() const { return m_waiting.empty() && !m_loading; }

  DateTime m_day;                                 // the one that is prepared
  bool m_hasGallery = false, m_hasDaily = false;  // the lists
  std::deque<LoadInfo> m_waiting;
  std::optional<LoadInfo> m_loading;
  bool m_isBusy = false;  // with one of its files
  double m_startTime = 0;
  std::int64_t m_disk = 0;  // free storage in MiB
  Routine m_routine;
};

}  // namespace vessa
