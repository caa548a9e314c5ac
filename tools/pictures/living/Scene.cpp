/*
 * Turns a drawing, its still picture and a description of its movements into a zip file with a
 * scene, animations and textures. MakeLivingScene() parses the inputs and runs a SceneMaker, whose
 * Make() has to come before Pack(). Make() first sorts the pieces into moving ones and background,
 * has their images drawn, then writes the XML of one area after another and collects the cut
 * backgrounds on the way. Pack() arranges all collected images in one layout that the colour and
 * line textures share. Positions in the XML are in units of the drawing, with the origin in the
 * middle of the picture and y pointing up.
 */
#include "pictures/living/Scene.h"

#include <algorithm>
#include <sstream>

#include "engine/base/Codec.h"
#include "engine/pictures/AtlasFile.h"
#include "pictures/BadArt.h"
#include "pictures/Images.h"
#include "pictures/living/Cutouts.h"

namespace pictures {

using engine::Vec2;

namespace {

std::string ToText(const pugi::xml_document& document)
{
  std::ostringstream text;
  document.save(text, "  ", pugi::format_indent | pugi::format_no_declaration);
  return std::move(text).str();
}

std::string Number(float value)
{
  // Tiny values, which are often rounding errors, are written as 0. This also avoids "-0" and
  // exponents such as 5e-05.
  char text[32];
  std::snprintf(text, sizeof text, "%.7g", std::abs(value) < 1e-4f ? 0 : value);
  return text;
}

std::string Pair(Vec2 value)
{
  return Number(value.x) + " " + Number(value.y);
}

std::string List(const std::vector<Vec2>& points)
{
  std::string list;
  for (const Vec2 point : points)
    list += (list.empty() ? "" : ", ") + Pair(point);
  return list;
}

std::vector<std::string> Split(const std::string& text, char separator)
{
  std::vector<std::string> parts;
  std::istringstream in(text);
  // Drops blank parts and leading blanks, so repeated separators do no harm and no part is ever
  // empty. Blanks at the end of a part remain.
  for (std::string part; std::getline(in, part, separator);)
    if (part.find_first_not_of(' ') != part.npos)
      parts.push_back(part.substr(part.find_first_not_of(' ')));
  return parts;
}

// Shifts the positions in a list of key frames. Movements are relative to the still picture, but animation
// clips are relative to the parent object.
std::string ShiftKeys(const std::string& keys, Vec2 by)
{
  std::string shifted;
  for (const std::string& key : Split(keys, ',')) {
    std::istringstream words(key);
    float time = 0;
    Vec2 value;
    std::string ease;
    // The easing is optional. Shifted by 5 2, the keys "0 0 0, 0.5 10 0 out" become "0 5 2, 0.5 15
    // 2 out".
    words >> time >> value.x >> value.y >> ease;
    shifted += (shifted.empty() ? "" : ", ") + Number(time) + " " + Pair(value + by);
    if (!ease.empty())
      shifted += " " + ease;
  }
  return shifted;
}

void Copy(pugi::xml_node from, const char* attribute, pugi::xml_node to)
{
  // A missing attribute stays missing instead of being written as empty text.
  if (from.attribute(attribute))
    to.append_attribute(attribute) = from.attribute(attribute).value();
}

// Returns the part of an outline that lies within the box.
std::vector<Vec2> Clip(std::vector<Vec2> outline, const engine::Rect& box)
{
  // Cuts the outline along one edge of the box and keeps the side where (position - edge) * sign
  // isn't negative. Each cut works on the result of the previous one. An empty outline stays
  // empty, as the loop then never runs.
  const auto clip = [&](float Vec2::*axis, float edge, float sign) {
    std::vector<Vec2> inside;
    for (std::size_t i = 0; i < outline.size(); ++i) {
      const Vec2 from = outline[i], to = outline[(i + 1) % outline.size()];
      const float a = (from.*axis - edge) * sign, b = (to.*axis - edge) * sign;
      if (a >= 0)
        inside.push_back(from);
      // The signs must differ strictly. A corner exactly on the edge was already added above and
      // would otherwise appear twice. From x = -2 to x = 6 with the edge at 0, a / (a - b) is -2 /
      // -8 = 0.25, which leads to x = 0.
      if ((a > 0 && b < 0) || (a < 0 && b > 0))
        inside.push_back(engine::Lerp(from, to, a / (a - b)));
    }
    outline = std::move(inside);
  };
  clip(&Vec2::x, box.x, 1);
  clip(&Vec2::x, box.Max().x, -1);
  clip(&Vec2::y, box.y, 1);
  clip(&Vec2::y, box.Max().y, -1);
  return outline;
}

// Arranges the images of all pieces in one texture. Their corners stay on multiples of Cutout::step. Returns
// the size of the texture.
engine::Vec2Int PlaceAll(std::vector<Cutout*> cutouts, std::vector<engine::Vec2Int>& places)
{
  constexpr int width = 4096;
  places.resize(cutouts.size());
  std::vector<std::size_t> order(cutouts.size());
  for (std::size_t i = 0; i < order.size(); ++i)
    order[i] = i;
  // Placing the tallest images first keeps the rows dense, since the first image of a row
  // determines its height. The sort is stable, so the same input gives the same layout.
  std::ranges::stable_sort(order, std::greater(), [&](std::size_t i) { return cutouts[i]->box.height; });
  engine::Vec2Int next, whole;
  int height = 0;
  for (const std::size_t i : order) {
    const engine::RectInt& box = cutouts[i]->box;
    // Begins a new row. After an image 4000 pixels wide, next.x is 4008, so one of 200 pixels no
    // longer fits and moves to the start of the next row.
    if (next.x + box.width > width) {
      next = {0, next.y + height};
      height = 0;
    }
    // Stored under the index of the image rather than its rank in the sorted order, so that
    // places[i] belongs to cutouts[i].
    places[i] = next;
    next.x += box.width + Cutout::step;  // free space, as mip levels mix neighbouring pixels
    height = std::max(height, box.height + Cutout::step);
    whole = {std::max(whole.x, next.x), std::max(whole.y, next.y + height)};
  }
  return whole;
}

// Builds the scene of an animated picture: its XML files, and textures with the images of all pieces.
class SceneMaker {
public:
  SceneMaker(const std::string& name, const MovingDrawing& drawing, const Picture& picture)
      : m_name(name),
        m_drawing(drawing),
        m_maker(drawing, picture),
        m_half(drawing.GetSize() / 2),
        m_scale(picture.layout.lines.width / drawing.GetSize())
  {
  }

