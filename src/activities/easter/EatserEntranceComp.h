#pragma once

#include "activities/common/CountDownComp.h"
#include "activities/easter/EggPicture.h"

namespace vessa {

// Shows the remaining time of the Easter event in the text on the same object. Used in the event's entrance
// and banner.
class EatserEntranceComp : public CountDownComp {
public:
  // registers the entrance and banner in the gallery, and the internal link to the event
  static void AddPlaces();

  void OnEnabled() override;

private:
  bool m_reports = false;  // whether showing this object for the first time sends an analytics event

  REFLECT_FIELDS_FROM(EatserEntranceComp, CountDownComp, m_reports)
};

// Shows an example egg in the EggPicture on the same object, for explanations.
class EggSample : public Component {
public:
  void OnCreated() override;

private:
  int m_scene = 0, m_color = -1, m_pattern = -1, m_face = -1, m_sticker = -1;
  Vec2 m_place;  // position of the sticker, relative to the centre of the EggPicture

  REFLECT_FIELDS(EggSample, m_scene, m_color, m_pattern, m_face, m_sticker, m_place)
};

}  // namespace vessa
