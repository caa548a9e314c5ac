#pragma once

#include "collections/CollectionWindow.h"
#include "framework/events/Opening.h"
#include "net/NetFeatureConfig.h"
#include "ui/effects/UIGray.h"

namespace vessa {

// The large badge of a collection and the button with its progress. Both open the reward window.
class FeatureDetailBadgeComp : public Component {
public:
  void SetConfigData(const NetFeatureConfig& config, bool isSame);
  void Refresh();

  void OnCreated() override;

private:
  void OnClick();

  Ref<Button> m_badgeBtn, m_progressBtn;
  Ref<BaseNetPictureComp> m_icon;
  Ref<UIGray> m_iconGray;
  Ref<Text> m_txt_progress;
  Ref<Image> m_progressBar;
  Ref<SceneObject> m_obj_haveReward, m_obj_noReward;
  std::string m_featureId;

  REFLECT_FIELDS(FeatureDetailBadgeComp, m_badgeBtn, m_progressBtn, m_icon, m_iconGray, m_txt_progress,
                 m_progressBar, m_obj_haveReward, m_obj_noReward)
};

// Base class of the windows for collections and stories, which have a reward for painting all their pictures.
class FeatureWindow : public CollectionWindow {
public:
  void OnInit() override;
  void OnAfterShow(UIWindowContextData* showData) override;
  void OnBeforeHide(UIWindowContextData* hideData) override;

  // Called when the player returns to "window" from a finished picture. If that is a collection's window,
  // refreshes it and offers the reward if all pictures are painted now.
  static void PlayFinishFeature(IPictureWindowAgent* window, const Tracked* owner, ScreenOpeners::Done done);

protected:
  static IPictureWindowAgent* Open(const std::string& className, const CollectionRequest& request);

  struct Section {
    std::string title;  // key of a text; empty: no title
    std::vector<std::string> pictures;
    bool isReward = false;
  };
  // Returns the pictures in the server's groups, and last those without a group. The reward picture comes
  // first, once the player has earned it.
  std::vector<Section> ListSections(bool (*isListed)(const PicDataPtr& picture)) const;
  const NetFeatureConfig* GetConfig() const;
  PictureRowPtr MakeFeatureRow(const std::string& picName);

  std::optional<CollectionHead::Info> GetInfo() const override;
  void Load(Answer onFinish) override;
  void RaiseShown() const override;
  void RaiseLeft() const override;
  void OnRefreshed(bool isSame) override;
  Last& GetLast() const override;

private:
  void CheckToGetReward();  // offers the reward, if it is due, as soon as no other window covers this one
  BaseWindow* ShowReward();
  int FindRewardPicture() const;  // index in the list; -1: not listed
  void HideRewardPicture();
  void OnRewardFlown();

  Ref<FeatureDetailBadgeComp> m_badge;
  bool m_waitForScrollToRewardItem = false;

  REFLECT_FIELDS_FROM(FeatureWindow, CollectionWindow, m_badge)
};

// The window of a collection. Shows its pictures side by side, as in the gallery.
class Panel_FeatureThemeDetailView_New : public FeatureWindow {
public:
  static IPictureWindowAgent* ShowView(const CollectionRequest& request)
  {
    return Open(std::string(className), request);
  }
  PicViewType GetPicViewType() const override { return PicViewType::Featured2; }

protected:
  Entries MakeEntries() override;

  REFLECT_FIELDS_FROM(Panel_FeatureThemeDetailView_New, FeatureWindow)
};

// The title of a group of pictures.
class SectorTitleDetailListItem : public ScrollViewItem {
public:
  void OnRefreshData(int index, const std::any& data) override;

private:
  Ref<Text> m_text;

  REFLECT_FIELDS_FROM(SectorTitleDetailListItem, ScrollViewItem, m_text)
};

}  // namespace vessa
