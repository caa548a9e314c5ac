#pragma once

#include <string>
#include <unordered_map>
#include <vector>

#include "framework/ScreenOpeners.h"
#include "framework/events/Opening.h"
#include "gallery/lists/GalleryScrollView.h"

namespace vessa {

// The entries of one tag of the player's works. Those that were listed before are used again, so that a list
// of thousands follows each change at once.
class WorksRows {
public:
  using Entries = std::vector<GalleryEntryPtr>;

  WorksRows(PaintTagType tag, Ref<IPictureWindowAgent> window) : m_tag(tag), m_window(std::move(window)) {}

  Entries Collect();
  // There are so many new ones that the next call, in another frame, goes on with them.
  bool IsComplete() const { return m_madeCount < mostAtOnce; }

private:
  static constexpr int mostAtOnce = 2000;

  // A picture, or a jigsaw by its id.
  struct Known {
    std::string jigsawId;  // of the picture
    bool wasFinished = false;
    int pieces = 0;
    int round = 0;          // in which the jigsaw was met
    GalleryEntryPtr entry;  // made when it is first listed
  };

  void Add(const std::string& picName, bool isFinished, Entries& entries);
  void AddJigsaw(const std::string& picName, Entries& entries);
  bool IsWanted(bool isFinished) const;
  GalleryEntryPtr Pack(const PicDataPtr& picture);

  const PaintTagType m_tag;
  const Ref<IPictureWindowAgent> m_window;
  std::unordered_map<std::string, Known> m_pictures;
  std::unordered_map<std::string, Known> m_jigsaws;
  int m_round = 0;      // counts the calls of Collect
  int m_madeCount = 0;  // entries of the last one
};

}  // namespace vessa
