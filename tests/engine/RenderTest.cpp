#include <gmock/gmock.h>

#include "engine/render/Camera.h"
#include "engine/render/MeshRenderer.h"
#include "engine/render/Picture.h"
#include "tests/Fixture.h"
#include "tests/engine/MeshVolume.h"

using namespace engine;

namespace {

class RenderTest : public ContentTest {};

void ExpectNear(const glm::vec3& actual, const glm::vec3& expected, float tolerance = 1e-3f) {
  EXPECT_LT(glm::distance(actual, expected), tolerance) << fmt::format(
      "({}, {}, {}) instead of ({}, {}, {})", actual.x, actual.y, actual.z, expected.x, expected.y, expected.z);
}

TEST_F(RenderTest, CamerasConvertPointsBothWays) {
  Picture::SetSize({600, 1200});
  Camera& camera = Add("camera").Add<Camera>();
  camera.GetTransform().SetPose({0, 3, 10}, FromAngles({0, 180, 0}));
  for (const bool orthographic : {false, true}) {
    camera.SetOrthographic(orthographic);
    for (const Rect viewport : {Rect{0, 0, 1, 1}, Rect{0.5f, 0, 0.5f, 0.25f}}) {
      camera.SetViewport(viewport);
      ExpectNear(camera.WorldToViewport({0, 3, 0}), {0.5f, 0.5f, 10});
      EXPECT_LT(camera.WorldToViewport({1, 3, 0}).x, 0.5f) << "world +x is at the left";
      const glm::vec3 point(0.7f, 4.1f, -2);
      ExpectNear(camera.ViewportToWorld(camera.WorldToViewport(point)), point);
      ExpectNear(camera.ScreenToWorld(camera.WorldToScreen(point)), point);
      const glm::vec2 corner = camera.ViewportToScreen({1, 1, 1});
      EXPECT_EQ(corner, (viewport.Max() * glm::vec2(600, 1200)));
      const Camera::Ray ray = camera.ScreenRay(camera.WorldToScreen(point));
      const float distance = (point.z - ray.from.z) / ray.direction.z;
      ExpectNear(ray.from + ray.direction * distance, point);
    }
  }
}

TEST_F(RenderTest, SolidsAreClosedAndFaceOutwards) {
  constexpr float kPi = 3.14159265f;
  struct Case {
    const char* part;
    float volume;
  };
  for (const Case& one : {
           Case{R"("class": "BoxPart", "size": [1, 2, 3], "radius": 0)", 6},
           Case{R"("class": "BoxPart", "size": [1, 1, 1], "radius": 0.5)", kPi / 6},
           Case{R"("class": "BallPart", "size": [1, 2, 1])", kPi / 3},
           Case{R"("class": "CapsulePart", "top": 0.5, "bottom": 0.5, "length": 1)", kPi / 4 + kPi / 6},
           Case{R"("class": "LathePart", "profile": [[0, 1], [1, 1], [1, 0], [0, 0]])", kPi},
           Case{R"("class": "LathePart", "profile": [[1, 0.2], [1.2, 0], [1, -0.2], [0.8, 0], [1, 0.2]])", 0.16f * kPi},
           Case{R"("class": "OutlinePart", "path": "M0 0 h200 v100 h-100 v100 h-100 z", "depth": 0.5, "bevel": 0)",
                1.5f},
           Case{R"("class": "GroupPart", "parts": [{"class": "BoxPart", "radius": 0}],
                   "copies": [{"scale": [-1, 1, 1], "position": [3, 0, 0]}, {"scale": [2, 1, 1]}])",
                4},
       }) {
    for (const char* scale : {"[1, 1, 1]", "[-1, 1, 1]"}) {
      Write("meshes/solid.json",
            fmt::format(R"({{"class": "Mesh", "parts": [{{{}, "scale": {}}}]}})", one.part, scale));
      EXPECT_NEAR(Volume(Assets::Load<Mesh>("meshes/solid").Data()), one.volume, one.volume * 0.03f)
          << one.part << scale;
      Assets::Clear();
    }
  }
}

TEST_F(RenderTest, FaultsInMeshesNameThePart) {
  const std::pair<const char*, const char*> cases[] = {
      {R"("class": "BoxPart", "paint": "wod")", "parts/1: there is no paint \"wod\"; did you mean \"wood\"?"},
      {R"("class": "OutlinePart", "path": "M0 0 L2 0 L0 2 Z 5")", "parts/1: the path needs a letter at \"5\""},
  };
  for (const auto& [part, expected] : cases) {
    Write("meshes/bad.json", fmt::format(R"({{"class": "Mesh", "paints": {{"wood": {{}}}},
      "parts": [{{"class": "BoxPart"}}, {{{}}}]}})",
                                         part));
    try {
      Assets::Load<Mesh>("meshes/bad");
      FAIL() << part;
    } catch (const AssetError& error) {
      EXPECT_THAT(error.what(), testing::EndsWith(expected));
    }
  }
}

TEST_F(RenderTest, ACopiedRendererHasMaterialsOfItsOwn) {
  Write("materials/wood.json", R"({"class": "Material", "properties": {"_Color": "#ff0000", "_Sway": 0.5}})");
  Material& shared = Assets::Load<Material>("materials/wood");
  MeshRenderer& first = Add("first").Add<MeshRenderer>();
  first.SetMaterial(&shared);
  Material& own = first.OwnMaterial();
  EXPECT_EQ(&own, &first.OwnMaterial());
  own.SetColor({0, 1, 0});
  EXPECT_EQ(shared.GetColor(), Color(1, 0, 0));

  MeshRenderer& second = Instantiate(first);
  DestroyNow(first.Owner());
  RunFrames();
  ASSERT_NE(second.SharedMaterial(), nullptr);
  EXPECT_EQ(second.SharedMaterial()->GetColor(), Color(0, 1, 0));
  EXPECT_EQ(*second.SharedMaterial()->Properties().Find<float>(PropertyId("_Sway")), 0.5f);
}

}  // namespace
