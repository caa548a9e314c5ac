#pragma once

#include <string>
#include <unordered_map>
#include <vector>

#include "framework/ScreenOpeners.h"
#include "framework/events/Opening.h"
#include "gallery/lists/GalleryScrollView.h"

namespace vessa {

// List entries for one page of the player's own pictures, such as the finished ones. Existing entries are
// used again, so that even a list with thousands of pictures can be refreshed quickly.
class WorksRows {
public:
  using Entries = std::vector<GalleryEntryPtr>;

  WorksRows(PaintTagType tag, Ref<IPictureWindowAgent> window) : m_tag(tag), m_window(std::move(window)) {}

  Entries Collect();
  // False if there were too many new entries for one frame. Then call Collect() again in the next frame.
  bool IsComplete() const { return m_madeCount < mostAtOnce; }

private:
  static constexpr int mostAtOnce = 2000;

  // What is known of a picture, or of a whole jigsaw.
  struct Known {
    std::string jigsawId;  // jigsaw to which the picture belongs; empty: none
    bool wasFinished = false;
    int pieces = 0;
    // value of m_round when Collect() last dealt with the jigsaw; its other pieces are skipped in the same
    // call
    int round = 0;
    GalleryEntryPtr entry;  // created when first listed
  };

  void Add(const std::string& picName, bool isFinished, Entries& entries);
  void AddJigsaw(const std::string& picName, Entries& entries);
  bool IsWanted(bool isFinished) const;
  GalleryEntryPtr Pack(const PicDataPtr& picture);

  const PaintTagType m_tag;
  const Ref<IPictureWindowAgent> m_window;
  std::unordered_map<std::string, Known> m_pictures;
  std::unordered_map<std::string, Known> m_jigsaws;
  int m_round = 0;      // number of calls of Collect()
  int m_madeCount = 0;  // number of entries created by the last call of Collect()
};

}  // namespace vessa
