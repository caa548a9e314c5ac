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

// All that is seen of the scene, listed once and kept until the tree changes. Drawing and touches both go by
// it.
class DrawnScene {
public:
  static DrawnScene& Get();

  void Draw(const View& view, DrawList& list);
  // Objects whose graphics take a touch here, from the top; all, or only the first.
  std::vector<SceneObject*> FindTouched(Vec2 screenPoint, bool all);

private:
  // What a group or a clip area does to everything below it.
  struct Scope {
    int parent = -1;
    const Canvas* top = nullptr;  // the topmost canvas above; null: in the world
    const Group* group = nullptr;
    const ClipArea* clip = nullptr;
    // As of the last drawing, with all scopes above.
    float alpha = 1;
    Rect area;
    bool hasChanged = true;
  };
  struct Item {
    Graphic* graphic;
    int scope;
    unsigned seenMoves = 0;
    bool isSettled = false;  // false: to be drawn anew even if nothing changes
  };
  // Whatever has an order of its own: a canvas, or a component that draws itself.
  struct Layer {
    Canvas* canvas = nullptr;
    Drawable* drawable = nullptr;
    const SceneObject* object = nullptr;
    const Canvas* top = nullptr;  // the topmost canvas above
    int index = 0;
    int scope = 0;
    std::vector<Item> items;
    Batches batches;
    Matrix toTarget;  // that the batches were made for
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
  static bool IsWorn(const Graphic& graphic, float scale);  // its mesh was made for something else
  void DrawItem(Item& item, const View& view, Batches& batches) const;
  bool TakesTouch(const Item& item, Vec2 worldPoint, Vec2 screenPoint) const;

  unsigned m_treeVersion = 0;
  std::vector<Scope> m_scopes;                   // parents first
  std::vector<std::unique_ptr<Layer>> m_layers;  // in the order of the tree
  int m_layerCount = 0;                          // the others keep their memory for later
  std::vector<Layer*> m_found;
};

}  // namespace engine
