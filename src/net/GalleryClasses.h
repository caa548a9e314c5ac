#pragma once

#include <string>
#include <vector>

#include "net/NetDataHelper.h"

namespace vessa {

// Saved between runs: the order of the gallery's tabs, and which pictures were downloaded before their
// release day.
struct CustomConfigSaveData {
  // class IDs in the order that the player has chosen; empty if he hasn't chosen any
  std::vector<int> classList;
  std::vector<PictureClass> cacheClassList;
  std::vector<PreloadPictureInfo> preloadPicList;
  int version = 1;
};
REFLECT(CustomConfigSaveData, classList, cacheClassList, preloadPicList, version)

// The classes of pictures, which are the tabs of the gallery. Their order is the player's own, otherwise the
// server's, otherwise the server's order of an earlier run, otherwise a built-in one.
class GalleryClasses {
public:
  using List = std::vector<PictureClass>;

  GalleryClasses();

  const List& GetAll() const;
  const PictureClass* Find(int classId) const;
  const PictureClass* Find(const std::string& className) const;
  const List& GetServerOrder() const { return m_serverOrder; }  // empty until the server has sent it

  void Load();
  void Save();
  // Reads the classes and their order from the server's switches.
  void OnSwitchesChanged();
  void SaveCustomClassList(const List& list);
  void ClearCustomList();

  // Returns the record of a picture that was downloaded before its release day, or null if there is none. The
  // records are saved together with the order of the classes.
  const PreloadPictureInfo* FindPreloaded(const std::string& picName) const;
  void NotePreloaded(const PreloadPictureInfo& info);
  // Removes the records of painted pictures and, if there are more than 20, of past days. Returns the
  // pictures of past days whose files can be deleted.
  std::vector<std::string> CleanPreloaded();

private:
  void ReadServerMap(const std::string& text);
  void ReadServerOrder(const std::string& text);
  void UpdateCustomOrder();
  void ResolveCustomOrder(const List& known);

  const List m_defaultMap;
  List m_defaultOrder;
  List m_serverMap;
  List m_serverOrder;
  List m_customOrder;
  CustomConfigSaveData m_saved;
  bool m_isDirty = false;
};

}  // namespace vessa
