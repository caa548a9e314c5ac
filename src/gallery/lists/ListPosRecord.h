#pragma once

#include <map>
#include <optional>

#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "framework/ScreenOpeners.h"
#include "framework/events/Screens.h"

namespace vessa {

// Where a list was.
struct LastScrollViewPosData {
  int idx = 0;  // of the entry that it was at
  Vec2 pos;
  Vec2 contentPos;
};

// Where the lists of this run were, so that one that is made anew returns to its place.
namespace ListPosRecord {

template <class Key>
class Record {
public:
  void UpdateLastPos(Key key, int index, Vec2 pos, Vec2 contentPos)
  {
    m_last[key] = {index, pos, contentPos};
  }
  std::optional<LastScrollViewPosData> GetLastPos(Key key) const
  {
    const auto found = m_last.find(key);
    return found == m_last.end() ? std::nullopt : std::optional(found->second);
  }
  void Clear() { m_last.clear(); }

private:
  std::map<Key, LastScrollViewPosData> m_last;
};

// By the id of the class.
class GalleryLists : public Record<int> {
public:
  void UpdateLastPos(int classId, int index, Vec2 pos, Vec2 contentPos)
  {
    if (classId >= 0)
      Record::UpdateLastPos(classId, index, pos, contentPos);
  }
  // Above the gallery's lists lies its header, at 0 when all of it shows. Whoever goes back up to it starts
  // all lists at their top again.
  void TryToClearPosRecord(float curY)
  {
    const bool reachesTop = curY <= 0.01f;
    const bool wasAtTop = std::exchange(m_lastStatus_ReachTop, reachesTop);
    if (wasAtTop || !reachesTop)
      return;
    Clear();
    Log::Info("gallery====ClearPosRecord");
  }

private:
  bool m_lastStatus_ReachTop = true;
};

// The list of the days is the only one.
class OneList : public Record<int> {
public:
  void UpdateLastPos(int index, Vec2 pos, Vec2 contentPos)
  {
    Record::UpdateLastPos(0, index, pos, contentPos);
  }
  std::optional<LastScrollViewPosData> GetLastPos() const { return Record::GetLastPos(0); }
};

inline PerRun<GalleryLists> GalleryRecord;
inline PerRun<Record<PaintTagType>> PaintedRecord;
inline PerRun<Record<RedPointType>> NewsRecord;  // its pages have the numbers of their red points
inline PerRun<OneList> DailyRecord;

}  // namespace ListPosRecord

}  // namespace vessa
