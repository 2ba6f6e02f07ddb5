#include "engine/render/draw/CameraView.h"

#include <glm/gtc/matrix_transform.hpp>

#include "engine/loop/LongFrames.h"
#include "engine/objects/Transform.h"
#include "engine/render/Light.h"
#include "engine/render/Renderer.h"
#include "engine/render/Surroundings.h"
#include "engine/render/draw/ContactSpots.h"
#include "engine/render/gpu/VertexBuffer.h"

namespace engine {
namespace {

/// Where morning light comes from when a scene has no sun of its own.
const glm::vec3 kToSun = glm::normalize(glm::vec3(0.42f, 0.74f, 0.53f));

/// The least width of an outline, in pixels. Without samples, a thinner one would miss pixels and look dashed.
constexpr float kThinnest = 1, kThinnestWithoutSamples = 2.1f;

glm::vec4 Squared(const Color& color, float strength = 1) {
  return {color.r * color.r * strength, color.g * color.g * strength, color.b * color.b * strength, 1};
}

bool IsInside(const Bounds& box, const glm::mat4& viewProjection) {
  // Outside when all corners lie beyond one side of the clip space: w + x < 0 and so on.
  const glm::mat4 rows = glm::transpose(viewProjection);
  for (int axis = 0; axis < 3; ++axis)
    for (const float sign : {-1.f, 1.f}) {
      const glm::vec4 side = rows[3] + rows[axis] * sign;
      const glm::vec3 farthest(side.x > 0 ? box.max.x : box.min.x, side.y > 0 ? box.max.y : box.min.y,
                               side.z > 0 ? box.max.z : box.min.z);
      if (glm::dot(glm::vec3(side), farthest) + side.w < 0) return false;
    }
  return true;
}

/// A negative scale turns the triangles over.
gpu::Faces FacesOf(const DrawItem& item, bool front) {
  if (front && (item.form == DrawItem::Form::Strips || item.material->IsTwoSided())) return gpu::Faces::Both;
  const bool isMirrored = glm::determinant(glm::mat3(item.world)) < 0;
  return front != isMirrored ? gpu::Faces::Front : gpu::Faces::Back;
}

void DrawTriangles(const DrawItem& item, DrawCosts::Cost& cost) {
  const LongFrames::Watch watch(LongFrames::kDrawing, item.material->Path());
  const bool isMesh = item.form != DrawItem::Form::Strips;
  if (isMesh)
    item.buffer->Draw(item.first, item.count);
  else
    item.buffer->DrawQuads(item.first, item.count);
  ++cost.calls;
  cost.triangles += int(isMesh ? item.count / 3 : item.count * 2);
}

void SetSurroundings(SharedView& shared) {
  const Surroundings& around = Surroundings::Current();
  const Light* sun = Light::Main();
  shared.toSun = sun ? glm::vec4(-sun->GetTransform().Forward(), sun->Shadow()) : glm::vec4(kToSun, 1);
  shared.sunColor = sun ? Squared(sun->GetColor(), sun->Strength() * 1.18f) : glm::vec4(1.18f, 1.062f, 0.873f, 1);
  shared.sunColor.w = sun && sun->IsFullyBaked() ? 0 : 1;

  const Ambient& ambient = around.ambient;
  if (ambient.mode == AmbientMode::Flat) {
    shared.ambientUp = shared.ambientSide = shared.ambientDown = Squared(ambient.sky);
  } else if (ambient.mode == AmbientMode::Trilight) {
    shared.ambientUp = Squared(ambient.sky);
    shared.ambientSide = Squared(ambient.equator);
    shared.ambientDown = Squared(ambient.ground);
  } else if (ambient.mode == AmbientMode::Sky && around.sky) {
    static const std::array properties{PropertyId("_Top"), PropertyId("_Middle"), PropertyId("_Bottom")};
    const std::array targets{&shared.ambientUp, &shared.ambientSide, &shared.ambientDown};
    for (size_t i = 0; i < targets.size(); ++i)
      if (const glm::vec4* color = around.sky->Properties().Find<glm::vec4>(properties[i]))
        *targets[i] = Squared(Color(*color), ambient.intensity);
  }

  const Fog& fog = around.fog;
  shared.fogColor = Squared(fog.color);
  shared.fogColor.w = fog.isOn ? float(fog.mode) : 0;
  shared.fogRange = {fog.density, fog.start, fog.end, 0};
}

}  // namespace

CameraView::CameraView(DrawTools& tools) : _tools(tools) {}
CameraView::~CameraView() = default;

void CameraView::Collect(const Camera& camera) {
  _list.items.clear();
  _list.strips.clear();
  _list.eye = _shared.eye;
  _list.right = _shared.eyeRight;
  _list.up = _shared.eyeUp;
  _list.forward = _shared.eyeForward;
  _list.isOrthographic = camera.IsOrthographic();
  _list.pixels = camera.PixelSize().y / 2 /
                 (camera.IsOrthographic() ? camera.Size() : std::tan(glm::radians(camera.FieldOfView()) / 2));
  for (Renderer* renderer : Renderer::All())
    if (camera.Layers().Has(renderer->Owner().Layer())) renderer->Collect(_list);
  if (camera.HasShadows()) AddContactSpots(_list, CurrentQuality() == Quality::Cheap ? 0.28f : 0.18f);
  _tools.looks.AddNext(_list);
  if (_list.strips.empty()) return;

  using gpu::Attribute;
  if (!_strips)
    _strips = std::make_unique<gpu::VertexBuffer>(
        std::initializer_list<Attribute>{},
        std::initializer_list{Attribute::Float3, Attribute::Float3, Attribute::Float3, Attribute::Float3,
                              Attribute::Bytes, Attribute::Bytes, Attribute::Float4});
  _strips->SetInstances(std::as_bytes(std::span(_list.strips)));
  for (DrawItem& item : _list.items)
    if (item.form == DrawItem::Form::Strips) item.buffer = _strips.get();
}

void CameraView::Choose(const Camera& camera, std::span<SortedLayer* const> layers) {
  _entries.clear();
  const glm::vec3 eye(_shared.eye), forward(_shared.eyeForward);
  for (const DrawItem& item : _list.items) {
    if (!IsInside(item.bounds, _viewProjection)) continue;
    Entry& entry = _entries.emplace_back();
    entry.item = &item;
    entry.isMixed = item.material->GetBlend() != Blend::Opaque;
    entry.distance = glm::dot(item.bounds.Center() - eye, forward);
  }
  for (SortedLayer* layer : layers)
    if (layer->IsSeenBy(camera)) _entries.emplace_back().layer = layer;
  for (size_t i = 0; i < _entries.size(); ++i) _entries[i].index = uint32_t(i);

  const auto pathOf = [](const Entry& entry) {
    if (entry.item) return entry.item->sorting;
    SortingPath path;
    path.steps[0].sorting = entry.layer->GetSorting();
    return path;
  };
  const auto isFirst = [&](const Entry& a, const Entry& b) {
    if (const auto order = pathOf(a) <=> pathOf(b); order != 0) return order < 0;
    return std::tuple(!a.item, a.index) < std::tuple(!b.item, b.index);
  };
  if (!layers.empty()) std::sort(_entries.begin(), _entries.end(), isFirst);

  // Between two canvases, solid things come first, near ones at the front; the others from far to near on top.
  for (auto from = _entries.begin(); from != _entries.end();) {
    const auto to = std::find_if(from, _entries.end(), [](const Entry& entry) { return !entry.item; });
    std::sort(from, to, [&](const Entry& a, const Entry& b) {
      if (a.isMixed != b.isMixed) return b.isMixed;
      if (!a.isMixed) return std::tie(a.distance, a.index) < std::tie(b.distance, b.index);
      if (const auto order = a.item->sorting <=> b.item->sorting; order != 0) return order < 0;
      return std::tie(b.distance, a.index) < std::tie(a.distance, b.index);
    });
    from = to == _entries.end() ? to : to + 1;
  }
}

void CameraView::FitShadow(const Camera& camera) {
  Bounds casters = Bounds::Nothing();
  for (const Entry& entry : _entries)
    if (entry.item && entry.item->castsShadow && !entry.isMixed) casters.Add(entry.item->bounds);
  _hasShadows =
      !casters.HoldsNothing() && CurrentQuality() != Quality::Cheap && camera.HasShadows() && _shared.toSun.w > 0;
  if (!_hasShadows) return;

  // No more than the camera sees there, in a few fixed sizes: a shadow's edge must not swim when something moves.
  const glm::vec3 center = casters.Center();
  const float distance = std::max(glm::dot(center - glm::vec3(_shared.eye), glm::vec3(_shared.eyeForward)), 1.f);
  const float height =
      camera.IsOrthographic() ? camera.Size() : distance * std::tan(glm::radians(camera.FieldOfView()) / 2);
  const float seen = height * std::max(1.f, camera.Aspect()) * 1.15f;
  const float wanted = std::max(std::min(seen, glm::length(casters.Size()) / 2), 0.5f);
  const float radius = std::pow(1.25f, std::ceil(std::log(wanted) / std::log(1.25f)));

  const int size = Picture::Size().x > 800 ? 2048 : 1024;  // one map serves all cameras
  if (!_tools.shadow || _tools.shadow->Size().x != size)
    _tools.shadow = std::make_unique<gpu::Target>(glm::ivec2(size), gpu::Target::Kind::Shadow);
  const glm::vec3 toSun(_shared.toSun);
  const glm::vec3 up = std::abs(toSun.y) < 0.99f ? glm::vec3(0, 1, 0) : glm::vec3(0, 0, 1);
  const glm::mat4 turn = glm::lookAtLH(glm::vec3(0), -toSun, up);
  glm::vec3 middle = turn * glm::vec4(center, 1);
  const float texel = 2 * radius / float(size);
  middle = glm::floor(middle / texel) * texel;
  const float depth = radius * 2 + 10;
  _shared.toShadow = glm::orthoLH_NO(middle.x - radius, middle.x + radius, middle.y - radius, middle.y + radius,
                                     middle.z - depth, middle.z + depth) *
                     turn;
  _shared.pixels.w = 1 / float(size);
}

void CameraView::DrawShadows(DrawCosts& costs) {
  const DrawCosts::Watch watch(costs, DrawCosts::Shadows);
  SharedView light = _shared;
  light.viewProjection = _shared.toShadow;
  _tools.values.Set(std::as_bytes(std::span(&light, 1)));
  _tools.shadow->Use();
  gpu::State state{.writesColor = false};
  state.Use();
  gpu::ClearDepth();
  const ShaderProgram* last = nullptr;
  for (const DrawItem& item : _list.items) {
    if (!item.castsShadow || item.material->GetBlend() != Blend::Opaque) continue;
    if (!IsInside(item.bounds, _shared.toShadow)) continue;
    const ShaderProgram& program = _tools.shaders.Find(item, Pass::Depth, false);
    if (&program != std::exchange(last, &program)) program.Use();
    if (const gpu::Faces faces = FacesOf(item, true); faces != std::exchange(state.faces, faces)) state.Use();
    program.Place(item);
    DrawTriangles(item, costs.stages[DrawCosts::Shadows]);
  }
}

void CameraView::DrawSky(DrawCosts& costs) {
  const Material* sky = Surroundings::Current().sky;
  if (!sky) return;
  const DrawCosts::Watch watch(costs, DrawCosts::Sky);
  gpu::State{.faces = gpu::Faces::Both, .testsDepth = false, .writesDepth = false}.Use();
  const ShaderProgram& program = _tools.shaders.Sky();
  program.Use();
  program.SetProperties(*sky);
  gpu::FillViewport();
}

void CameraView::DrawItems(Pass pass, std::span<const Entry> entries, bool mixed, DrawCosts& costs) {
  const DrawCosts::Stage stage = mixed                   ? DrawCosts::Mixed
                                 : pass == Pass::Outline ? DrawCosts::Outlines
                                                         : DrawCosts::Solid;
  const DrawCosts::Watch watch(costs, stage);
  gpu::State state;
  const ShaderProgram* lastProgram = nullptr;
  const Material* lastMaterial = nullptr;
  for (const Entry& entry : entries) {
    const DrawItem& item = *entry.item;
    const Material& material = *item.material;
    if (entry.isMixed != mixed) continue;
    if (pass == Pass::Outline && (!material.IsOutlined() || item.form == DrawItem::Form::Strips)) continue;
    const bool isShaded = _hasShadows && IsInside(item.bounds, _shared.toShadow);  // beyond the map nothing is
    const ShaderProgram& program = _tools.shaders.Find(item, pass, isShaded);
    const bool isOther = &program != std::exchange(lastProgram, &program);
    if (isOther) program.Use();
    gpu::State wanted;
    if (mixed) wanted.mixing = material.GetBlend() == Blend::Add ? gpu::Mixing::Add : gpu::Mixing::Over;
    wanted.testsDepth = !mixed || !material.IsInFront();
    wanted.writesDepth = !mixed;
    wanted.faces = FacesOf(item, pass != Pass::Outline);
    if (!lastMaterial || wanted != state) wanted.Use();
    state = wanted;
    const bool hasOwnValues = item.overrides || item.texture;
    if (isOther || &material != lastMaterial || hasOwnValues) program.SetProperties(item);
    lastMaterial = hasOwnValues ? nullptr : &material;
    program.Place(item);
    DrawTriangles(item, costs.stages[stage]);
  }
}

void CameraView::Draw(const Camera& camera, std::span<SortedLayer* const> layers, const gpu::Target& target,
                      DrawCosts& costs) {
  const Transform& transform = camera.GetTransform();
  _shared.eye = glm::vec4(transform.Position(), camera.IsOrthographic() ? 0 : 1);
  _shared.eyeForward = glm::vec4(transform.Forward(), 0);
  _shared.eyeRight = glm::vec4(transform.Right(), 0);
  _shared.eyeUp = glm::vec4(transform.Up(), 0);
  _viewProjection = _shared.viewProjection = camera.Projection() * camera.View();
  const glm::vec2 size = camera.PixelSize();
  const float thinnest = target.Samples() > 0 ? kThinnest : kThinnestWithoutSamples;
  _shared.pixels = {size, std::max(thinnest, size.x / 450), 0};
  SetSurroundings(_shared);

  Collect(camera);
  Choose(camera, layers);
  FitShadow(camera);
  if (_hasShadows) DrawShadows(costs);

  target.Use();
  const glm::ivec2 corner(glm::round(camera.Viewport().Min() * glm::vec2(target.Size())));
  const auto prepare = [&] {
    gpu::SetViewport(corner, glm::ivec2(glm::round(size)));
    gpu::State().Use();
    _tools.values.Set(std::as_bytes(std::span(&_shared, 1)));
    if (_hasShadows) _tools.shadow->BindTexture(ShaderProgram::kShadowUnit);
  };
  prepare();
  if (camera.GetClear() != Clear::Nothing) gpu::ClearDepth();
  if (camera.GetClear() == Clear::Color || camera.GetClear() == Clear::Sky) gpu::ClearColor(camera.Background());
  if (camera.GetClear() == Clear::Sky) DrawSky(costs);

  for (size_t from = 0; from < _entries.size();) {
    if (SortedLayer* layer = _entries[from].layer) {
      gpu::State{.mixing = gpu::Mixing::Over, .faces = gpu::Faces::Both, .testsDepth = false, .writesDepth = false}
          .Use();
      {
        const DrawCosts::Watch watch(costs, DrawCosts::Canvases);
        layer->Draw(camera);
      }
      if (++from < _entries.size() && _entries[from].item) {
        prepare();
        gpu::ClearDepth();  // what follows stands in front of the canvas
      }
      continue;
    }
    size_t to = from;
    while (to < _entries.size() && _entries[to].item) ++to;
    const std::span run(_entries.data() + from, to - from);
    DrawItems(Pass::Surface, run, false, costs);
    if (CurrentQuality() != Quality::Cheap) DrawItems(Pass::Outline, run, false, costs);
    DrawItems(Pass::Surface, run, true, costs);
    from = to;
  }
}

}  // namespace engine
