#include "accounts/consent/FirebaseConsentManager.h"
#include "accounts/consent/UserConsentManager.h"
#include "accounts/consent/texts/QelmLocalization.h"
#include "accounts/consent/texts/UserConsentLocalization.h"
#include "accounts/consent/window/GDPRWindowController.h"
#include "accounts/identity/ApplicationIdentity.h"
#include "engine/platform/Device.h"
#include "engine/text/Localization.h"
#include "engine/ui/events/EventSystem.h"
#include "standins/AppSetIdProvider.h"
#include "standins/consent/ConsentForm.h"
#include "standins/consent/ConsentFormSdk.h"
#include "standins/consent/RegionService.h"
#include "tests/services/ServicesTest.h"

using namespace game;

namespace {

class ConsentTest : public ServicesTest {
 protected:
  ConsentTest() {
    Start();
    Add("events").Add<EventSystem>();  // so that the popup brings none
    ConsentFormSdk::Instance().ResetConsentInformation();
    RegionService::Country = "DE";
  }
  ~ConsentTest() override {
    ConsentFormSdk::Instance().NextOutcome = ConsentFormSdk::Outcome::Success;
    AppSetIdProvider::NextOutcome = AppSetIdProvider::Outcome::Success;
    Device::SetReachability(std::nullopt);
  }

