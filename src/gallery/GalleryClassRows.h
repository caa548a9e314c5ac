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

  // Sets which entries the player sees, see BaseListPage::GetPlace(). As long as the server's new list
  // doesn't reach them, Update() returns the old entries, and AreOld() returns true.
  void SetPlace(std::vector<std::string> place) { m_place = std::move(place); }
  const Entries& Update();
  bool AreOld() const { return m_areOld; }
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
  Pictures ListFrom(std::size_t first);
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
  Names m_names;  // the list from which m_entries were created
  Names m_place;  // see SetPlace()
  bool m_areOld = false;
};

}  // namespace vessa
