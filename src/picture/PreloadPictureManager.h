#pragma once

#include <deque>
#include <optional>
#include <string>

#include "engine/base/DateTime.h"
#include "framework/SceneSingleton.h"
#include "framework/events/NetLoad.h"

namespace vessa {

// Downloads pictures in advance while the player paints: thumbnails of tomorrow's gallery pictures if the
// server has switched that on, and the complete daily pictures of today and tomorrow. Loads one file at a
// time, never over a mobile connection or when the storage is almost full. Pictures whose download fails are
// skipped.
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

  void OnLoadPaintPictureFinished();
  // Stops the preloading. A running download is still completed.
  void OnAfterPaintViewExit() { m_routine.Stop(); }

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

  DateTime m_day;  // tomorrow's date when the lists were last requested
  // whether the list of new gallery pictures and that of daily pictures were received
  bool m_hasGallery = false, m_hasDaily = false;
  std::deque<LoadInfo> m_waiting;
  std::optional<LoadInfo> m_loading;
  bool m_isBusy = false;  // whether a file of m_loading is being downloaded
  double m_startTime = 0;
  std::int64_t m_disk = 0;  // free storage in MiB, as last measured
  Routine m_routine;
};

}  // namespace vessa