  void Make(pugi::xml_node living, const vessa::ImageMetaData& metaData);
  std::string Pack();

private:
  // Converts a point of the drawing to the scene, where 0, 0 is the middle of the picture and y points up.
  Vec2 Place(Vec2 point) const { return {point.x - m_half, m_half - point.y}; }
  // Pixels are counted from the lower left corner, so unlike above, y isn't flipped. With a size
  // of 800 and two pixels per unit, pixel 0, 0 becomes -400, -400, while point 0, 0 of the drawing
  // becomes -400, 400.
  Vec2 Place(engine::Vec2Int pixel) const { return Vec2(pixel) / m_scale - Vec2{m_half, m_half}; }

  std::vector<const MovingGroup*> FindTops(pugi::xml_node area) const;
  const MovingGroup& GetGroup(const std::string& id) const;
  static std::set<std::string> ListNames(pugi::xml_node area, const char* element);

  void AddArea(pugi::xml_node area, pugi::xml_node scene);
  void AddClips(pugi::xml_node area, const std::string& folder);
  void AddPlayer(pugi::xml_node area, pugi::xml_node moves);
  void AddGroup(const MovingGroup& group, Vec2 parent, pugi::xml_node area, pugi::xml_node to);
  void AddParticles(pugi::xml_node particles, const MovingGroup& group, pugi::xml_node to);
  void AddSkeleton(const std::vector<const MovingGroup*>& groups, pugi::xml_node area, pugi::xml_node to);
  void AddPart(const Cutout& cutout, Vec2 pivot, pugi::xml_node to, const std::vector<Vec2>& outline = {},
               pugi::xml_node sway = {});
  // Converts the document to text at once, so callers can pass a local one.
  void AddFile(const std::string& path, const pugi::xml_document& document)
  {
    m_files.push_back({path, ToText(document)});
  }

