/*
 * Checks that the texts the game uses exist in English, German and Japanese, and how texts are
 * looked up, replaced by those of a server and requested from it. The used keys are gathered from
 * the templates, the source code and the tags, then compared with the packs in the resources. For
 * the other tests, the fixture sets the language, loads the proxy and plays the server's part by
 * raising the events of a finished download.
 */
#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <iterator>
#include <regex>
#include <set>

#include "app/Modules.h"
#include "config/ConfigTableLoader.h"
#include "config/LanguageProxy.h"
#include "config/Texts.h"
#include "engine/app/Application.h"
#include "engine/base/Json.h"
#include "engine/drawing/Resources.h"
#include "engine/files/Settings.h"
#include "engine/net/HttpClient.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Templates.h"
#include "framework/events/NetLoad.h"
#include "net/ServerRecords.h"
#include "sample/OpenAllPackages.h"
#include "ui/texts/LocalizationAgent.h"

using namespace vessa;
using DataHelper::GetLocalizationText;

namespace {

using Packs = std::map<std::string, std::map<std::string, std::string>>;

// Maps each language to its texts by key. A missing or unreadable file is reported here and leaves
// the caller to go on with what was read.
Packs ReadPacks()
{
  Packs packs;
  EXPECT_TRUE(FromJson(Resources::ReadBytes("Data/Language.json").value_or(""), packs));
  return packs;
}

void AddKeysOfTemplates(std::set<std::string>& keys)
{
  for (const std::string& path : Resources::List("ui")) {
    SceneObject* const object = Templates::Make(path, Scenes::Current());
    ASSERT_NE(object, nullptr) << path;
    for (const LocalizationAgent* const agent : object->GetAllBelow<LocalizationAgent>()) {
      const Text* const text = agent->GetObject().Get<Text>();
      // An agent without a key uses the text of its label as the key. If it has neither, an empty
      // key is added, which the test removes later.
      keys.insert(agent->GetTextKey().empty() && text ? text->GetText() : agent->GetTextKey());
    }
    object->DestroyNow();
  }
}

void AddKeysOfCode(std::set<std::string>& keys)
{
  // Finds the first string literal among the arguments of a call, so that
  // GetLocalizationText("OK") yields OK. No semicolon may come before the literal, which keeps a
  // call without one from taking the literal of a later statement. Escapes stay as they are
  // written in the source.
  const std::regex call(
      R"re((?:[GS]etLocalizationText|Panel_CommonTipView::(?:CheckTo)?ShowView)\([^";]*"((?:[^"\\]|\\.)+)")re");
  // The path is relative, so the tests must be started in the folder that contains src.
  for (const auto& entry : std::filesystem::recursive_directory_iterator("src")) {
    if (!entry.is_regular_file())
      continue;
    std::ifstream file(entry.path());
    const std::string code{std::istreambuf_iterator(file), {}};
    for (std::sregex_iterator found(code.begin(), code.end(), call), end; found != end; ++found)
      keys.insert((*found)[1]);
  }
}

class TextsTest : public testing::Test {
protected:
  TextsTest()
  {
    // The application already exists here, since members are built before the constructor's body
    // runs.
    RegisterModules();
    OpenAllPackages();
  }

  static void Speak(const std::string& language) { Settings::Set("language", language); }
  static void SendPack(SystemLanguage language, std::map<std::string, std::string> texts,
                       const std::string& version = "7")
  {
    const FinishLoadLanguageConfigArgs args{
        language,
        std::make_shared<TempData_LanguageConfig>(TempData_LanguageConfig{version, std::move(texts)})};
    // Both events carry the same arguments and must come in this order, as their names say.
    GameResponse::NetLoad::onFinishLoadLanguageConfig.Raise(args);
    GameResponse::NetLoad::onAfterFinishLoadLanguageConfig.Raise(args);
  }
  void LoadTexts()
  {
    DataSets<LocalData>::Create();
    LanguageProxy::Get()->Init();
    LanguageProxy::Get()->Load();
    app.StepUntil([] { return LanguageProxy::Get()->IsDone(); });
  }

  Application app;
};