  /// What the player sees until the flow has ended, and answers with the buttons in turn.
  std::string Run(std::vector<std::string> answers) {
    std::string seen;
    bool isDone = false;
    UserConsentManager::Instance().StartFlow({&owner, [&] { isDone = true; }}, false);
    for (int frame = 0; frame < 60 * 60 && !isDone; ++frame) {
      RunFrames();
      const bool hasTerms = !Scenes::FindAll<GDPRWindowController>().empty();
      const bool hasForm = !Scenes::FindAll<ConsentForm>().empty();
      if (!hasTerms && !hasForm) continue;
      seen += hasTerms ? "terms " : "form ";
      if (answers.empty()) return seen + "without an answer";
      Click(answers.front());
      answers.erase(answers.begin());
      RunFrames(2);
    }
    return seen + (isDone ? "done" : "still waiting");
  }
};

TEST_F(ConsentTest, ThePlayerIsAskedOnce) {
  EXPECT_EQ(Run({"Accept", "RejectAll"}), "terms form done");
  EXPECT_TRUE(UserConsentManager::Instance().GdprConsent());
  EXPECT_EQ(FirebaseSdk::GetConsent(), FirebaseSdk::Consent());
  EXPECT_EQ(Run({}), "done");
  EXPECT_TRUE(UserConsentManager::Instance().NeedShowCmpButton());
}

TEST_F(ConsentTest, WhoHasAnsweredWaitsForNoServerAgain) {
  EXPECT_EQ(Run({"Accept", "AcceptAll"}), "terms form done");
  ConsentFormSdk::Instance().NextOutcome = ConsentFormSdk::Outcome::Silence;
  bool isDone = false;
  UserConsentManager::Instance().StartFlow({&owner, [&] { isDone = true; }}, false);
  RunFrames(5);
  EXPECT_TRUE(isDone);
  EXPECT_TRUE(FirebaseSdk::GetConsent().adPersonalization);
}

TEST_F(ConsentTest, AnAnswerCountsForAMonth) {
  UserConsentContext context("1");
  const auto answer = [](int days) {
    Preferences::OfGame().SetText("conscmp", (DateTime::UtcNow() + TimeSpan::FromDays(days)).ToString());
  };
  for (const auto& [days, isKnown] : {std::pair{-29, true}, {-31, false}, {0, true}}) {
    answer(days);
    EXPECT_EQ(context.CmpEverShown(), isKnown) << days;
  }
  answer(365);  // by a clock that was ahead
  EXPECT_TRUE(context.CmpEverShown());
  EXPECT_EQ(Preferences::OfGame().GetText("conscmp"), DateTime::UtcNow().ToString());
}

TEST_F(ConsentTest, TermsThatWereNotAcceptedComeAgain) {
  EXPECT_EQ(Run({"Close", "AcceptAll"}), "terms form done");
  EXPECT_FALSE(UserConsentManager::Instance().GdprConsent());
  EXPECT_EQ(Run({"Accept"}), "terms done");
}

TEST_F(ConsentTest, AFormWithoutAnAnswerHoldsNobodyBack) { EXPECT_EQ(Run({"Accept", "Close"}), "terms form done"); }

TEST_F(ConsentTest, OtherCountriesHaveNoForm) {
  RegionService::Country = "US";
  EXPECT_EQ(Run({"Accept"}), "terms done");
  EXPECT_TRUE(FirebaseSdk::GetConsent().adPersonalization);
}

TEST_F(ConsentTest, AFormThatNeverComesHoldsNobodyBack) {
  ConsentFormSdk::Instance().NextOutcome = ConsentFormSdk::Outcome::Silence;
  EXPECT_EQ(Run({"Accept"}), "terms done");
  errors.clear();
  Device::SetReachability(Reachability::None);
  EXPECT_EQ(Run({}), "done");
  errors.clear();
}

struct Purposes {
  const char* digits;
  FirebaseSdk::Consent consent;
};

TEST_F(ConsentTest, TheAnswerReachesAnalytics) {
  for (const auto& [digits, consent] :
       {Purposes{"1011", {true, true, true, true}}, Purposes{"1000", {true, true, true, false}},
        Purposes{"0111", {false, false, false, false}}}) {
    const Task<> options = UserConsentManager::Instance().ShowCmpFromSettings();
    RunFrames(30);
    const auto purposes = Scenes::FindAll<Toggle>();
    ASSERT_EQ(purposes.size(), 4u);
    for (size_t i = 0; i < 4; ++i) purposes[i]->SetOn(digits[i] == '1');
    Click("Save");
    RunFrames(5);
    EXPECT_TRUE(options.IsDone());
    EXPECT_EQ(ConsentFormSdk::PurposeConsents(), digits);
    EXPECT_EQ(FirebaseSdk::GetConsent(), consent) << digits;
  }
}

TEST_F(ConsentTest, TextsFallBackToTheLanguageOfAnotherCountry) {
  auto& texts = Assets::Load<UserConsentLocalization>("configs/UserConsentLocalization");
  texts.SetLanguage("pt-BR");
  EXPECT_EQ(texts.GetAcceptText(), "Aceitar");
  EXPECT_THROW(texts.SetLanguage("la"), std::invalid_argument);
  texts.SetLanguageOrEnglish("la");
  EXPECT_EQ(texts.GetAcceptText(), "Accept");
  for (const std::string& language : Localization::Languages()) texts.SetLanguage(Localization::CodeOf(language));
  for (const char* hebrew : {"iw-IL", "he-IL"}) {
    texts.SetLanguage(hebrew);
    EXPECT_EQ(texts.GetAcceptText(), "רושיא") << "in the order in which it is seen";
  }
}

struct Name {
  AppSetIdProvider::Outcome outcome;
  bool isOfPlatform;
  double seconds;
};

TEST_F(ConsentTest, AnInstallationAlwaysHasAName) {
  using enum AppSetIdProvider::Outcome;
  for (const Name& one :
       {Name{Success, true, 0.1}, Name{Zeros, false, 0.5}, Name{Error, false, 0.5}, Name{Silence, false, 1.8}}) {
    AppSetIdProvider::NextOutcome = one.outcome;
    std::string name;
    ApplicationIdentity::Completed = {&owner, [&](const auto& result) { name = result.Result; }};
    ApplicationIdentity::RequestAsync();
    RunFrames(int(one.seconds * 60));
    EXPECT_EQ(name == Device::Id(), !one.isOfPlatform) << int(one.outcome);
    EXPECT_FALSE(name.empty());
  }
  ApplicationIdentity::Completed = {};
}

TEST_F(ConsentTest, TrackingIsAskedForWhereNobodyHasDecidedYet) {
  using enum ATTManagerAuthorizationStatus;
  for (const auto& [status, isAsked] :
       {std::pair{Authorised, false}, {Restricted, false}, {Denied, false}, {NotDetermined, true}}) {
    ATTDialog::Status = status;
    UserConsentManager::Instance().ShowAtt();
    EXPECT_EQ(UserConsentContext("1").AttEverAnswered(), isAsked) << int(status);
  }
  ATTDialog::Status = Authorised;
}

using ConsentWordsTest = ContentTest;
TEST_F(ConsentWordsTest, AnAssetCanHoldATableOfTexts) {
  Write("Words.json", R"({ "class": "QelmLocalizationSettings", "localizations": [
    { "code": "en", "localizedText": "Hello" }, { "code": "de", "localizedText": "Hallo" } ] })");
  const auto& words = Assets::Load<QelmLocalizationSettings>("Words").Localization();
  ASSERT_EQ(words.size(), 2u);
  EXPECT_EQ(words[1].Code + words[1].LocalizedText, "deHallo");
}

}  // namespace
