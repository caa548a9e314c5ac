#pragma once

#include "data/PicData.h"
#include "engine/scene/SceneObject.h"
#include "framework/events/Opening.h"

namespace vessa {

// Tags in the corners of a thumbnail, such as those for new and finished pictures. Each corner shows at most
// one tag.
class PicPaintStatusComp : public Component {
public:
  enum class RightUpFlagEnum : std::int32_t { NewFlag, FinishedFlag, HotFlag, NoFlag };
  enum class RightDownFlagEnum : std::int32_t {
    SpecialFlag,
    AnimatedFlag,
    JigsawFlag,
    blendFlag,
    wallPaperFlag,
    featuredFlag,
    NoFlag
  };
  enum class LeftDownFlagEnum : std::int32_t { AdFlag, NoFlag };

  void SetAllTag(const PicDataPtr& picData, PicViewType viewType);
  void HideAllTag();
  void SetRightUpFlag(RightUpFlagEnum value);
  void SetRightDownFlag(RightDownFlagEnum value);
  void SetLeftDownFlag(LeftDownFlagEnum value);
  void SetLeftDownFlag(const PicDataPtr& picData);

private:
  Maybe<SceneObject> m_newFlag, m_hotFlag, m_finishedFlag;
  Maybe<SceneObject> m_specialFlag, m_animatedFlag, m_jigsawFlag, m_blendFlag, m_wallpaperFlag,
      m_featuredFlag;
  Maybe<SceneObject> m_adFlag;

  REFLECT_FIELDS(PicPaintStatusComp, m_newFlag, m_hotFlag, m_finishedFlag, m_specialFlag, m_animatedFlag,
                 m_jigsawFlag, m_blendFlag, m_wallpaperFlag, m_featuredFlag, m_adFlag)
};

}  // namespace vessa
