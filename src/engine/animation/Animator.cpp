/*
 * Plays a controller's states on the tree below the animator's object. What one controller needs
 * at run time sits in a Work, made on demand by GetWork. A move binds the clips if needed, starts
 * the first states, lets each layer's player advance and add to the mixer, and writes the blended
 * result to the objects. What happens on the way is only noted as news; TellNews passes it on
 * afterwards, when listeners can change the animator without disturbing a move.
 */
#include "engine/animation/Animator.h"

#include "engine/animation/Avatar.h"
#include "engine/animation/StatePlayer.h"
#include "engine/objects/Method.h"
#include "engine/platform/Log.h"

namespace engine {

REGISTER(Animator)

/// All that an animator needs while it plays one controller.
struct Animator::Work {
  struct Layer {
    StatePlayer player;
    float weight;
    // One entry for each field of the mixer, so it must be made anew whenever a clip may have
    // added fields.
    std::vector<uint8_t> mask;
  };

  AnimatorController& controller;
  ParameterValues parameters;
  ClipMixer mixer;
  // In the order of the controller's Clips(), so a clip's number in its state is also its index
  // here.
  std::vector<StatePlayer::BoundClip> clips;
  std::vector<Layer> layers;
  std::map<const AnimatorState*, std::vector<std::unique_ptr<StateBehaviour>>> behaviours;
  std::vector<AnimatorNews> news, telling;
  std::vector<NameId> reported;  // unknown parameters
  bool isBound = false;
  bool hasStarted = false;
  float left = 0, leftSeconds = 0;  // of the pose that `BlendFromHere` found

  explicit Work(AnimatorController& played) : controller(played) {
    ResetParameters();
    for (const Ref<AnimationClip>& clip : controller.Clips()) clips.push_back({clip.Get(), 0});
    for (const AnimatorLayer& layer : controller.Layers()) {
      layers.push_back({StatePlayer(layer, int(layers.size())), layer.weight, {}});
      for (const auto& [name, state] : layer.states)
        for (const auto& behaviour : state.behaviours)
          behaviours[&state].emplace_back(static_cast<StateBehaviour*>(CopyObject(*behaviour).release()));
    }
  }

  StatePlayer::Context Context() { return {controller, parameters, clips, news}; }

  void ResetParameters() {
    parameters.clear();
    for (const AnimatorParameter& parameter : controller.Parameters()) parameters.push_back(parameter.start);
  }

  /// A clip that does not fit the tree goes to `fail` and is left out.
  template <class F>
  void Bind(SceneObject& root, const Avatar* avatar, F&& fail) {
    // Set before the clips are tried, so one that fails is reported once and not with each move.
    if (std::exchange(isBound, true)) return;
    for (StatePlayer::BoundClip& one : clips) {
      try {
        if (one.clip) one.bound = mixer.Bind(root, *one.clip, avatar);
      } catch (const std::exception& error) {
        one.clip = nullptr;
        fail(error);
      }
    }
    // After the clips, because a mask is as long as the list of fields they joined.
    MakeMasks(root);
  }

  void MakeMasks(const SceneObject& root) {
    for (Layer& layer : layers) layer.mask = mixer.Mask(root, layer.player.Layer().mask);
  }

  // Begin sets every value to its rest and Write puts it on the objects. Only then may the mixer
  // go, since the rest values live in it.
  void Unbind() {
    mixer.Begin();
    mixer.Write();
    mixer = {};
    for (Layer& layer : layers) layer.player.EndBlend();
    isBound = false;
  }

  // Keeps the binding and with it the rest values; the first states play again at the next Start.
  void StartAnew() {
    ResetParameters();
    left = 0;
    hasStarted = false;
    news.clear();
  }

