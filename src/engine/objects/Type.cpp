/*
 * Compiles the descriptions that the header declares extern; a type listed there needs its line
 * here to link.
 */
#include "engine/objects/Type.h"

namespace engine {

template struct TypeOf<bool>;
template struct TypeOf<int32_t>;
template struct TypeOf<int64_t>;
template struct TypeOf<float>;
template struct TypeOf<std::string>;
template struct TypeOf<std::vector<std::string>>;
template struct TypeOf<glm::vec2>;
template struct TypeOf<glm::vec3>;

}  // namespace engine
