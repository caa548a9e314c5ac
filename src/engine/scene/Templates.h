#pragma once

#include <string>

#include "engine/scene/SceneObject.h"

// Objects with their components, written as XML below assets/:
//
//   <object name="row" rect="fill, top 120">
//     <Row icon="picture"/>
//     <object name="picture" rect="left 20 80, middle 80"><Image color="@accent"/></object>
//     <object name="first" template="ui/Label"><in name="title"><Text text="Today"/></in></object>
//   </object>
//
// An object can have a rect, pivot, scale, rotation, layer and tag, and be active="false". A rect names for
// each axis an edge with inset and size ("left 20 80"; "top 120" without an inset), "fill" with its margins
// or "part 0 0.5" for a share of the parent. One axis alone holds for both.
//
// With template="..." an object is a copy of another template, which <in> changes inside.
//
// A component has an attribute for each field, or an element where a value has parts: lists, maps and
// records.
// "@name" stands for a value of the common list. A reference without a value takes the nearest object of its
// name below, outside nested templates.
namespace engine::Templates {

// A class in a namespace of its own, such as vessa::dig::BlockItem, is called "dig.BlockItem".
void Register(const ComponentClass& type);
template <class T>
void Register()
{
  Register(ClassOf<T>());
}

// All components of the engine. The application calls it.
void RegisterEngine();

// A new copy of the template. Null: the log tells what is wrong with it.
SceneObject* Make(const std::string& path, SceneObject& parent);
// Reads it, so that the first copy is made at once. False: the log tells what is wrong.
bool Load(const std::string& path);
// The one that all copies are made of. While somebody holds it, its pictures stay unpacked. Null: as above.
std::shared_ptr<const SceneObject> Get(const std::string& path);
// Forgets those that nobody holds; copies stay as they are.
void ReleaseLoaded();

// Takes this text instead of the file.
void SetText(const std::string& path, std::string xml);

}  // namespace engine::Templates
