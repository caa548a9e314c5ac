#pragma once

#include <string>

#include "framework/Engine.h"

namespace vessa {

class BlockItem;
class BlockPanel;

// A tool in the column at the upper right, beside its other components. Without one its place is always
// taken.
class IPaintViewTool {
public:
  virtual ~IPaintViewTool() = default;
  virtual bool IsShown() const = 0;  // whether it wants its place; TopRightLayout asks again
};

// What tools, guides and the tutorial ask of the painting window. Those that stand in its template hear its
// steps as WindowListeners.
class PaintViewHost {
public:
  virtual ~PaintViewHost() = default;
  static PaintViewHost* Instance();  // null while no picture is painted

  virtual const std::string& GetPicName() const = 0;
  virtual bool IsInNewUserGuide() const = 0;  // during the tutorial

  virtual void DoRemindSelBlock() = 0;  // the colours nod, and a tip asks to pick one
  virtual void TopRightLayout(bool animation) = 0;
  virtual bool IsHintShow() const = 0;
  virtual bool IsBucketShow() const = 0;

  virtual BlockPanel& GetBlockPanel() const = 0;
  virtual BlockItem* GetUnFinishBlockItem(int index) const = 0;  // from there on, else the nearest before it
  virtual BlockItem* GetCurSelBlockItem() const = 0;

  // Where the palette rests, in canvas units; it counts also while the panel is still on its way in.
  virtual float GetBlockPanelBottomDistance() const = 0;
  virtual float GetBlockPanelHeight() const = 0;
  virtual float GetBottomPanelHeight() const = 0;
};

}  // namespace vessa
