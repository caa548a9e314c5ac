#pragma once

#include <string>
#include <unordered_set>
#include <vector>

#include "gallery/GalleryScrollView.h"

namespace vessa {

// The entries of one picture class, in the order of its list. They are kept until something changes on which
// they depend; what further pages of the server bring is added behind them.
class GalleryClassRows {
public:
  using Entries = std::vector<GalleryEntryPtr>;

  GalleryClassRows(PictureClass picClass, Ref<IPictureWindowAgent> window)
      : m_class(std::move(picClass)), m_window(std::move(window))
  {
  }

  const Entries& Update();
  void MarkOld() { m_isOld = true; }
  int GetVersion() const { return m_version; }  // another one: more than new entries at the end
  // Every picture is finished, and finished ones are hidden.
  bool IsEmptyWithoutFinished() const { return m_hasPictures && m_entries.empty(); }

private:
  using Names = std::vector<std::string>;
  using Pictures = std::vector<CustomSinglePicData>;

  const Names* FindNames();
  DataHelper::PicTypeInUI GetPicType() const;
  bool IsContinuedBy(const Names& names) const;
  Pictures TakeNew(const Names& names);
  void InsertRecommended(Pictures& pictures) const;
  void Pack(const Pictures& pictures);
  void MarkRecommended();

  const PictureClass m_class;
  Names m_won;  // what the class "Bonus" lists
  const Ref<IPictureWindowAgent> m_window;
  Entries m_entries;
  std::unordered_set<std::string> m_groups;  // the jigsaws among them
  bool m_hasPictures = false;
  bool m_isOld = true;
  int m_version = 0;
  // What of the list is packed
  int m_taken = 0;
  std::string m_first, m_last;
  float m_canvasWidth = 0;
};

}  // namespace vessa
