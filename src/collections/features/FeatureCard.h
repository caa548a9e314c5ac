#pragma once

#include "collections/CollectionCard.h"
#include "gallery/lists/ScrollViewItemSizeUtil.h"
#include "net/NetFeatureConfig.h"
#include "ui/effects/UIFillAmount_RoundCorner.h"
#include "ui/effects/UIGray.h"

namespace vessa {

// The badge of a collection. It is grey until all pictures are painted. If the server allows it, a ring
// around the badge shows the progress until then.
class FeatureBookItemBadgeComp : public Component {
public:
  void SetData(const NetFeatureConfig* config);  // hides the badge if "config" is null
  void Refresh();

  void OnCreated() override;

private:
  Ref<BaseNetPictureComp> m_icon;
  Ref<UIGray> m_iconGray;
  Ref<UIFillAmount_RoundCorner> m_progressBar;
  std::string m_featureId;

  REFLECT_FIELDS(FeatureBookItemBadgeComp, m_icon, m_iconGray, m_progressBar)
};

// The card of a collection or a story. Stories look like a book.
class FeatureItem_BookTheme_New : public CollectionCard {
public:
  static Vec2 GetItemSize(ListAdaptType adapt)
  {
    return Vec2{990, 480} * ScrollViewItemSizeUtil::GetOneRawScale(adapt);
  }

  static bool HasNewTag(const NetFeatureConfig& config);

  void OnRefreshData(int index, const std::any& data) override;
  void OnRefresh() override;
  void OnRecycle() override;

protected:
  std::optional<Info> GetInfo() const override;
  bool IsShowReported() const override;
  void ReportShow() const override;
  void Open() const override;

private:
  const NetFeatureConfig* GetConfig() const;

  Ref<SceneObject> m_obj_normalBg, m_obj_storyBg, m_obj_storyFrame;
  Ref<BaseNetPictureComp> m_author;
  Ref<Text> m_authorName;
  Ref<FeatureBookItemBadgeComp> m_badgeComp;

  REFLECT_FIELDS_FROM(FeatureItem_BookTheme_New, CollectionCard, m_obj_normalBg, m_obj_storyBg,
                      m_obj_storyFrame, m_author, m_authorName, m_badgeComp)
};

}  // namespace vessa
