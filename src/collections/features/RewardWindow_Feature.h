#pragma once

#include "engine/widgets/Button.h"
#include "rewards/IPropStartWindow.h"
#include "rewards/RewardItem.h"
#include "ui/effects/UIGray.h"
#include "ui/pictures/BaseNetPictureComp.h"
#include "ui/windows/DialogWindow.h"

namespace vessa {

// Shows the rewards for finishing a collection or a story. If they are due, closing the window pays them.
class RewardWindow_Feature : public DialogWindow, public IPropStartWindow {
public:
  static RewardWindow_Feature* ShowView(const std::string& featureId);

  SceneObject* GetStartRect(PropType type) override;
  void OnStartAni(PropType type) override;
  void OnFinishAni() override { Hide(); }

  void OnInit() override;
  void OnBeforeShow(UIWindowContextData* showData) override;
  void OnAfterHide(UIWindowContextData* hideData) override;
  void OnClickBgMask() override { Claim(); }
  void OnAndroidBackDown() override { Claim(); }

private:
  void ShowRewards();
  void Claim();
  RewardItem* FindItem(PropType type) const;

  Ref<Button> m_btn, m_btnclose;
  Ref<RewardItem> m_rwi_hint, m_rwi_video, m_rwi_pic;
  Ref<SceneObject> m_obj_skin_unfinish, m_obj_skin_getReward, m_obj_skin_finished;
  Ref<SceneObject> m_obj_head_feature, m_obj_head_story;
  Ref<Text> m_txt_title, m_txt_desc, m_txt_progress;
  Ref<SceneObject> m_progress;
  Ref<BaseNetPictureComp> m_head;
  Ref<UIGray> m_headGray;
  std::string m_featureId;

  REFLECT_FIELDS_FROM(RewardWindow_Feature, DialogWindow, m_btn, m_btnclose, m_rwi_hint, m_rwi_video,
                      m_rwi_pic, m_obj_skin_unfinish, m_obj_skin_getReward, m_obj_skin_finished,
                      m_obj_head_feature, m_obj_head_story, m_txt_title, m_txt_desc, m_txt_progress,
                      m_progress, m_head, m_headGray)
};

}  // namespace vessa
