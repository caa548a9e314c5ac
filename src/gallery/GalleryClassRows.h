#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "framework/events/Opening.h"
#include "gallery/lists/GalleryScrollView.h"

namespace vessa {

// Returns the names of the pictures in a class, or null if its list hasn't been loaded yet.
std::shared_ptr<const std::vector<std::string>> ListPictures(const PictureClass& picClass);

// List entries of one picture class, in the order of the class. They are created anew when something has
// changed on which they depend. Further pages of the server are added at the end.
class GalleryClassRows {
public:
  using Entries = std::vector<GalleryEntryPtr>;

  GalleryClassRows(PictureClass picClass, Ref<IPictureWindowAgent> window)
      : m_class(std::move(picClass)), m_window(std::move(window))
  {
  }

  const Entries& Update();
  // Returns a number that changes with every update that does more than add entries at the end.
  int GetVersion() const { return m_version; }
  // Whether the list is empty because all pictures are finished and finished ones are hidden.
  bool IsEmptyWithoutFinished() const { return m_hasPictures && m_entries.empty(); }

private:
  using Names = std::vector<std::string>;
  using Pictures = std::vector<CustomSinglePicData>;

  // Everything on which the entries depend, except new pages at the end of the list. If it changes, all
  // entries are created anew.
  struct Basis {
    int list = 0, blocked = 0, finished = 0;  // revision numbers of the lists on which the entries depend
    bool hidesColoured = false;
    DateTime day;
    Names recommended;
    float canvasWidth = 0;
    bool operator==(const Basis&) const = default;
  };
  struct Jigsaw {
    std::size_t place;  // index of the jigsaw's entry in m_entries
    int pieces;
    bool isFinished;
  };

  Basis FindBasis() const;
  DataHelper::PicTypeInUI GetPicType() const;
  ListAdaptType GetAdaptType() const;
  bool IsContinuedBy(const Names& names) const;
  Pictures TakeNew(const Names& names);
  void InsertRecommended(Pictures& pictures) const;
  void Pack(const Pictures& pictures);
  void MarkRecommended();
  void RemakeJigsaws();

  const PictureClass m_class;
  const Ref<IPictureWindowAgent> m_window;
  Basis m_basis;
  Entries m_entries;
  std::map<std::string, Jigsaw> m_jigsaws;  // the jigsaws among the entries, by their ids
  bool m_hasPictures = false;
  int m_version = 0;
  // Part of the class's list that m_entries already contains: m_taken names, from m_first to m_last.
  int m_taken = 0;
  std::string m_first, m_last;
};

}  // namespace vessa
