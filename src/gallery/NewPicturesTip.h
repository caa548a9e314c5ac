#pragma once

#include <map>

#include "data/PicData.h"
#include "engine/base/DateTime.h"
#include "engine/base/Routine.h"
#include "engine/scene/Group.h"
#include "engine/scene/SceneObject.h"
#include "engine/widgets/Text.h"
#include "framework/events/UI.h"

namespace vessa {

// Notice such as "12 new pictures", which slides down over the pages at most once a day for each class. It
// waits until the player can see it.
class NewPicturesTip : public Component {
public:
  void CheckToShow(const PictureClass& picClass);
  void CloseImmediately();

  void OnRequestAddPicTip(const RequestAddPicTipArgs& args);  // does nothing while another notice is visible

private:
  // Used to detect whether a list has changed since it was last checked.
  struct ListState {
    std::size_t size = 0;
    std::string first, last;
    DateTime day;
    bool operator==(const ListState&) const = default;
  };
  static ListState GetState(int classId);

  bool IsSeen() const;
  static Routine WaitForPlayer(NewPicturesTip* self, PictureClass picClass);
  void Place(float share);

  Ref<SceneObject> m_rect_addTips;
  Ref<Group> m_cg_addTips;
  Ref<Text> m_txt_newPicTip;
  Sequence m_seq_newPic;
  Routine m_waiting;
  // State of the gallery classes (tabs) that had no new pictures when last checked. The key is the class ID.
  std::map<int, ListState> m_withoutNews;

  REFLECT_FIELDS(NewPicturesTip, m_rect_addTips, m_cg_addTips, m_txt_newPicTip)
};

}  // namespace vessa
