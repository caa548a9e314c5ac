#pragma once

#include "framework/events/Screens.h"
#include "gallery/lists/ListPosRecord.h"

namespace vessa {

// Turns a list page into a page of the News tab. Its scroll position is kept until the game is closed.
template <class ListPage, RedPointType type>
class NewsPage : public ListPage {
protected:
  std::optional<LastScrollViewPosData> GetLastPos() const override
  {
    return ListPosRecord::NewsRecord->GetLastPos(type);
  }
  void UpdateLastPos(int index, Vec2 pos, Vec2 contentPos) override
  {
    ListPosRecord::NewsRecord->UpdateLastPos(type, index, pos, contentPos);
  }
};

}  // namespace vessa
