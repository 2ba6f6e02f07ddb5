/*
 * Writes reports to the log as they come, with color tags around names and parameters. Nothing is
 * held back, so ForceSendAll keeps its empty default.
 */
#pragma once
#include "analytics/IAnalyticsImplementation.h"

namespace game {

/// Sends nothing and writes everything to the log: for those who work on the game.
class EditorAnalyticsImplementation : public IAnalyticsImplementation {
 public:
  AnalyticsType Type() const override { return AnalyticsType::Editor; }
  void SendEvent(const std::string& eventName) override { log::Info("Send event <color=red>{}</color>", eventName); }
  void SendEvent(const std::string& eventName, const AnalyticsParameters& parameters) override {
    // One line for each parameter, in stored order. ValueText makes text of whichever type is
    // held, so the number 5 and the string "5" look alike.
    std::string lines;
    for (const auto& [key, value] : parameters)
      lines += fmt::format("<color=cyan>{} : {}</color>\n", key, ValueText(value));
    log::Info("Send event <color=red>{}</color>\n{}", eventName, lines);
  }
  void SendPurchase(const AnalyticsPurchaseInfo& info) override {
    log::Info("Send <color=red>purchase</color>\n{}", info.ToString());
  }
  void SendAdRevenue(const AnalyticsAdRevenueInfo& info) override {
    log::Info("Send <color=red>AdRevenue</color>\n{}", info.ToString());
  }
};

}  // namespace game
