#pragma once
#include "core/Engine.h"
#include "engine/assets/Asset.h"

namespace game {

struct QelmLocalization {
  VALUE(QelmLocalization, Code, LocalizedText)
  std::string Code, LocalizedText;
};

/// Texts of the consent flow by their codes, apart from the popup's own.
class QelmLocalizationSettings : public Asset {
  FIELDS(QelmLocalizationSettings, Asset, _localizations)
 public:
  const std::vector<QelmLocalization>& Localization() const { return _localizations; }

 private:
  std::vector<QelmLocalization> _localizations;
};

}  // namespace game
