#pragma once

#include <string>

#include "gallery/lists/PictureRows.h"
#include "ui/screen/FullViewTimer.h"

namespace vessa {

// Reports that the player has seen a thumbnail: its picture was loaded and completely visible for two
// seconds. Does nothing in windows without a list of pictures.
class ImageShowChecker : public Component {
public:
  enum class Rules : std::int32_t {
    First,  // only reports that the picture was seen for the first time
    All     // also stores the picture among the recently seen ones, and reports favourites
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
