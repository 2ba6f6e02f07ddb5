/*
 * Writes the application's version into a text once, at creation, through a configurable format.
 */
#include "settings/panel/AppVersionUiComponent.h"

#include "engine/platform/App.h"
#include "ui/texts/TextUniversal.h"

namespace game {

REGISTER(AppVersionUiComponent)

void AppVersionUiComponent::Create() { _text->SetText(_textFormat, App::Version()); }

}  // namespace game
