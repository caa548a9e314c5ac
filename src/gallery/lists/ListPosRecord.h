#pragma once

#include <map>
#include <optional>

#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "framework/ScreenOpeners.h"
#include "framework/events/Screens.h"

namespace vessa {

// Position of a list when it was last scrolled: pos is the upper left corner of the first visible entry,
// contentPos the position of the whole content.
struct LastScrollViewPosData {
  int idx = 0;  // index of the first visible entry
  Vec2 pos;
  Vec2 contentPos;
};

// Last positions of long lists in this run, so that a list that is created again returns to its place.
namespace ListPosRecord {

// Last positions of several lists, each with a key.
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

// Positions of the gallery's lists, by the id of their class.
class GalleryLists : public Record<int> {
public:
  void UpdateLastPos(int classId, int index, Vec2 pos, Vec2 contentPos)
  {
    if (classId >= 0)
      Record::UpdateLastPos(classId, index, pos, contentPos);
  }
  // curY is how far the gallery's header has moved up; 0 means that all of it is visible. When the player
  // scrolls back to 0, the positions are cleared, so that all lists start at their top again.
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

// Position of a single list: that of the daily pictures.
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
inline PerRun<Record<RedPointType>> NewsRecord;  // positions of the news pages, by the type of their red dot
inline PerRun<OneList> DailyRecord;

}  // namespace ListPosRecord

}  // namespace vessa
