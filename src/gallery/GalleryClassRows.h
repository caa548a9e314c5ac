#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "framework/events/Opening.h"
#include "gallery/lists/GalleryScrollView.h"

namespace vessa {

// The names of what a class lists. Null: nothing has come of it yet.
std::shared_ptr<const std::vector<std::string>> ListPictures(const PictureClass& picClass);

// The entries of one picture class, in the order of its list. They are made anew when something has changed
// on which they depend; what further pages of the server bring is added behind them.
class GalleryClassRows {
public:
  using Entries = std::vector<GalleryEntryPtr>;

  GalleryClassRows(PictureClass picClass, Ref<IPictureWindowAgent> window)
      : m_class(std::move(picClass)), m_window(std::move(window))
  {
  }

  const Entries& Update();
  int GetVersion() const { return m_version; }  // another one: more than new entries at the end
  // Every picture is finished, and finished ones are hidden.
  bool IsEmptyWithoutFinished() const { return m_hasPictures && m_entries.empty(); }

private:
  using Names = std::vector<std::string>;
  using Pictures = std::vector<CustomSinglePicData>;

  // All that decides about the entries, but for the list itself.
  struct Basis {
    int list = 0, blocked = 0, finished = 0;  // revisions
    bool hidesColoured = false;
    DateTime day;
    Names recommended;
    float canvasWidth = 0;
    bool operator==(const Basis&) const = default;
  };
  struct Jigsaw {
    std::size_t place;  // of its entry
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
  std::map<std::string, Jigsaw> m_jigsaws;  // those among them
  bool m_hasPictures = false;
  int m_version = 0;
  // What of the list is packed
  int m_taken = 0;
  std::string m_first, m_last;
};

}  // namespace vessa
