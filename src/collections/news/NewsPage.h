#pragma once

#include "framework/events/Screens.h"
#include "gallery/lists/ListPosRecord.h"

namespace vessa {

// A page of the News tab, made of a list page. It returns to where it was left in this run.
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
