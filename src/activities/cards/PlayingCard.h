#pragma once

#include <string>

#include "app/SmartPictureComp.h"
#include "engine/animation/AnimationClip.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Image.h"
#include "framework/Engine.h"
#include "rewards/RewardItem.h"
#include "ui/effects/UIFlowLight.h"

namespace vessa {

// A card with a back, and a face that shows a picture or a present: ui/PlayingCard, and templates in its
// shape.
class PlayingCard : public Component {
public:
  void SetBack(const std::string& sprite);
  void ShowPicture(const std::string& picName);  // with what there is to do with it; empty: none
  void ShowPresent(const RewardItem::RewardData& present);
  void ShowSameAs(const PlayingCard& other);                           // on a copy of that one
  void SetMarksShown(bool areShown) { m_marks->SetActive(areShown); }  // of what there is to do

  void SetFaceUp(bool isFaceUp);  // at once, also during a turn
  bool IsFaceUp() const { return m_isFaceUp; }
  // To its other side; that counts from now on. The face changes while only the edge is to be seen.
  Sequence Turn(float seconds = 0.3f);
  void SetGlow(bool glows);  // for what is new

  // A card that lies face down is dealt with nothing on its face, and turns to its back when it has come to
  // its place. False: cards of this shape aren't.
  bool ShowBlank();
  void PlayLight(float delay, float seconds = 0.5f);  // it runs over the back

  const std::string& GetPicName() const { return m_picName; }
  bool IsPictureReady() const { return m_picture->TextureIsReady(); }
  SceneObject& GetPicture() const { return m_picture->GetObject(); }
  SceneObject& GetPresent() const { return m_present->GetIcon(); }  // where it takes off
  int index = 0;                                                    // on its board
  Event<int> onTouch;

  void OnCreated() override;

private:
  void OnClick() { onTouch.Raise(index); }
  void ShowTurn(float share);
  void ShowSide(bool isFaceUp);

  Ref<SceneObject> m_back, m_front, m_marks, m_paint, m_finishTag;
  Maybe<SceneObject> m_blank;
  Ref<Image> m_glow;
  Ref<SmartPictureComp> m_picture;
  Ref<RewardItem> m_present;
  Ref<UIFlowLightProceduralOverlay> m_flowLight;

  bool m_isFaceUp = false;
  std::string m_picName;
  ClipRun m_run;
  float m_shownShare = 0;
  Sequence m_turn, m_glowing, m_light;

  REFLECT_FIELDS(PlayingCard, m_back, m_front, m_marks, m_paint, m_finishTag, m_blank, m_glow, m_picture,
                 m_present, m_flowLight)
};

}  // namespace vessa
