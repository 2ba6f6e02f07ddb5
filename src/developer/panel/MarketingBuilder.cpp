/*
 * Fills the panel with tools and carries out what they ask for. Initialize adds the common tools
 * in a fixed order and leaves two hooks for subclasses, one before the first tool and one after
 * the last; LocalMarketingBuilder uses the later one for currency, skins, level completion and
 * outside services. A level chosen in the panel goes from ShowDebugLevel through CreateDebugLevel,
 * which prepares the saved progress and the provider, to CreateDebugLevelImpl, which a subclass
 * can replace. The local version doesn't create the level itself but leaves the choice with the
 * game state manager and moves to the menu state.
 */
#include "developer/panel/MarketingBuilder.h"

#include "characters/Character.h"
#include "characters/CharacterHealthComponent.h"
#include "developer/panel/MarketingManager.h"
#include "developer/panel/ToolElements.h"
#include "engine/platform/Device.h"
#include "engine/text/Localization.h"
#include "flow/LocalGameStateManager.h"
#include "levels/fights/LevelBase.h"
#include "levels/locations/CommonLocationsSettings.h"
#include "levels/provider/LevelsManager.h"
#include "resources/currencies/Currencies.h"
#include "screens/ScreensManager.h"
#include "services/adverts/AdvertisementManager.h"
#include "services/purchases/InAppManager.h"
#include "skins/kinds/CharacterSkins.h"
#include "skins/kinds/WeaponSkins.h"
#include "standins/AnalyticsSdks.h"
#include "standins/adverts/ApplovinSdk.h"
#include "standins/store/StoreSdk.h"

