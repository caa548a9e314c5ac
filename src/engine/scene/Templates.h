#pragma once

#include <string>

#include "engine/scene/SceneObject.h"

// Creates objects and their components from XML files below assets/:
//
//   <object name="row" rect="fill, top 120">
//     <Row icon="picture"/>
//     <object name="picture" rect="left 20 80, middle 80"><Image color="@accent"/></object>
//     <object name="first" template="ui/Label"><in name="title"><Text text="Today"/></in></object>
//   </object>
//
// An object can have a rect, pivot, scale, rotation, layer and tag, and be active="false". A rect names for
// each axis an edge with inset and size ("left 20 80"; "top 120" has no inset), "fill" with up to two
// margins, or "part 0 0.5" for a share of the parent. If there is only one axis, it counts for both.
//
// An object with template="..." is a copy of another template. <in> changes objects inside the copy.
//
// A component has an attribute for each field, or an element if the value is a map, a record or a list of
// these. Other lists are separated by commas. "@name" stands for a value of the styles. A reference without a
// value refers to the nearest child object, at any depth, that has the name of the field. The inside of
// nested templates isn't searched.
namespace engine::Templates {

// Makes a component class available in templates. A class in a namespace of its own, such as
// vessa::dig::BlockItem, is called "dig.BlockItem" there.
void Register(const ComponentClass& type);
template <class T>
void Register()
{
  Register(ClassOf<T>());
}

// Registers all components of the engine. Called by the application.
void RegisterEngine();

// Adds a new copy of the template to the parent. Returns null on failure and logs the reason.
SceneObject* Make(const std::string& path, SceneObject& parent);
// Reads the template in advance, so that its first copy is made quickly. Returns false on failure and logs
// the reason.
bool Load(const std::string& path);
// Returns the object of which all copies are made. The template's pictures stay decoded as long as the caller
// holds this object. Returns null on failure and logs the reason.
std::shared_ptr<const SceneObject> Get(const std::string& path);
// Frees the templates that no caller holds. Existing copies don't change.
void ReleaseLoaded();

// Uses this text instead of the template's file.
void SetText(const std::string& path, std::string xml);

}  // namespace engine::Templates
