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
// can also derive from WindowListener, which is called when the screen opens and closes.
class PaintViewHost {
public:
  virtual ~PaintViewHost() = default;
  static PaintViewHost* Instance();  // null while the painting screen is closed

  virtual const std::string& GetPicName() const = 0;
  virtual bool IsInNewUserGuide() const = 0;  // whether the tutorial is running

  virtual void DoRemindSelBlock() = 0;  // lets the palette bounce and asks the player to pick a colour
  virtual void TopRightLayout(bool animation) = 0;
  virtual bool IsHintShow() const = 0;
  virtual bool IsBucketShow() const = 0;

  virtual BlockPanel& GetBlockPanel() const = 0;
  // Returns the first unfinished colour from index on, otherwise the nearest before it. Null: all are
  // finished.
  virtual BlockItem* GetUnFinishBlockItem(int index) const = 0;
  virtual BlockItem* GetCurSelBlockItem() const = 0;

  // Heights in canvas units: the space reserved below the palette, the palette, and the whole lower panel.
  // These are the final values, even while the panel is still sliding in.
  virtual float GetBlockPanelBottomDistance() const = 0;
  virtual float GetBlockPanelHeight() const = 0;
  virtual float GetBottomPanelHeight() const = 0;
};

}  // namespace vessa
