#include "audio/AudioSystemManager.h"
#include "audio/AudioSystemUnit.h"
#include "audio/sources/AudioSystemSource.h"
#include "core/save/CorvanelSave.h"
#include "engine/sound/AudioSource.h"
#include "engine/sound/Mixer.h"
#include "engine/sound/SoundClip.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/Slider.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"
#include "feedback/FeedbackSnapshotInfo.h"

namespace gallery {
namespace {

using namespace engine;
using namespace game;

/// Wakes the board once the saved volumes are there, as the game does.
class SoundBoard : public Component {
  FIELDS(SoundBoard, Component, _content)
 public:
  void OnFirstFrame() override { Start(); }

 private:
  Task<> Start() {
    co_await CorvanelSave::Instance().LoadingAwait();
    _content->SetActive(true);
  }
  Ref<SceneObject> _content;
};
REGISTER(SoundBoard)

/// The slider and the switch of one channel.
class ChannelStrip : public Component {
  FIELDS(ChannelStrip, Component, _group, _slider, _toggle)
 public:
  void OnFirstFrame() override {
    _channel = AudioSystemManager::Instance().GetEntity(_group);
    ShowVolume(_channel->Volume().Value());
    ShowState(_channel->StateValue());
    _slider->onValueChanged.Add(this, [this](float volume) { _channel->Volume().SetValue(volume); });
    _toggle->onValueChanged.Add(this, [this](bool isOn) {
      if (isOn != _channel->StateValue()) _channel->SetIsAudioEnabled(isOn);
    });
    _channel->Volume().OnValueChangedEvent += Callback<float>(this, &ChannelStrip::ShowVolume);
    _channel->OnStateChangedEvent().Add(this, &ChannelStrip::ShowState);
  }

 private:
  void ShowVolume(float volume) { _slider->SetValue(volume); }
  void ShowState(bool isOn) { _toggle->SetOn(isOn); }

  Ref<MixerGroup> _group;
  Ref<Slider> _slider;
  Ref<Toggle> _toggle;
  Ref<AudioEntity> _channel;
};
REGISTER(ChannelStrip)

/// Plays a sound at a touch and shows how far it is.
class SoundPad : public Component, public IPointerDownHandler {
  FIELDS(SoundPad, Component, _unit, _label, _progress)
 public:
  void SetUnit(AudioSystemUnit& unit) {
    _unit = &unit;
    Owner().SetName(unit.Name());
    std::string words;
    for (const char letter : unit.Name()) {
      if (std::isupper(letter) && !words.empty()) words += ' ';
      words += letter;
    }
    _label->SetText(words);
  }
  void OnPointerDown(PointerEvent&) override { _source = AudioUtils::Play(_unit); }
  void OnFrame() override {
    const bool isPlaying = _source && !_source->IsFree() && _source->Unit() == _unit;
    const AudioSource* sound = isPlaying ? &_source->Sound() : nullptr;
    _progress->SetFillAmount(sound && sound->Clip() ? float(sound->Position() / sound->Clip()->Length()) : 0);
  }

 protected:
  Ref<AudioSystemUnit> _unit;
  Ref<Text> _label;
  Ref<Image> _progress;
  Ref<AudioSystemSource> _source;
};
REGISTER(SoundPad)

/// A tune that one can start, stop and hold.
class TuneCard : public SoundPad {
  FIELDS(TuneCard, SoundPad, _play, _pause)
 public:
  void OnPointerDown(PointerEvent&) override {}
  void OnFirstFrame() override {
    _play->onValueChanged.Add(this, [this](bool isOn) {
      if (!isOn) return AudioUtils::Stop(_unit);
      _source = AudioUtils::Play(_unit);
      _pause->SetOn(false);
    });
    _pause->onValueChanged.Add(this, [this](bool isOn) {
      if (_source && _source->Unit() == _unit) _source->SwitchActivity({_key, !isOn, GroupSwitchType::Temporary});
    });
  }

 private:
  Ref<Toggle> _play;
  Ref<Toggle> _pause;
  AudioKey _key;
};
REGISTER(TuneCard)

/// Makes a pad for every sound of some mixer groups, each group with its own look.
class SoundPads : public Component {
  FIELDS(SoundPads, Component, _kinds)
 public:
  void OnFirstFrame() override {
    for (const Kind& kind : _kinds)
      for (const std::string& path : Assets::List("audio"))
        if (auto* unit = dynamic_cast<AudioSystemUnit*>(Assets::LoadAny(path)); unit && unit->MixerGroup == kind.group)
          Instantiate(*kind.pad, &Owner()).SetUnit(*unit);
  }

 private:
  struct Kind {
    VALUE(Kind, group, pad)
    Ref<MixerGroup> group;
    Ref<SoundPad> pad;
  };
  std::vector<Kind> _kinds;
};
REGISTER(SoundPads)

/// A switch for a change of the whole sound.
class EffectSwitch : public Component {
  FIELDS(EffectSwitch, Component, _toggle, _feedback)
 public:
  void OnFirstFrame() override {
    _toggle->onValueChanged.Add(this, [this](bool isOn) {
      if (!_feedback.AudioEffect) AudioSystemManager::Instance().SwitchSessionActivity(!isOn);
      isOn ? _feedback.Apply() : _feedback.Reset();
    });
  }

 private:
  Ref<Toggle> _toggle;
  FeedbackSnapshotInfo _feedback;  // without an effect: silence, as during an advert
};
REGISTER(EffectSwitch)

}  // namespace
}  // namespace gallery
