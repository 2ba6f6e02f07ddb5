/*
 * Gives senders one spelling for the texts that reach the analytics services. The groups are
 * structs of static constexpr members, so nobody creates them and no source file has to define
 * them. A sender joins an event name with keys from its group and, where there is a fixed set, a
 * value from it; AnalyticsManager::SendPurchase does so with Inapps and the key from Placements. A
 * changed text is a new name to a service, apart from what it gathered under the former one.
 */
#pragma once

namespace game {

/// The names that analytics know: of events, of their parameters and of fixed values.
struct AnalyticsKeys {
  static constexpr const char* Default = "default";
  static constexpr const char* IndexFormat = "00";
  // The same text as PurchaseType::Reset, yet a constant of its own: changing one leaves the other
  // as it was.
  static constexpr const char* ResetCurrencyPurpose = "reset";

  struct Ads {
    static constexpr const char* VideoAdsAvailable = "video_ads_available";
    static constexpr const char* VideoAdsStarted = "video_ads_started";
    static constexpr const char* VideoAdsWatch = "video_ads_watch";
    static constexpr const char* AdLoadFailedEvent = "ad_load_failed";
    // Result has the same text as Levels::Parameters::Result. Set both in one AnalyticsParameters
    // and a single "result" entry remains, with the later value.
    struct Parameters {
      static constexpr const char* AdType = "ad_type";
      static constexpr const char* Result = "result";
      static constexpr const char* Connection = "connection";
      static constexpr const char* ErrorCode = "ad_error_code";
      static constexpr const char* ErrorInfo = "ad_error_info";
      static constexpr const char* ErrorMessage = "ad_error_message";
      static constexpr const char* NoErrorParam = "none";
    };
    struct AdTryShowResult {
      static constexpr const char* Success = "success";
      static constexpr const char* NotAvailable = "not_available";
    };
    struct AdShowedResult {
      static constexpr const char* Watched = "watched";
      static constexpr const char* Canceled = "canceled";
      static constexpr const char* Clicked = "clicked";
      static constexpr const char* Start = "start";
    };
  };
  // Keys lie in two places here: those ending in Param stand beside the event names, the rest in
  // Parameters. Both serve as the left half of an entry.
  struct Levels {
    static constexpr const char* StartEventName = "level_start";
    static constexpr const char* FinishEventName = "level_finish";
    static constexpr const char* NameParam = "level_name";
    static constexpr const char* NumberParam = "level_number";
    static constexpr const char* StartNumParam = "level_start_num";
    static constexpr const char* CountParam = "level_count";
    static constexpr const char* ProgressParam = "progress";
    struct Parameters {
      static constexpr const char* LocationId = "location_id";
      static constexpr const char* Loop = "level_loop";
      static constexpr const char* Type = "level_type";
      static constexpr const char* Diff = "level_diff";
      static constexpr const char* Random = "level_random";
      static constexpr const char* GameMode = "game_mode";
      static constexpr const char* Result = "result";
      static constexpr const char* Time = "time";
      static constexpr const char* Score = "score";
    };
    struct Values {
      static constexpr const char* Win = "win";
      static constexpr const char* Lose = "lose";
      static constexpr const char* Leave = "leave";
      // Name and text differ: in the reports this is "restart", not "reload".
      static constexpr const char* Reload = "restart";
    };
    // A value for the key Parameters::GameMode. Levels::GameMode itself is a type, so passing it
    // in place of the key does not compile.
    struct GameMode {
      static constexpr const char* Classic = "classic";
    };
    struct LevelDifficulties {
      static constexpr const char* Easy = "easy";
      static constexpr const char* Normal = "normal";
      static constexpr const char* Hard = "hard";
    };
  };
  // Opening and closing share the event "open_window"; ActionParam tells them apart by OpenAction
  // or CloseAction.
  struct Ui {
    static constexpr const char* EventName = "open_window";
    static constexpr const char* IdParam = "window_id";
    static constexpr const char* ActionParam = "action";
    static constexpr const char* OpenReasonParam = "reason";
    static constexpr const char* OpenAction = "open";
    static constexpr const char* CloseAction = "close";
    static constexpr const char* ClickOpenReason = "click";
    static constexpr const char* TutorialOpenReason = "tutorial";
  };
  // AnalyticsManager::SendPurchase fills these from AnalyticsPurchaseInfo; PayerParam is not among
  // what it sets.
  struct Inapps {
    static constexpr const char* EventName = "payment_succeed";
    static constexpr const char* PayerParam = "payer";
    static constexpr const char* InappIdParam = "inapp_id";
    static constexpr const char* CurrencyParam = "currency";
    static constexpr const char* PriceParam = "price";
    static constexpr const char* InappTypeParam = "inapp_type";
  };
  struct RateUs {
    static constexpr const char* EventName = "rate_us";
    static constexpr const char* ReasonParam = "show_reason";
    static constexpr const char* ResultParam = "rate_result";
    // The one number among the texts. In AnalyticsParameters it is held as an int32_t 0, not as
    // the string "0".
    static constexpr int CloseMark = 0;
    static constexpr const char* IdleShowReason = "first_show";
    static constexpr const char* IdleShowRepeatReason = "repeat_show";
  };
  struct Currency {
    static constexpr const char* CategoryParameter = "category";
    static constexpr const char* SpendIdParameter = "item_id";
    static constexpr const char* ValueParameter = "value";
  };
  struct Skins {
    static constexpr const char* UnlockEventName = "skin_unlock";
    static constexpr const char* UseEventName = "skin_change";
    static constexpr const char* SkinTypeParam = "skin_type";
    static constexpr const char* SkinNameParam = "skin_name";
    static constexpr const char* SkinRarityParam = "skin_rarity";
    static constexpr const char* UnlockTypeParam = "unlock_type";
    static constexpr const char* OpenedSkinsParam = "opened_skins";
    // Passed as a value, such a pointer becomes the std::string alternative of
    // AnalyticsParameters::Value: under C++20 rules std::variant does not turn it into a bool.
    struct UnlockSkinTypes {
      static constexpr const char* Default = "default";
      static constexpr const char* RandomAds = "random_ads";
      static constexpr const char* SpecificAds = "specific_ads";
      static constexpr const char* RandomCurrency = "random_currency";
      static constexpr const char* SpecificCurrency = "specific_currency";
      static constexpr const char* PercentProgress = "percent_progress";
      static constexpr const char* Chest = "chest";
      static constexpr const char* FacebookFollow = "facebook_follow";
      static constexpr const char* InstagramFollow = "instagram_follow";
      static constexpr const char* TwitterFollow = "twitter_follow";
      static constexpr const char* Inapp = "inapp";
    };
  };
  // Parameter is the key, the other two are values for it. SendPurchase uses the key with whatever
  // placement its info names.
  struct Placements {
    static constexpr const char* Parameter = "placement";
    static constexpr const char* StealthEntityReward = "stealth_entity_reward";
    static constexpr const char* StealthRewardsBar = "stealth_rewards_bar";
  };
  struct Loading {
    static constexpr const char* EventName = "technical";
    static constexpr const char* StepNameParam = "step_name";
    static constexpr const char* FirstStartParam = "first_start";
  };
  // Here "purchase" means income from adverts; a bought product is reported as "payment_succeed".
  // Two of the keys are in camel case, unlike the snake case of the other groups.
  struct AdRevenue {
    static constexpr const char* EventName = "purchase";
    struct Parameters {
      static constexpr const char* AdUnitIdentifier = "adUnitIdentifier";
      static constexpr const char* Currency = "currency";
      static constexpr const char* NetworkName = "networkName";
      static constexpr const char* Value = "value";
      static constexpr const char* Location = "location";
    };
  };
  struct PurchaseType {
    static constexpr const char* Reset = "reset";
    static constexpr const char* Free = "free";
    static constexpr const char* Ad = "ad";
    // ResourceChangeInfo::PurchaseType has this text written out as its default. Change both
    // together, or records that leave the default carry a text that is not in this set.
    static constexpr const char* Untracked = "untracked";
  };
  struct BrokenSaveData {
    static constexpr const char* EventName = "broken_save_data";
    static constexpr const char* FileName = "file_name";
    static constexpr const char* Message = "message";
    static constexpr const char* Proxy = "proxy";
  };
};

}  // namespace game
