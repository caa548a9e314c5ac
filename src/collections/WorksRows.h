#pragma once

#include <map>
#include <string>
#include <unordered_map>
#include <vector>

#include "framework/ScreenOpeners.h"
#include "gallery/GalleryScrollView.h"

namespace vessa {

// The entries of one tag of the player's works. Those that were listed before are used again, so that a list
// of thousands follows each change at once.
class WorksRows {
public:
  using Entries = std::vector<GalleryEntryPtr>;

  WorksRows(PaintTagType tag, Ref<IPictureWindowAgent> window) : m_tag(tag), m_window(std::move(window)) {}

  Entries Collect();

private:
  // A picture, or a jigsaw by its id.
  struct Known {
    std::string jigsawId;  // of the picture
    bool wasFinished = false;
    GalleryEntryPtr entry;  // made when it is first listed
  };

  void Add(const std::string& picName, bool isFinished, Entries& entries);
  void AddJigsaw(const std::string& picName, Entries& entries);
  bool IsWanted(bool isFinished) const;
  GalleryEntryPtr Pack(const PicDataPtr& picture) const;

  const PaintTagType m_tag;
  const Ref<IPictureWindowAgent> m_window;
  std::unordered_map<std::string, Known> m_pictures;
  std::map<std::string, Known> m_jigsaws;
  std::vector<std::string> m_metJigsaws;  // by the present call of Collect
};

}  // namespace vessa
