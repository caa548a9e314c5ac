#pragma once

#include "collections/CollectionWindow.h"
#include "engine/widgets/Image.h"
#include "framework/events/Opening.h"

namespace vessa {

// The window of a curated set: its pictures, and how many of them are painted. Sets have no reward.
class PictureSetDetailWindow : public CollectionWindow {
public:
  static IPictureWindowAgent* ShowView(const CollectionRequest& request);
  PicViewType GetPicViewType() const override { return PicViewType::PictureSet; }

protected:
  std::optional<CollectionHead::Info> GetInfo() const override;
  Entries MakeEntries() override;
  void Load(Answer onFinish) override;
  void RaiseShown() const override;
  void RaiseLeft() const override;
  void OnRefreshed(bool isSame) override;
  Last& GetLast() const override;

private:
  Ref<Text> m_t2dPicNum;
  Ref<Image> m_progressBar;

  REFLECT_FIELDS_FROM(PictureSetDetailWindow, CollectionWindow, m_t2dPicNum, m_progressBar)
};

}  // namespace vessa
