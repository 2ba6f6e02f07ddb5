#pragma once
#include "core/config/ResourceAssetLink.h"
#include "engine/loop/Task.h"
#include "levels/model/CommonLevelInfoImpl.h"

namespace game {

class CommonLevel;

/// A level as it stands in its location: a link to its template, and what must be known before that is loaded.
class CommonLevelInfo : public Object {
  FIELDS(CommonLevelInfo, Object, LevelTemplateAsset, Type, _levelInfoImpl)
 public:
  std::string Type = "Normal";  // as the template says, too
  ResourceAssetLink LevelTemplateAsset;

  // Given by the settings when they are loaded.
  int Index = 0;     // in its location
  int Number = 0;    // over all locations, from 1
  std::string Name;  // of the template's file, in small letters; saves know the level by it

  /// The template. None, after a message, when it holds no level.
  CommonLevel* Load();
  Task<CommonLevel*> LoadAsync();
  void Dispose() { LevelTemplateAsset.Unload(); }

  template <class T>
  T* GetInfoImpl() const {
    return dynamic_cast<T*>(_levelInfoImpl.get());
  }

  void Refresh(int number, int index);

 private:
  std::unique_ptr<CommonLevelInfoImpl> _levelInfoImpl;
};

}  // namespace game
