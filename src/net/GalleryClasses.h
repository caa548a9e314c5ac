#pragma once

#include <string>
#include <vector>

#include "net/NetDataHelper.h"

namespace vessa {

// What the player has arranged, and what the server said last.
struct CustomConfigSaveData {
  std::vector<int> classList;  // the player's own order; empty: there is none
  std::vector<PictureClass> cacheClassList;
  std::vector<PreloadPictureInfo> preloadPicList;
  int version = 1;
};
REFLECT(CustomConfigSaveData, classList, cacheClassList, preloadPicList, version)

// The tabs of the gallery. Their order is the player's, else the server's, else that of an earlier run, else
// a built-in one.
class GalleryClasses {
public:
  using List = std::vector<PictureClass>;

  GalleryClasses();

  const List& GetAll() const;
  const PictureClass* Find(int classId) const;
  const PictureClass* Find(const std::string& className) const;
  const List& GetServerOrder() const { return m_serverOrder; }  // empty until it has come

  void Load();
  void Save();
  // Reads classes and order out of the remote switches.
  void OnSwitchesChanged();
  void SaveCustomClassList(const List& list);
  void ClearCustomList();

  // Pictures that were fetched ahead of their day. Their list stands in the same preference.
  const PreloadPictureInfo* FindPreloaded(const std::string& picName) const;
  void NotePreloaded(const PreloadPictureInfo& info);
  // Those that were painted, and, where there are many, those whose day has passed. Returns whose picture
  // files are needed no more.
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
