#pragma once

#include <string>

#include "gallery/lists/PictureRows.h"
#include "ui/screen/FullViewTimer.h"

namespace vessa {

// Reports thumbnails that the player has seen: those whose picture was there, and free, for two seconds.
// Lists without a GetListArea, and windows that are no list of pictures, report nothing.
class ImageShowChecker : public Component {
public:
  enum class Rules : std::int32_t {
    First,  // only that the picture was seen for the first time
    All     // also what was seen last, and what was seen among the favourites
  };
  void Init();
  void SetPicName(const std::string& picName, ExtraDataPtr extraData, Rules rules = Rules::All);
  void OnPicLoadFinish(bool isThere);

private:
  enum class Rule : std::uint8_t { First, Cycle, Like };
  void OnSeen(std::size_t rule);
  void ReportFirst() const;
  void ReportLike() const;

  Ref<FullViewTimer> m_timer;
  std::string m_picName;
  ExtraDataPtr m_extraData;
  Rules m_rules = Rules::All;

  REFLECT_FIELDS(ImageShowChecker)
};

}  // namespace vessa