  const std::string m_name;
  // Only a reference, so the drawing has to outlive this object.
  const MovingDrawing& m_drawing;
  CutoutMaker m_maker;
  // Half the width of the picture in units of the drawing, and the number of pixels per unit.
  const float m_half, m_scale;
  // Indexed by the number of the piece. Pieces that weren't requested or have nothing to show have
  // an empty box, which has to be checked before use.
  std::vector<Cutout> m_pieces;
  // Backgrounds and frames of the areas, in the order in which they were added. They are kept
  // until Pack() copies them into the textures.
  std::vector<std::unique_ptr<Cutout>> m_plates;
  std::vector<engine::Zip::Entry> m_files;
};

pugi::xml_node AddObject(pugi::xml_node to, const std::string& name, Vec2 position = {})
{
  pugi::xml_node object = to.append_child("object");
  object.append_attribute("name") = name.c_str();
  object.append_attribute("rect") =
      ("center " + Number(position.x) + " 0, middle " + Number(position.y) + " 0").c_str();
  return object;
}

std::set<std::string> SceneMaker::ListNames(pugi::xml_node area, const char* attribute)
{
  std::set<std::string> names;
  // Collects names from the area itself and everything below it. A lambda can't refer to itself by
  // name, so it receives itself as an argument. The set removes duplicates.
  const auto add = [&](const auto& add, pugi::xml_node node) -> void {
    for (const std::string& name : Split(node.attribute(attribute).value(), ' '))
      names.insert(name);
    for (const pugi::xml_node child : node.children())
      add(add, child);
  };
  add(add, area);
  return names;
}

const MovingGroup& SceneMaker::GetGroup(const std::string& id) const
{
  for (const auto& group : m_drawing.GetGroups())
    if (const MovingGroup* const found = group->Find(id))
      return *found;
  throw BadArt("No group of class \"moves\" is called " + id);
}

// Returns the outermost groups that contain something that moves in this area.
std::vector<const MovingGroup*> SceneMaker::FindTops(pugi::xml_node area) const
{
  const std::set<std::string> names = ListNames(area, "path");
  // Called only for its exception: the search below would silently ignore a misspelt name.
  for (const std::string& name : names)
    GetGroup(name);
  std::vector<const MovingGroup*> tops;
  // Goes through the groups rather than the names, so the result is in drawing order and lists
  // each group once, even if several names lie inside it.
  for (const auto& group : m_drawing.GetGroups())
    if (std::ranges::any_of(names, [&](const std::string& name) { return group->Find(name); }))
      tops.push_back(group.get());
  return tops;
}

void SceneMaker::Make(pugi::xml_node living, const vessa::ImageMetaData& metaData)
{
  // moving: pieces that move in some area. front: pieces that need an image of their own. plate:
  // all others that make up the background.
  std::set<int> moving, front, plate;
  for (const pugi::xml_node area : living.children("area")) {
    // Takes in whole outermost groups, including parts that no movement names, because they become
    // objects of their own together with the moving ones.
    for (const MovingGroup* group : FindTops(area))
      group->ListPieces(moving);
    for (const std::string& name : ListNames(area, "front"))
      GetGroup(name).ListPieces(front);
  }
  // One background serves all areas, so it leaves out whatever moves in any of them. Pieces that
  // are only in front stay in it and get a separate image as well.
  for (int piece = 0; piece < m_drawing.CountPieces(); ++piece)
    if (!moving.contains(piece))
      plate.insert(piece);
  front.insert(moving.begin(), moving.end());
  // The images have to exist before AddArea(), which looks up pieces in m_pieces and cuts its
  // background from the plate drawn below.
  m_pieces = m_maker.MakePieces(front);
  for (std::size_t i = 0; i < m_pieces.size(); ++i)
    m_pieces[i].name = "piece" + std::to_string(i);
  m_maker.DrawPlate(plate);

  pugi::xml_document document;
  pugi::xml_node scene = document.append_child("object");
  scene.append_attribute("name") = m_name.c_str();
  scene.append_attribute("scale") = Number(5 / m_half).c_str();  // makes the picture ten units wide
  pugi::xml_node root = scene.append_child("APRoot");
  // Has to match the path under which Pack() stores the line texture, without its ending.
  root.append_attribute("lines") = ("textures/" + m_name + "/lines").c_str();
  const Colour line{std::uint8_t(metaData.customLineColor_R), std::uint8_t(metaData.customLineColor_G),
                    std::uint8_t(metaData.customLineColor_B)};
  root.append_attribute("lineColor") = pictures::ToText(line).c_str();
  if (metaData.useLineCutout)
    root.append_attribute("lineCutoutThreshold") = Number(float(metaData.lineCutoutThreshold)).c_str();
  for (const pugi::xml_node area : living.children("area"))
    AddArea(area, scene);
  AddFile("ui/" + m_name + "/" + m_name + ".xml", document);
}

void SceneMaker::AddArea(pugi::xml_node area, pugi::xml_node scene)
{
  const std::string name = area.attribute("name").value();
  // Clipping happens in units of the drawing, where y still points down. An outline that is
  // missing and one entirely outside the picture both leave fewer than three corners.
  std::vector<Vec2> corners =
      Clip(m_drawing.GetOutline(name), {0, 0, m_drawing.GetSize(), m_drawing.GetSize()});
  if (corners.size() < 3)
    throw BadArt("The area " + name + " has no outline: a path of class \"area\", called area-" + name);
  // Starts as a box without size at the first corner and grows to enclose all others.
  engine::Rect around{corners[0].x, corners[0].y, 0, 0};
  for (const Vec2 corner : corners) {
    around = engine::Rect::Between({std::min(around.x, corner.x), std::min(around.y, corner.y)},
                                   {std::max(around.Max().x, corner.x), std::max(around.Max().y, corner.y)});
  }
  std::vector<Vec2> outline;
  for (const Vec2 corner : corners)
    outline.push_back(Place(corner));
  // Extra pixels on each side of the area, so that the image reaches beyond the outline and the
  // edge isn't affected by rounding.
  constexpr int edge = 2 * Cutout::step;
  // Pixel rows count from the bottom, so the lower edge comes from the largest y of the drawing.
  // With a size of 800 and two pixels per unit, an area at 100, 200 of 300 by 400 units gives the
  // box 184, 384 of 632 by 832 pixels.
  const engine::RectInt box{int(around.x * m_scale) - edge,
                            int((m_drawing.GetSize() - around.Max().y) * m_scale) - edge,
                            int(around.width * m_scale) + 2 * edge, int(around.height * m_scale) + 2 * edge};

  pugi::xml_node object = AddObject(scene, "area-" + name);
  object.append_child("APAreaMark").append_attribute("outline") = List(outline).c_str();
  pugi::xml_node content = AddObject(object, "content");
  content.append_attribute("active") = "false";
  const auto addPlate = [&](Cutout cutout, const std::string& kind) {
    // The name of the area makes the name unique among all areas, which share one atlas.
    cutout.name = kind + "-" + name;
    m_plates.push_back(std::make_unique<Cutout>(std::move(cutout)));
    AddPart(*m_plates.back(), {}, AddObject(content, kind), outline);
  };
  addPlate(m_maker.CutPlate(box), "plate");

  pugi::xml_node moves = AddObject(content, "moves");
  AddPlayer(area, moves);
  const std::vector<const MovingGroup*> tops = FindTops(area);
  const std::set<std::string> front = ListNames(area, "front");
  // One skeleton contains all moving groups of the area, so it is added once here and the loop
  // below skips them.
  if (area.attribute("player").value() == std::string_view("Skeletal"))
    AddSkeleton(tops, area, moves);
  // Follows the drawing order, so that the objects are listed from back to front.
  for (const auto& group : m_drawing.GetGroups()) {
    std::set<int> pieces;
    if (front.contains(group->id))
      group->ListPieces(pieces);
    // These pieces are cut off at the outline of the area, unlike those added by AddGroup(), which
    // can move across it.
    for (const int piece : pieces)
      if (!m_pieces[piece].box.IsEmpty())
        AddPart(m_pieces[piece], {}, AddObject(moves, m_pieces[piece].name), outline);
    const bool isTop = std::ranges::find(tops, group.get()) != tops.end();
    if (isTop && area.attribute("player").value() != std::string_view("Skeletal"))
      AddGroup(*group, {}, area, moves);
  }
  const float size = m_drawing.GetSize();
  // The picture's edge line is only needed if the area comes within 4 units of the edge; with a
  // size of 800, that is below 4 or above 796. It is added after the moving objects because it
  // lies above all pieces.
  if (around.x < 4 || around.y < 4 || around.Max().x > size - 4 || around.Max().y > size - 4)
    addPlate(m_maker.CutFrame(box), "frame");
}

void SceneMaker::AddPlayer(pugi::xml_node area, pugi::xml_node moves)
{
  const std::string player = area.attribute("player").value(), name = area.attribute("name").value();
  const std::string folder = m_name + "/" + name;
  // If there is a clip that plays once, it comes first. Otherwise the loop starts directly.
  const bool hasFirst = area.find_child_by_attribute("clip", "once", "true");
  const char* const start = hasFirst ? "once" : "loop";
  // The clips of a skeleton are written into its own file by AddSkeleton().
  if (player != "Skeletal" && area.child("clip")) {
    AddClips(area, folder);
    pugi::xml_node states = moves.append_child("StatePlayer");
    // The folder in which AddClips() stores once.xml and loop.xml. Both methods have to use the
    // same one.
    states.append_attribute("clips") = folder.c_str();
    states.append_attribute("loops") = "true";
    if (player == "Active") {
      states.append_attribute("state") = start;
    } else if (player == "Animator") {
      pugi::xml_node animator = moves.append_child("APAnimPlayer_Animator");
      animator.append_attribute("playStateName") = start;
      if (hasFirst)
        animator.append_attribute("nextStateName") = "loop";
    } else {
      // Used for any other player with clips, also if the area names none.
      moves.append_child("APAnimPlayer_Animation").append_attribute("animName") = start;
    }
  }
  // These two get their component even without clips.
  if (player == "Active" || player == "Material")
    moves.append_child(("APAnimPlayer_" + player).c_str());
}

void SceneMaker::AddClips(pugi::xml_node area, const std::string& folder)
{
  for (const pugi::xml_node clip : area.children("clip")) {
    pugi::xml_document document;
    pugi::xml_node top = document.append_child("clip");
    Copy(clip, "length", top);
    Copy(clip, "ease", top);
    // An object can name several groups. Each gets an entry of its own, because the shift of the
    // positions depends on the group.
    for (const pugi::xml_node object : clip.children("object"))
      for (const std::string& path : Split(object.attribute("path").value(), ' ')) {
        pugi::xml_node moved = top.append_child("object");
        moved.append_attribute("path") = path.c_str();
        if (object.attribute("position")) {
          // pivot of the group around the object, to which positions in clips are relative; 0, 0 if there is
          // none
          Vec2 parent;
          // Searches the tree while passing down the pivot of the surrounding group. Outermost
          // groups receive 0, 0.
          const auto find = [&](const auto& find, const MovingGroup& group, Vec2 place) -> void {
            if (group.id == path)
              parent = place;
            for (const MovingGroup::Item& item : group.items)
              if (item.group)
                find(find, *item.group, Place(group.pivot));
          };
          for (const auto& group : m_drawing.GetGroups())
            find(find, *group, {});
          // The shift equals the position that AddGroup() gives the object, so a key of 0 0 means
          // its place in the still picture. With a pivot at 100, 100 and the parent's at 50, 50 in
          // the scene, the key "0 10 0" becomes "0 60 50".
          moved.append_attribute("position") =
              ShiftKeys(object.attribute("position").value(), Place(GetGroup(path).pivot) - parent).c_str();
        }
        // These don't depend on the place of the object and are copied unchanged.
        for (const char* attribute : {"rotation", "scale", "alpha"})
          Copy(object, attribute, moved);
      }
    AddFile("animations/" + folder + (clip.attribute("once") ? "/once.xml" : "/loop.xml"), document);
  }
}

void SceneMaker::AddGroup(const MovingGroup& group, Vec2 parent, pugi::xml_node area, pugi::xml_node to)
{
  const Vec2 pivot = Place(group.pivot);
  // Objects are positioned relative to their parent. `parent` is the pivot of the surrounding
  // group in the scene, so the nested offsets add up to the group's own pivot.
  pugi::xml_node object = AddObject(to, group.id, pivot - parent);
  // Compares whole names from the list, so a group "arm" isn't confused with "arm2".
  const auto isMine = [&](pugi::xml_node node) {
    const auto names = Split(node.attribute("path").value(), ' ');
    return std::ranges::find(names, group.id) != names.end();
  };
  const pugi::xml_node sway = area.find_child(
      [&](pugi::xml_node node) { return node.name() == std::string_view("sway") && isMine(node); });
  const pugi::xml_node particles = area.find_child(
      [&](pugi::xml_node node) { return node.name() == std::string_view("Particles") && isMine(node); });
  // Searches all levels below the area, since alpha is an attribute of objects inside clips. The
  // two searches above only look at its direct children.
  if (area.find_node([&](pugi::xml_node node) { return node.attribute("alpha") && isMine(node); }))
    object.append_child("Group");
  if (particles)
    AddParticles(particles, group, object);
  // Keeps the order of the items, so pieces and inner groups stay sorted from back to front. The
  // sway applies only to the group's own pieces; inner groups look for one themselves.
  for (const MovingGroup::Item& item : group.items) {
    if (item.group)
      AddGroup(*item.group, pivot, area, object);
    else if (!m_pieces[item.piece].box.IsEmpty())
      AddPart(m_pieces[item.piece], pivot, AddObject(object, m_pieces[item.piece].name), {}, sway);
  }
}

void SceneMaker::AddParticles(pugi::xml_node particles, const MovingGroup&, pugi::xml_node to)
{
  pugi::xml_node component = to.append_child("Particles");
  // The path only selects the group. All other attributes are passed on as they are.
  for (const pugi::xml_attribute attribute : particles.attributes())
    if (attribute.name() != std::string_view("path"))
      component.append_attribute(attribute.name()) = attribute.value();
  component.append_attribute("sprite") = "main/disc";
  component.append_attribute("loops") = "true";
  component.append_attribute("playsAtStart") = "false";
  component.append_attribute("colorOverLife") = "#ffffff00, 0.2 #ffffff, 0.8 #ffffff, 1 #ffffff00";
  to.append_child("APAnimPlayer_Particle");
}

void SceneMaker::AddSkeleton(const std::vector<const MovingGroup*>& groups, pugi::xml_node area,
                             pugi::xml_node to)
{
  const std::string name = m_name + "/" + area.attribute("name").value();
  pugi::xml_document document;
  pugi::xml_node skeleton = document.append_child("skeleton");
  skeleton.append_attribute("art") = m_name.c_str();
  // Position of each bone relative to its parent, by the id of the group. Filled by addBone and
  // needed again for the key frames, so the bones have to come first.
  std::map<std::string, Vec2> places;
  const auto addBone = [&](const auto& addBone, const MovingGroup& group, Vec2 parent,
                           pugi::xml_node above) -> void {
    const Vec2 pivot = Place(group.pivot);
    pugi::xml_node bone = above.append_child("bone");
    bone.append_attribute("name") = group.id.c_str();
    bone.append_attribute("at") = Pair(places[group.id] = pivot - parent).c_str();
    for (const MovingGroup::Item& item : group.items)
      if (item.group)
        addBone(addBone, *item.group, pivot, bone);
  };
  for (const MovingGroup* group : groups)
    addBone(addBone, *group, {}, skeleton);
  // Runs after all bones are written and visits the items in drawing order, so the slots are
  // listed from back to front even across different bones.
  const auto addSlots = [&](const auto& addSlots, const MovingGroup& group) -> void {
    for (const MovingGroup::Item& item : group.items) {
      if (item.group) {
        addSlots(addSlots, *item.group);
      } else if (const Cutout& cutout = m_pieces[item.piece]; !cutout.box.IsEmpty()) {
        pugi::xml_node slot = skeleton.append_child("slot");
        slot.append_attribute("name") = cutout.name.c_str();
        slot.append_attribute("bone") = group.id.c_str();
        // Needs no prefix, unlike the sprites in AddPart(), because the skeleton names the picture
        // in its attribute "art".
        slot.append_attribute("sprite") = cutout.name.c_str();
        const engine::RectInt& box = cutout.box;
        const Vec2 size = Vec2(engine::Vec2Int{box.width, box.height}) / m_scale;
        // Middle of the image relative to the pivot of its bone. If the lower left corner is at
        // 50, 100 in the scene, the size 40 by 20 and the pivot at 60, 100, the result is 10 10.
        slot.append_attribute("at") =
            Pair(Place(engine::Vec2Int{box.x, box.y}) + size / 2 - Place(group.pivot)).c_str();
      }
    }
  };
  for (const MovingGroup* group : groups)
    addSlots(addSlots, *group);
  for (const pugi::xml_node clip : area.children("clip")) {
    pugi::xml_node animation = skeleton.append_child("animation");
    animation.append_attribute("name") = clip.attribute("once") ? "once" : "loop";
    Copy(clip, "length", animation);
    Copy(clip, "ease", animation);
    for (const pugi::xml_node object : clip.children("object"))
      for (const std::string& path : Split(object.attribute("path").value(), ' ')) {
        pugi::xml_node bone = animation.append_child("bone");
        bone.append_attribute("name") = path.c_str();
        // FindTops() has checked all paths of the area, and its groups are the ones passed in
        // here, so each path has an entry. An unknown one would silently count as 0, 0.
        if (object.attribute("position"))
          bone.append_attribute("at") = ShiftKeys(object.attribute("position").value(), places[path]).c_str();
        Copy(object, "rotation", bone);
        Copy(object, "scale", bone);
      }
  }
  AddFile("animations/" + name + ".xml", document);

  pugi::xml_node object = AddObject(to, "figure");
  // The path of the file above without its folder "animations/" and its ending. Both have to
  // change together.
  object.append_child("SkeletonRenderer").append_attribute("data") = name.c_str();
  pugi::xml_node player = object.append_child("APAnimPlayer_Skeletal");
  if (area.find_child_by_attribute("clip", "once", "true"))
    player.append_attribute("oneshot") = "true";
}

void SceneMaker::AddPart(const Cutout& cutout, Vec2 pivot, pugi::xml_node to,
                         const std::vector<Vec2>& outline, pugi::xml_node sway)
{
  pugi::xml_node part = to.append_child("APPart");
  part.append_attribute("sprite") = (m_name + "/" + cutout.name).c_str();
  const engine::RectInt& box = cutout.box;
  // Lower left corner of the image relative to the pivot, whereas slots of a skeleton use the
  // middle.
  const Vec2 at = Place(engine::Vec2Int{box.x, box.y}) - pivot;
  part.append_attribute("at") = Pair(at).c_str();
  if (!outline.empty()) {
    const Vec2 size = Vec2(engine::Vec2Int{box.width, box.height}) / m_scale;
    // The outline is in scene coordinates, so this is only correct with a pivot of 0, 0, which all
    // callers that pass an outline use. A part entirely outside of it gets an empty attribute.
    part.append_attribute("outline") = List(Clip(outline, {at.x, at.y, size.x, size.y})).c_str();
  }
  if (sway) {
    // Missing attributes count as 0, so the list always has four numbers in this order.
    const auto get = [&](const char* name) { return Number(sway.attribute(name).as_float()); };
    part.append_attribute("sway") =
        (get("reach") + " " + get("height") + " " + get("length") + " " + get("delay")).c_str();
    part.append_attribute("waves") = get("waves").c_str();
  }
}

std::string SceneMaker::Pack()
{
  // Empty pieces are left out here, just as no part or slot refers to them.
  std::vector<Cutout*> cutouts;
  for (Cutout& piece : m_pieces)
    if (!piece.box.IsEmpty())
      cutouts.push_back(&piece);
  for (const auto& plate : m_plates)
    cutouts.push_back(plate.get());
  std::vector<engine::Vec2Int> places;
  const engine::Vec2Int size = PlaceAll(cutouts, places);
  engine::AtlasFile atlas{.pixels = engine::Pixels(size.x, size.y)};
  engine::Pixels lines(size.x, size.y);
  for (std::size_t i = 0; i < cutouts.size(); ++i) {
    // Relies on the order of the fields in Cutout, so a new or moved field there requires a change
    // here.
    const auto& [name, box, colours, strengths] = *cutouts[i];
    for (int y = 0; y < box.height; ++y) {
      std::copy_n(colours.At(0, y), box.width * 4, atlas.pixels.At(places[i].x, places[i].y + y));
      // Only the fourth byte of each pixel holds the strength of the line. Using the same places
      // as the colours lets one set of coordinates serve both textures.
      for (int x = 0; x < box.width; ++x)
        lines.At(places[i].x + x, places[i].y + y)[3] = strengths.At(x, y);
    }
    // The box is in pixels of the texture, but the size is in units of the drawing, like the
    // positions in the scene.
    atlas.entries.push_back({.name = name,
                             .box = {places[i].x, places[i].y, box.width, box.height},
                             .size = Vec2(engine::Vec2Int{box.width, box.height}) / m_scale});
  }
  // Puts these entries ahead of the XML files. As this changes m_files, a second call would add
  // them twice.
  m_files.insert(m_files.begin(), {{"name", m_name + ".aba"},
                                   {"art/" + m_name + ".atlas", engine::WriteAtlas(atlas)},
                                   {"textures/" + m_name + "/lines.png", PackPng(lines)}});
  return engine::Zip::Pack(m_files);
}

}  // namespace

std::string MakeLivingScene(const std::string& name, const std::string& svg, const std::string& movements,
                            const Picture& picture)
{
  pugi::xml_document living;
  // Checked before the drawing is processed, so broken movements are reported before any image is
  // made.
  if (const auto result = living.load_string(movements.c_str()); !result)
    throw BadArt(std::string("The movements can't be read: ") + result.description());
  const MovingDrawing drawing(svg);
  // Keeps references to the drawing, which therefore has to be declared before it.
  SceneMaker maker(name, drawing, picture);
  maker.Make(living.child("living"), picture.description.metaData);
  return maker.Pack();
}

}  // namespace pictures