  void Start() {
    if (std::exchange(hasStarted, true)) return;
    StatePlayer::Context context = Context();
    for (Layer& layer : layers) layer.player.Play(*layer.player.Layer().first, 0, context);
  }
};

Animator::Animator() = default;
Animator::~Animator() = default;

// Null without a controller, so callers check. Const getters may come first, which is why they too
// can make the work.
Animator::Work* Animator::GetWork() const {
  if (!_controller) _work.reset();
  if (!_work && _controller) _work = std::make_shared<Work>(*_controller);
  return _work.get();
}

// ---- Parameters

const std::vector<AnimatorParameter>& Animator::Parameters() const {
  static const std::vector<AnimatorParameter> none;
  return _controller ? _controller->Parameters() : none;
}

bool Animator::HasParameter(NameId id) const {
  return std::any_of(Parameters().begin(), Parameters().end(),
                     [&](const AnimatorParameter& one) { return one.id == id; });
}

// Gives the index into both Parameters() and the work's values, or -1. Id and kind must both
// match: SetInt on a float parameter counts as unknown. Reports are remembered by id alone.
int Animator::FindParameter(NameId id, AnimatorParameter::Kind kind) const {
  const std::vector<AnimatorParameter>& all = Parameters();
  for (size_t i = 0; i < all.size(); ++i)
    if (all[i].id == id && all[i].kind == kind) return int(i);
  Work* work = GetWork();
  if (!work || std::find(work->reported.begin(), work->reported.end(), id) != work->reported.end()) return -1;
  work->reported.push_back(id);
  std::vector<std::string_view> names;
  for (const AnimatorParameter& one : all) names.push_back(one.name);
  log::Warning("Animator of \"{}\": no parameter of this kind has the id {}; there are: {}", Owner().PathName(),
               id.value, fmt::join(names, ", "));
  return -1;
}

void Animator::Set(NameId id, AnimatorParameter::Kind kind, double value) {
  if (const int index = FindParameter(id, kind); index >= 0) GetWork()->parameters[size_t(index)] = value;
}

double Animator::Get(NameId id, AnimatorParameter::Kind kind) const {
  const int index = FindParameter(id, kind);
  return index >= 0 ? GetWork()->parameters[size_t(index)] : 0;
}

// ---- Playing

void Animator::Play(std::string_view name, int layer, float progress) {
  Work* work = GetWork();
  if (!work) return;
  // Without this the first move would still call Start and replace the state asked for with the
  // layer's first one.
  work->Start();
  std::vector<std::string_view> names;
  for (size_t i = 0; i < work->layers.size(); ++i) {
    if (layer >= 0 && size_t(layer) != i) continue;
    StatePlayer& player = work->layers[i].player;
    if (const auto state = player.Layer().states.find(name); state != player.Layer().states.end()) {
      StatePlayer::Context context = work->Context();
      return player.Play(state->second, std::max(progress, 0.f), context);
    }
    for (const auto& [known, state] : player.Layer().states) names.push_back(known);
  }
  log::Error("Animator of \"{}\": no state \"{}\"{}", Owner().PathName(), name, DidYouMean(name, names));
}

// Binds nothing itself: the next move does, and then reads the rest values from objects that
// Unbind has just put back.
void Animator::Rebind() {
  Work* work = GetWork();
  if (!work) return;
  work->Unbind();
  work->StartAnew();
}

void Animator::StartAnew() {
  if (Work* work = _work ? GetWork() : nullptr) work->StartAnew();
}

void Animator::Evaluate(float seconds) {
  Move(seconds);
  TellNews();
}

void Animator::Move(float seconds) {
  // The late pass of AnimatorRun takes just those still marked, so one that has already moved is
  // not moved again there.
  _isNew = false;
  Work* work = GetWork();
  if (!work || work->layers.empty()) return;
  Bind();
  work->Start();
  StatePlayer::Context context = work->Context();
  work->mixer.Begin();
  for (Work::Layer& layer : work->layers) {
    layer.player.Advance(double(seconds), context);
    layer.player.Show(work->mixer, context);
    work->mixer.EndLayer(layer.weight, layer.mask);
  }
  // The share of the kept pose falls from 1 to 0 on an eased curve. With 0.1 of 0.4 seconds left,
  // before is 0.25 and the share 0.0625 * 2.5, about 0.16. The test for zero also avoids dividing
  // by a leftSeconds that was never set.
  work->left = std::max(work->left - seconds, 0.f);
  const float before = work->left > 0 ? work->left / work->leftSeconds : 0;
  work->mixer.Write(before * before * (3 - 2 * before));
}

void Animator::BlendFromHere(float seconds) {
  Work* work = GetWork();
  if (!work || seconds <= 0) return;
  // KeepPose reads only fields that the mixer knows, so the clips must be bound first.
  Bind();
  work->mixer.KeepPose();
  work->left = work->leftSeconds = seconds;
}

void Animator::Bind() {
  if (Work* work = GetWork())
    work->Bind(Owner(), _avatar, [&](const std::exception& error) {
      log::Error("Animator of \"{}\": {}", Owner().PathName(), error.what());
    });
}

void Animator::TellNews() {
  // Listeners may end this animator, start it anew or move it on.
  GetWork();
  // This copy keeps the work and its behaviours alive if a listener changes the controller.
  const std::shared_ptr<Work> work = _work;
  if (!work || work->news.empty()) return;
  // What listeners cause lands in the other list and waits for the next call. The two lists trade
  // places so that their memory is used again.
  std::vector<AnimatorNews> news = std::exchange(work->news, std::move(work->telling));
  for (const AnimatorNews& one : news) {
    if (IsRetired() || !_controller) return;
    if (one.kind == AnimatorNews::Kind::Event) {
      if (one.clip) CallMethod(Owner(), one.event->call, one.event->text);
      continue;
    }
    const auto found = work->behaviours.find(one.state);
    if (found == work->behaviours.end()) continue;
    for (const auto& behaviour : found->second)
      if (one.kind == AnimatorNews::Kind::Entered)
        behaviour->OnStateEntered(*this, one.info);
      else
        behaviour->OnStateLeft(*this, one.info);
  }
  news.clear();
  work->telling = std::move(news);
}

void Animator::ReplaceClip(std::string_view name, const AnimationClip* clip) {
  Work* work = GetWork();
  if (!work) return;
  bool found = false;
  std::vector<std::string_view> names;
  for (size_t i = 0; i < work->clips.size(); ++i) {
    // The name is compared with the controller's own clips, so a clip already replaced is still
    // found by its first name.
    const AnimationClip* own = work->controller.Clips()[i];
    if (!own) continue;
    names.push_back(own->Name());
    if (own->Name() != name) continue;
    found = true;
    work->clips[i].clip = clip ? clip : own;
    if (work->isBound) work->clips[i].bound = work->mixer.Bind(Owner(), *work->clips[i].clip, _avatar);
  }
  if (!found) log::Error("Animator of \"{}\": no clip \"{}\"{}", Owner().PathName(), name, DidYouMean(name, names));
  // The new clip may have joined fields that the old masks don't cover.
  if (work->isBound) work->MakeMasks(Owner());
}

void Animator::SetController(AnimatorController* controller) {
  if (_controller == controller) return;
  // Puts the fields back at rest, which the next controller's clips will then read as theirs.
  if (_work) _work->Unbind();
  _work.reset();
  _controller = controller;
}

void Animator::SetAvatar(Avatar* avatar) {
  if (_avatar == avatar) return;
  _avatar = avatar;
  // Parameters and states stay; the next move binds with the new avatar.
  if (_work) _work->Unbind();
}

void Animator::SetLayerWeight(int layer, float weight) {
  if (Work* work = GetWork(); work && layer >= 0 && size_t(layer) < work->layers.size())
    work->layers[size_t(layer)].weight = std::clamp(weight, 0.f, 1.f);
}

AnimatorStateInfo Animator::State(int layer) const {
  Work* work = GetWork();
  if (!work || layer < 0 || size_t(layer) >= work->layers.size()) return {};
  work->Start();
  return work->layers[size_t(layer)].player.Info(work->Context());
}

std::vector<StateBehaviour*> Animator::Behaviours() const {
  std::vector<StateBehaviour*> all;
  if (Work* work = GetWork())
    for (const auto& [state, list] : work->behaviours)
      for (const auto& behaviour : list) all.push_back(behaviour.get());
  return all;
}

// Binding reads fields but writes none, so the trial moves nothing. Its handler throws at the
// first clip that doesn't fit, where Bind only logs.
void Animator::OnFieldsSet() {
  if (!_controller) return;
  Work trial(*_controller);  // what the clips name must stand in this tree
  trial.Bind(Owner(), _avatar, [](const std::exception& error) { throw std::runtime_error(error.what()); });
}

}  // namespace engine
