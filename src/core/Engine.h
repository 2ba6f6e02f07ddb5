#pragma once
// What the game's code takes for granted of the engine.
#include "engine/loop/Task.h"
#include "engine/loop/Time.h"
#include "engine/objects/Event.h"
#include "engine/objects/Scene.h"
#include "engine/objects/Transform.h"
#include "engine/platform/Log.h"

namespace game {
using namespace engine;
}