namespace game {

REGISTER(MarketingBuilder)
REGISTER(LocalMarketingBuilder)

void MarketingBuilder::Initialize(MarketingManager& manager) {
  // Set before the hooks run, since their overrides reach the panel through Manager().
  _manager = &manager;
  // Tools added in this hook come before the common ones.
  PreInitializeImpl();
  using Flag = ToggleElement::Apply;
  // The manager can be captured by reference because it owns the element that holds this callback.
  manager.Add<ToggleElement>(
      "Menu button visibility",
      Flag(this, [&manager](const bool& value) { manager.MenuElement().SwitchVisibility(value); }), true);
  manager.Add<ToggleElement>(
      "Ui visibility", Flag(this, [](const bool& value) { ScreensManager::Instance().SetUiActive(value); }), true);
  manager.Add<PerformanceElement>("Performance");
  AdvertisementManager& adverts = AdvertisementManager::Instance();
  // True switches adverts off. The starting value is read under the same MarketingKey that the
  // callback writes, so the toggle shows the choice that is in force for the panel.
  manager.Add<ToggleElement>(
      "Ads disabling (FALSE = ENABLED)",
      Flag(this, [&adverts](const bool& value) { adverts.SwitchAdsDisableWithSave(MarketingKey, value); }),
      adverts.GetAdDisable(MarketingKey));

  LevelsManager& levels = LevelsManager::Instance();
  // The hooks are connected first, and a level that is already there is then passed on by hand,
  // because its creation event has gone by. Without the last of these lines a panel made during a
  // level would miss that level.
  levels.OnLevelCreated.Add(this, [this](CommonLevel* level) { InstanceOnOnLevelCreated(level); });
  levels.OnLevelDisposed.Add(this, [this](CommonLevel* level) { InstanceOnOnLevelDisposed(level); });
  if (CommonLevel* level = levels.GetCurrentLevel()) InstanceOnOnLevelCreated(level);

  manager.Add<EnumElement>(
      "Language",
      EnumElement::Apply(this, [](const std::string& language) { Localization::SetCurrentLanguage(language); }),
      Localization::Languages());
  manager.Add<DateElement>("DEBUG DATE");
  manager.Add<InAppMarketingElement>(InAppManager::Instance());
  // The list of levels and the search by name both use the main provider's config, and that same
  // config comes back in the callback.
  manager.Add<LocationElement>("Choose level", levels.MainProvider().Config(),
                               LocationElement::Create(this, [this](std::shared_ptr<CommonCreateLevelInfo> info,
                                                                    CommonLocationsSettings& config) {
                                 // The task is started and not awaited, so the row's handler
                                 // returns without waiting for the level.
                                 ShowDebugLevel(std::move(info), &config);
                               }));
  // Added before InitializeImpl, so the tools of a subclass follow this heading.
  manager.Add<LabelElement>("LOCAL DEBUG");
  InitializeImpl();
}

// Puts the two events around the creation: the first comes before progress or provider is touched,
// the second after the creation task has ended. If creation throws, the second is not raised.
Task<> MarketingBuilder::ShowDebugLevel(std::shared_ptr<CommonCreateLevelInfo> createInfo,
                                        Ref<CommonLocationsSettings> config) {
  OnDebugLevelSelected();
  co_await CreateDebugLevel(std::move(createInfo), std::move(config));
  OnDebugLevelCreated();
}

// Takes its arguments by value, so the coroutine keeps its own hold on them while it is suspended.
Task<> MarketingBuilder::CreateDebugLevel(std::shared_ptr<CommonCreateLevelInfo> createInfo,
                                          Ref<CommonLocationsSettings> config) {
  // The number of levels that come before the chosen one. For level number 8 it is 7.
  const int before = config->LevelNumber(createInfo->LocationInfo, createInfo->LevelInfo) - 1;
  LevelProvider& provider = config->Provider();
  ChangeableValue<int32_t>& completed = provider.Save().CompletedLevelsCount;
  // Progress is only raised, never lowered: with 7 needed, a saved count of 3 becomes 7, while a
  // count of 10 stays.
  if (completed.Value() < before) completed.SetValue(before);
  // The provider becomes the current one before the level is made, so that creation already works
  // with it.
  LevelsManager::Instance().SetupProvider(provider);
  co_await CreateDebugLevelImpl(std::move(createInfo), &provider);
}

Task<> MarketingBuilder::CreateDebugLevelImpl(std::shared_ptr<CommonCreateLevelInfo> createInfo,
                                              Ref<LevelProvider> provider) {
  // The default way: the provider creates the level directly, and the task lasts until that is
  // done.
  co_await provider->CreateLevel(std::move(createInfo));
}

void LocalMarketingBuilder::InitializeImpl() {
  MarketingBuilder::InitializeImpl();
  MarketingManager& manager = Manager();
  manager.Add<CurrencyElement>(CoinsCurrencyHandler::Instance());
  // Kills the characters whose id differs from the player's. Without a current LevelBase or
  // without a player nothing happens.
  manager.Add<ButtonElement>("Complete level", Callback<>(this, [] {
                               const auto* level = LevelsManager::Instance().GetCurrentLevel<LevelBase>();
                               if (!level) return;
                               const Character* player = level->Player();
                               // A copy of the list, so characters that leave the level as they
                               // die can't disturb the loop.
                               const std::vector<Ref<Character>> characters = level->Characters();
                               // Counts down from the last index; the test comes before the
                               // decrement, so an empty list ends the unsigned counter at once.
                               for (size_t i = characters.size(); i-- > 0;)
                                 if (characters[i] && player && characters[i]->Id() != player->Id())
                                   characters[i]->HealthComponent()->ForceKill();
                             }));
  manager.Add<ButtonElement>("Unlock all Weapons",
                             Callback<>(this, [] { WeaponSkinHandler::Instance().Config().UnlockAll(); }));
  manager.Add<ButtonElement>("Unlock all Skins",
                             Callback<>(this, [] { CharacterSkinHandler::Instance().Config().UnlockAll(); }));
  // Comes last, so the services have their heading and rows below the game's own tools.
  AddServices();
}

void LocalMarketingBuilder::AddServices() {
  MarketingManager& manager = Manager();
  manager.Add<LabelElement>("OUTSIDE SERVICES");
  manager.Add<ToggleElement>("No network", ToggleElement::Apply(this, [](const bool& isOff) {
                               Device::SetReachability(isOff ? std::optional(Reachability::None) : std::nullopt);
                             }));
  // The order matters: the position in this list is cast to ApplovinSdk::Outcome, so "None there"
  // stands for value 1. A new text needs its place in both.
  const std::vector<std::string> outcomes{"Shown", "None there", "Failing"};
  // The list is captured by copy, because the callback runs long after this function has returned.
  manager.Add<EnumElement>("Next advert",
                           EnumElement::Apply(this,
                                              [outcomes](const std::string& outcome) {
                                                const auto found = std::find(outcomes.begin(), outcomes.end(), outcome);
                                                ApplovinSdk::Instance().NextOutcome =
                                                    ApplovinSdk::Outcome(found - outcomes.begin());
                                              }),
                           outcomes);
  manager.Add<StringFieldElement>("Open a link", StringFieldElement::Apply(this, [](const std::string& link) {
                                    AppsFlyerSdk::OnDeepLinkReceived()({0, link});
                                  }));
  // Goes through the whole product list and passes on each purchase id, without asking first which
  // of them are subscriptions.
  manager.Add<ButtonElement>("End the subscription", Callback<>(this, [] {
                               for (const auto& product : InAppManager::Instance().InApps())
                                 StoreSdk::Instance().CancelSubscription(product->Info().PurchaseId());
                             }));
  // The panel's window is switched off before the popup is shown, which also brings the menu
  // button back.
  manager.Add<ButtonElement>("Last events", Callback<>(this, [this] {
                               Manager().SwitchSettingsActivity(false);
                               ScreensManager::Instance().ShowPopup(_events);
                             }));
}

// Creates nothing itself. The chosen location and level have to be stored before the transition is
// asked for, since the state manager gets them only through these fields. The task then ends, so
// OnDebugLevelCreated follows the request rather than a finished level.
Task<> LocalMarketingBuilder::CreateDebugLevelImpl(std::shared_ptr<CommonCreateLevelInfo> createInfo,
                                                   Ref<LevelProvider>) {
  // A cast to a reference: with another kind of state manager it throws std::bad_cast instead of
  // giving null.
  auto& states = dynamic_cast<LocalGameStateManager&>(GameStateManager::Instance());
  states.CreateLocationInfo = createInfo->LocationInfo;
  states.CreateLevelInfo = createInfo->LevelInfo;
  states.ShowTransition(GameState::Menu, {});
  co_return;
}

}  // namespace game
