#pragma once

#include <string>

#include "framework/Engine.h"

namespace vessa {

class BlockItem;
class BlockPanel;

// A tool in the upper right corner of the painting screen. Implemented by a component on the tool's object.
class IPaintViewTool {
public:
  virtual ~IPaintViewTool() = default;
  virtual bool IsShown() const = 0;  // whether the tool needs space; call TopRightLayout() after a change
};

// Interface of the painting screen for tools, guides and the tutorial. Components in the screen's template
// can also react to its events by deriving from WindowListener.
class PaintViewHost {
public:
  virtual ~PaintViewHost() = default;
  static PaintViewHost* Instance();  // null while the painting screen is closed

  virtual const std::string& GetPicName() const = 0;
  virtual bool IsInNewUserGuide() const = 0;  // whether the tutorial is running

  virtual void DoRemindSelBlock() = 0;  // the palette bounces, and a tip asks to pick a colour
  virtual void TopRightLayout(bool animation) = 0;
  virtual bool IsHintShow() const = 0;
  virtual bool IsBucketShow() const = 0;

  virtual BlockPanel& GetBlockPanel() const = 0;
  // the first unfinished colour from index on, otherwise the nearest before it
  virtual BlockItem* GetUnFinishBlockItem(int index) const = 0;
  virtual BlockItem* GetCurSelBlockItem() const = 0;

  // Position and height of the palette in canvas units. These are the final values, even while the panel is
  // still sliding in.
  virtual float GetBlockPanelBottomDistance() const = 0;
  virtual float GetBlockPanelHeight() const = 0;
  virtual float GetBottomPanelHeight() const = 0;
};

}  // namespace vessa
