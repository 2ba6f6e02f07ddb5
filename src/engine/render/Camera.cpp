#include "engine/render/Camera.h"

#include <glm/gtc/matrix_transform.hpp>

#include "engine/objects/Transform.h"
#include "engine/render/Picture.h"

namespace engine {

REGISTER(Camera)

namespace {

std::vector<Camera*>& Running() {
  static auto& list = *new std::vector<Camera*>;
  return list;
}

}  // namespace

const std::vector<Camera*>& Camera::All() {
  // Few, and their depths change without a word.
  std::vector<Camera*>& list = Running();
  for (size_t i = 1; i < list.size(); ++i)
    for (size_t k = i; k > 0 && list[k]->_depth < list[k - 1]->_depth; --k) std::swap(list[k], list[k - 1]);
  return list;
}

void Camera::OnEnabled() { Running().push_back(this); }
void Camera::OnDisabled() { std::erase(Running(), this); }

glm::vec2 Camera::PixelSize() const { return glm::vec2(Picture::Size()) * _viewport.Size(); }

float Camera::Aspect() const {
  const glm::vec2 size = PixelSize();
  return size.y > 0 ? size.x / size.y : 1;
}

glm::mat4 Camera::View() const {
  const Transform& transform = GetTransform();
  const glm::vec3 eye = transform.Position();
  return glm::lookAtLH(eye, eye + transform.Forward(), transform.Up());
}

glm::mat4 Camera::Projection() const {
  const float aspect = Aspect();
  if (!_isOrthographic) return glm::perspectiveLH_NO(glm::radians(_fieldOfView), aspect, _near, _far);
  return glm::orthoLH_NO(-_size * aspect, _size * aspect, -_size, _size, _near, _far);
}

glm::vec3 Camera::WorldToViewport(const glm::vec3& point) const {
  const glm::vec4 seen = View() * glm::vec4(point, 1);
  const glm::vec4 clip = Projection() * seen;
  const float w = std::abs(clip.w) > 1e-6f ? clip.w : 1e-6f;
  return {clip.x / w * 0.5f + 0.5f, clip.y / w * 0.5f + 0.5f, seen.z};
}

glm::vec3 Camera::ViewportToWorld(const glm::vec3& point) const {
  // Half the extent that is seen at this distance.
  const float height = _isOrthographic ? _size : point.z * std::tan(glm::radians(_fieldOfView) / 2);
  const glm::vec3 seen((point.x * 2 - 1) * height * Aspect(), (point.y * 2 - 1) * height, point.z);
  return glm::inverse(View()) * glm::vec4(seen, 1);
}

glm::vec3 Camera::ViewportToScreen(const glm::vec3& point) const {
  const glm::vec2 place = (_viewport.Min() + glm::vec2(point) * _viewport.Size()) * glm::vec2(Picture::Size());
  return {place, point.z};
}

glm::vec3 Camera::ScreenToViewport(const glm::vec3& point) const {
  const glm::vec2 place = (glm::vec2(point) / glm::vec2(Picture::Size()) - _viewport.Min()) / _viewport.Size();
  return {place, point.z};
}

Camera::Ray Camera::ScreenRay(const glm::vec2& point) const {
  const glm::vec3 near = ScreenToWorld({point, _near}), far = ScreenToWorld({point, _far});
  return {near, glm::normalize(far - near)};
}

}  // namespace engine
