#include <gtest/gtest.h>

#include <glm/gtc/matrix_transform.hpp>

#include "engine/render/mesh/MeshCut.h"
#include "engine/render/mesh/Shapes.h"
#include "tests/engine/MeshVolume.h"

using namespace engine;

namespace {

using glm::vec3;
constexpr auto kDetail = shapes::Detail::Full;

MeshData Tube() {
  constexpr std::array<glm::vec2, 5> kProfile{
      {{0.3f, 0.5f}, {0.5f, 0.5f}, {0.5f, -0.5f}, {0.3f, -0.5f}, {0.3f, 0.499f}}};
  return shapes::Lathe(kProfile, kPlainPaint, kDetail);
}

MeshData TwoBoxes() {
  MeshData data = shapes::Box({1, 1, 1}, 0.1f, kPlainPaint, kDetail);
  data.Add(shapes::Box({0.5f, 2, 0.5f}, 0.05f, kPlainPaint, kDetail), glm::translate(glm::mat4(1), {0.9f, 0, 0}));
  return data;
}

TEST(MeshCutTest, BothHalvesAreClosedAndHoldWhatTheWholeDid) {
  const struct {
    const char* name;
    MeshData mesh;
    Plane plane;
    size_t edges;
  } cases[] = {
      {"a box, slanting", shapes::Box({1, 1, 1}, 0, kPlainPaint, kDetail),
       Plane::Through({0.1f, 0, 0}, {1, 0.4f, 0.2f}), 1},
      {"a ball", shapes::Ball({1, 1.4f, 1}, kPlainPaint, kDetail), Plane::Through({0, 0.21f, 0}, {0, 1, 0}), 1},
      {"a tube across: a ring with a hole", Tube(), Plane::Through({0, 0.13f, 0}, {0, 1, 0}), 2},
      {"a tube along: two strips", Tube(), Plane::Through({0.011f, 0, 0}, {1, 0, 0.03f}), 2},
      {"two parts at once", TwoBoxes(), Plane::Through({0, 0.1f, 0}, {0.1f, 1, 0}), 2},
  };
  for (const auto& one : cases) {
    SCOPED_TRACE(one.name);
    const MeshCut cut = CutMesh(one.mesh, one.plane, {});
    const float whole = Volume(one.mesh);
    EXPECT_EQ(cut.edges.size(), one.edges);
    EXPECT_NEAR(Volume(cut.below) + Volume(cut.above), whole, whole * 0.002f);
    for (const MeshData* half : {&cut.below, &cut.above}) {
      EXPECT_GT(Volume(*half), whole * 0.1f);
      EXPECT_NEAR(Volume(*half, {3, -7, 5}), Volume(*half), whole * 0.002f) << "it is open";
    }
    for (const Vertex& vertex : cut.below.vertices) EXPECT_LT(one.plane.Side(vertex.position), 1e-4f);
    for (const Vertex& vertex : cut.above.vertices) EXPECT_GT(one.plane.Side(vertex.position), -1e-4f);
  }
}

TEST(MeshCutTest, APlaneThatMissesLeavesTheMeshWhole) {
  const MeshData ball = shapes::Ball({1, 1, 1}, kPlainPaint, kDetail);
  const MeshCut cut = CutMesh(ball, Plane::Through({0, 2, 0}, {0, 1, 0}), {});
  EXPECT_TRUE(cut.edges.empty());
  EXPECT_EQ(cut.below.TriangleCount(), ball.TriangleCount());
  EXPECT_EQ(cut.above.TriangleCount(), 0u);
}

TEST(MeshCutTest, ASkinnedMeshIsCutAsItsBonesHoldIt) {
  MeshData ball = shapes::Ball({1, 1, 1}, kPlainPaint, kDetail);
  ball.weights.assign(ball.vertices.size(), {{0, 1, 0, 0}, {0.5f, 0.5f, 0, 0}});
  const std::array bones{glm::translate(glm::mat4(1), {0, 4, 0}), glm::translate(glm::mat4(1), {0, 6, 0})};
  const MeshCut cut = CutMesh(ball, Plane::Through({0, 5.2f, 0}, {0, 1, 0}), {}, bones);
  ASSERT_EQ(cut.edges.size(), 1u);
  EXPECT_EQ(cut.above.weights.size(), cut.above.vertices.size());
  EXPECT_NEAR(cut.above.Box().min.y, 0.2f, 1e-3f);
  EXPECT_NEAR(Volume(cut.below) + Volume(cut.above), Volume(ball), 0.002f);
}

}  // namespace
