#pragma once
#include "core/loading/SequentialExecutor.h"
#include "screens/CanvasVisualBase.h"

namespace game {

/// Goes through a sequence each time that its screen is shown: what the game has to say to a player who comes by.
class SequenceCanvasVisualExt : public CanvasVisualExt {
  FIELDS(SequenceCanvasVisualExt, CanvasVisualExt, _sequence)
 protected:
  void InitializeImpl() override;

 private:
  Task<> Run();

  Ref<SequentialExecutorContainer> _sequence;
  Task<> _running;
};

}  // namespace game
