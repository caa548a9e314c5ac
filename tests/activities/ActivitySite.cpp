/*
 * Turns a test's events and files into the answers of the game's server. Name writes the activity
 * list as JSON and hands it to NameWith, which sets it as the answer to list requests. Serve packs
 * files into a bundle with a matching manifest and version, and ServeHen uses it for the test
 * event. All of them act on one shared SampleServer, which the game reaches after Connect.
 */
#include "tests/activities/ActivitySite.h"

#include "engine/base/Codec.h"
#include "engine/base/Json.h"
#include "engine/net/HttpClient.h"
#include "packages/PackageManifest.h"

namespace vessa {

ActivitySite::ActivitySite()
    : server(std::make_shared<SampleServer>(*SampleContent::Load(&SampleContent::ReadShipped)))
{
}

void ActivitySite::Connect() const
{
  // The transport works on the same server object as the site, so lists and faults that a test
  // changes later also reach the running game.
  HttpClient::SetTransport(".test", std::make_shared<SampleTransport>(server));
}

void ActivitySite::Name(const std::vector<Entry>& entries) const
{
  JsonValue list = JsonValue::List();
  for (const Entry& entry : entries) {
    JsonValue file, json;
    file.Set("file_name", "settings");
    // The settings go in as a string and aren't parsed here, so a test can also pass settings that
    // aren't valid JSON.
    file.Set("content", entry.settings);
    json.Set("type", entry.type);
    json.Set("id", entry.id);
    // For example, noon becomes 2026-03-02-12-00-00.
    json.Set("start", entry.start.ToString("yyyy-MM-dd-HH-mm-ss"));
    json.Set("end", entry.end.ToString("yyyy-MM-dd-HH-mm-ss"));
    json.Set("trigger", entry.trigger);
    json.Set("asset", entry.asset);
    json.Set("config_json", JsonValue::List{file});
    list.Add(json);
  }
  JsonValue document;
  document.Set("length", int(entries.size()));
  document.Set("list", list);
  NameWith(ToJson(document));
}

void ActivitySite::NameWith(const std::string& document) const
{
  // The document is pasted in as text, which lets tests send lists that no JSON writer would
  // produce.
  server->AddFault({.path = "activityCommon", .body = "{\"data\": " + document + "}"});
}

void ActivitySite::Serve(const std::string& kind, const std::map<std::string, std::string>& files) const
{
  // The folder ends in v1, which is also the default asset of an Entry. An entry with another
  // asset doesn't lead to this package.
  const std::string folder = "DIRazuza/QVX/Android/CommonActivity/" + kind + "/v1";
  std::vector<Zip::Entry> entries{{"name", kind}};
  for (const auto& [path, bytes] : files)
    entries.push_back({path, bytes});
  const std::string bundle = Zip::Pack(entries);
  // The manifest holds the size and MD5 of the bundle, and the version is the MD5 of the manifest.
  // So the three must be made in this order, and a change to the bundle requires new values for
  // the other two.
  const std::string manifest =
      ToJson(PackageManifest{{{"files.aba", std::int64_t(bundle.size()), Md5::Hex(bundle)}}});
  server->SetFile(folder + "/files.aba", bundle);
  server->SetFile(folder + "/manifest.json", manifest);
  server->SetFile(folder + "/version", Md5::Hex(manifest));
}

void ActivitySite::ServeHen() const
{
  // Tests look up these objects by name and count on the reward of 2 hints, so changes here must
  // be made there too. YardWindow is in the same package and can be shown only while that is
  // loaded.
  Serve("egg", {{"tables/HenTable.json", R"({"cnt_hint": 2})"},
                {"ui/HenWindow.xml", R"(<object name="HenWindow" rect="fill">
                   <Canvas/>
                   <HenWindow closeBtn="top/closeBtn" btn_info="top/btn_info" countDownComp="top/countDownComp"/>
                   <object name="content" rect="fill">
                     <object name="bg" rect="fill"><Image color="@background"/></object>
                     <object name="top" template="ui/ActivityTopBar"/>
                     <object name="hen" rect="center 300, middle 300"><Image/><Button/></object>
                     <object name="counter" template="ui/TokenCounter" rect="center 420, bottom 100 128"/>
                   </object>
                 </object>)"},
                {"ui/YardWindow.xml", R"(<object name="YardWindow" rect="fill"><Canvas/><YardWindow/>
                                           <object name="content" rect="fill">
                     <object name="game" rect="center 200, middle 200"><ActivityEntrance type="season_dig"/></object>
                                           </object></object>)"},
                {"ui/HenEntrance.xml", R"(<object name="HenEntrance" template="ui/EntranceButton"/>)"},
                {"ui/HenCard.xml", R"(<object name="HenCard" rect="fill"><FeatureButton/><Image/><Button/>
                                      </object>)"}});
}

}  // namespace vessa
