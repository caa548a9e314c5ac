#pragma once

#include "engine/widgets/Image.h"
#include "engine/widgets/Text.h"
#include "ui/screen/BaseUIComponent.h"

// Progress bars. Their progress ranges from 0 (empty) to 1 (full).
namespace vessa {

// Progress bar that is clipped by a mask. The mask gets wider with the progress.
class SimpleProgressBar : public Component {
public:
  void SetFillAmount(float fillAmount);
  float GetFillAmount() const { return m_fillAmount; }

private:
  Ref<SceneObject> m_mask;
  float m_totalWidth = 0;
  float m_fillAmount = 1;

  REFLECT_FIELDS(SimpleProgressBar, m_mask, m_totalWidth, m_fillAmount)
};

// Progress bar that shows another picture when it is full.
class CustomProgressBar : public Component {
public:
  void SetFillAmount(float fillAmount);
  float GetFillAmount() const { return m_fillAmount; }

private:
  Ref<Image> m_imgBar, m_fullImgBar;
  Ref<SceneObject> m_rtBg;  // background, as wide as a full bar
  float m_fillAmount = 1;

  REFLECT_FIELDS(CustomProgressBar, m_imgBar, m_fullImgBar, m_rtBg, m_fillAmount)
};

// Progress bar with a percentage or a count on it.
class ProgressBar : public BaseUIComponent {
public:
  virtual void SetProgress(float progress);
  virtual void SetProgress(int curCount, int totalCount);  // if the total is 0, the bar is empty
  float GetProgress() const { return m_progress; }
  void ResetFrontBarWidth();

protected:
  void OnInit() override;
  void OnBeforeShow() override;
  virtual void ShowShare(float share);
  virtual void SetProgressText(float progress);
  virtual void SetProgressText(int curCount, int totalCount);

  Ref<Image> m_img_backBar, m_img_frontBar;
  Ref<SceneObject> m_mask;

private:
  void Resize(float progress);
  void SetText(const std::string& text);

  Maybe<Text> m_lb_percent;
  float m_progress = 0;

  REFLECT_FIELDS_FROM(ProgressBar, BaseUIComponent, m_img_backBar, m_img_frontBar, m_mask, m_lb_percent)
};

// Progress bar that is as wide as the screen when it is full. The bar itself grows instead of a mask.
class ProgressBar_Pro : public ProgressBar {
protected:
  void OnInit() override;
  void ShowShare(float share) override;

  REFLECT_FIELDS_FROM(ProgressBar_Pro, ProgressBar)
};

// Progress bar that moves a picture behind a mask, from a start position to an end position.
class UIMaskClipProgressBar : public Component {
public:
  void SetValue(float value);
  float GetValue() const { return m_progressValue; }

private:
  Maybe<SceneObject> m_foreground, m_progressStartPos, m_progressEndPos;
  float m_progressValue = -1;

  REFLECT_FIELDS(UIMaskClipProgressBar, m_foreground, m_progressStartPos, m_progressEndPos)
};

// Progress bar for either axis, with an optional percentage.
class UIProgressBar : public Component {
public:
  enum class Axis : std::int32_t { Horizontal, Vertical };

  void SetProgress(float progress);
  void OnFirstFrame() override { Update(); }

protected:
  virtual float GetImageProgress() const { return m_progress; }
  virtual std::string GetTextStr() const;

private:
  void Update();

  Maybe<SceneObject> m_bgRectTrans, m_barRectTrans;
  Maybe<Text> m_txt_percent;
  Axis m_axis{};
  float m_progress = 0;

  REFLECT_FIELDS(UIProgressBar, m_bgRectTrans, m_barRectTrans, m_txt_percent, m_axis, m_progress)
};
REFLECT_ENUM(UIProgressBar::Axis, Horizontal, Vertical)

}  // namespace vessa