TEST_F(TextsTest, EveryLanguageHasEveryUsedText)
{
  std::set<std::string> keys;
  AddKeysOfTemplates(keys);
  AddKeysOfCode(keys);
  for (const auto& tag : ConfigTableLoader::GetForuTagConfigs()) {
    keys.insert(tag.Id);
    keys.insert(tag.SubTags.begin(), tag.SubTags.end());
  }
  // Guards against collectors that find nothing, since an empty set of keys would pass the checks
  // below.
  EXPECT_TRUE(keys.contains("OK") && keys.contains("Network error"));
  keys.erase("");
  const Packs packs = ReadPacks();
  // Adds the keys of all packs, so a text that only one language has is reported as lacking in the
  // others.
  for (const auto& [language, texts] : packs) {
    for (const auto& [key, text] : texts)
      keys.insert(key);
  }
  for (const char* const language : {"English", "German", "Japanese"}) {
    for (const std::string& key : keys)
      EXPECT_TRUE(packs.at(language).contains(key)) << language << " lacks " << key;
  }
}

TEST_F(TextsTest, FallBackToEnglishAndToTheKey)
{
  // French gets the English text, and a key that has no text is returned itself.
  const std::tuple<const char*, const char*, const char*> cases[] = {{"de", "Animal", "Tiere"},
                                                                     {"ja", "Animal", "動物"},
                                                                     {"fr", "Animal", "Animals"},
                                                                     {"de", "no text", "no text"}};
  for (const auto& [language, key, text] : cases) {
    Speak(language);
    EXPECT_EQ(GetLocalizationText(key), text);
  }
  LoadTexts();
  Speak("de");
  // The text contains a backslash and an n, which the lookup turns into a line break. The English
  // pack fills the gap for "no text", but doesn't displace the German text for "Animal".
  SendPack(SystemLanguage::English, {{"no text", "from the server\\nin two lines"}, {"Animal", "Beasts"}});
  EXPECT_EQ(GetLocalizationText("no text"), "from the server\nin two lines");
  EXPECT_EQ(GetLocalizationText("Animal"), "Tiere");
}

TEST_F(TextsTest, ServerTextsReplaceThoseOnTheScreen)
{
  Speak("de");
  LoadTexts();
  SceneObject& label = Scenes::Current().AddChild("label");
  Text& text = label.Add<Text>();
  label.Add<LocalizationAgent>().SetText("Animal");
  EXPECT_EQ(text.GetText(), "Tiere");
  // The label has to change without another call of SetText. The empty pack sent afterwards must
  // not take its text away.
  SendPack(SystemLanguage::German, {{"Animal", "Viecher"}});
  EXPECT_EQ(text.GetText(), "Viecher");
  SendPack(SystemLanguage::German, {});
  EXPECT_EQ(text.GetText(), "Viecher");
}

// A server that only records the requested URLs.
struct Listener : HttpTransport {
  bool HasNetwork(const std::string&) override { return true; }
  // Never answers, so the reply comes only from the event that the test raises.
  void Start(const std::shared_ptr<HttpTransfer>& transfer) override
  {
    urls.push_back(transfer->request.url);
  }

  std::vector<std::string> urls;
};

TEST(LanguageProxy, RequestsTextsNewerThanTheSavedVersion)
{
  const std::string folder = testing::TempDir() + "language";
  // Both rounds share the folder. The first finds no saved version, asks for -1 and is then given
  // version 7. The second is a new start of the game, which has to find that 7 in the saved data.
  // The spelling of the parameters is the one that is sent.
  for (const std::string asked : {"language_version=-1&forece_get=1", "language_version=7&forece_get=0"}) {
    Application app({.dataFolder = folder});
    const auto server = std::make_shared<Listener>();
    // Has to be set before Load, or the request would bypass the listener.
    HttpClient::SetTransport(".test", server);
    DataSets<LocalData>::Fill<LanguageProxy>(LocalData::Language);
    DataSets<LocalData>::Create();
    LanguageProxy::Get()->Init();
    LanguageProxy::Get()->Load();
    app.StepUntil([&] { return !server->urls.empty(); });
    ASSERT_EQ(server->urls.size(), 1u);
    EXPECT_NE(server->urls[0].find(asked), std::string::npos) << server->urls[0];
    GameResponse::NetLoad::onFinishLoadLanguageConfig.Raise(
        {GetSystemLanguage(),
         std::make_shared<TempData_LanguageConfig>(TempData_LanguageConfig{"7", {{"a", "b"}}})});
  }
  std::filesystem::remove_all(folder);
  // Pins the names, the order and the defaults of the saved members, since data saved earlier is
  // read by these names.
  EXPECT_EQ(ToJson(LanguageSaveData()), R"({"version":1,"targetVersion":1,"languageDic":{}})");
}

}  // namespace
