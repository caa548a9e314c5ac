#pragma once

#include <memory>
#include <vector>

#include "engine/drawing/Batches.h"
#include "engine/drawing/Drawable.h"

namespace engine {

class Canvas;
class ClipArea;
class Component;
class Graphic;
class Group;
class SceneObject;

// Lists everything visible in the scene, for drawing and for finding touched objects. The list is made again
// only when the object tree changes.
class DrawnScene {
public:
  static DrawnScene& Get();

  void Draw(const View& view, DrawList& list);
  // Returns the objects whose graphics take a touch at this point, topmost first. If "all" is false, returns
  // only the first one.
  std::vector<SceneObject*> FindTouched(Vec2 screenPoint, bool all);

private:
  // Transparency and clipping that a Group or ClipArea gives to a part of the object tree.
  struct Scope {
    int parent = -1;
    const Canvas* top = nullptr;  // outermost canvas to which the scope belongs, or null
    const Group* group = nullptr;
    const ClipArea* clip = nullptr;
    // Transparency and clip area in the last frame, including the effects of parent scopes.
    float alpha = 1;
    Rect area;
    bool hasChanged = true;
  };
  // A graphic, with the index of the scope that applies to it.
  struct Item {
    Graphic* graphic;
    int scope;
    unsigned seenMoves = 0;
    bool isSettled = false;  // false if the item must be drawn again even without a change
  };
  // A part of the scene with a z-order of its own: a canvas, or a component that draws itself.
  struct Layer {
    Canvas* canvas = nullptr;
    Drawable* drawable = nullptr;
    const SceneObject* object = nullptr;
    const Canvas* top = nullptr;  // outermost canvas to which the layer belongs, or null
    int index = 0;
    int scope = 0;
    std::vector<Item> items;
    Batches batches;
    Matrix toTarget;  // transformation from the world to pixels for which the batches were made
    Rect area;
    unsigned glyphVersion = 0;
    unsigned colorVersion = 0;

    int GetOrder() const;
  };

  void List();
  void ListBelow(const SceneObject& object, int scope, Layer* layer, const Canvas* top);
  Layer& AddLayer(const SceneObject& object, int scope, const Canvas* top);
  int AddScope(const Scope& scope);

  const std::vector<Layer*>& FindLayers(const Camera* camera);
  void UpdateScopes(const View& view);
  void UpdateCanvases(const std::vector<Layer*>& layers, const View& view);
  void UpdateCanvas(Layer& layer, const View& view);
  bool IsVisible(const Layer& layer) const;
  bool HasChanged(Item& item) const;
  static float ChooseScale(Graphic& graphic, float scale);
  static bool IsWorn(const Graphic& graphic, float scale);  // whether the mesh must be made again
  void DrawItem(Item& item, const View& view, Batches& batches) const;
  bool TakesTouch(const Item& item, Vec2 worldPoint, Vec2 screenPoint) const;

  unsigned m_treeVersion = 0;
  std::vector<Scope> m_scopes;                   // all scopes; parents stand before their children
  std::vector<std::unique_ptr<Layer>> m_layers;  // all layers in the order of the object tree
  int m_layerCount = 0;  // number of layers in use; the rest of m_layers keeps its memory for later
  std::vector<Layer*> m_found;
};

}  // namespace engine
