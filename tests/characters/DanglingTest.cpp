/*
 * Moves, displaces and turns over a chin with a loose beard and reads from the renderer's swing
 * whether the beard lags behind, settles and falls as it should.
 */
#include "characters/looks/Dangling.h"

#include "engine/render/MeshRenderer.h"
#include "tests/Fixture.h"

using namespace engine;

namespace {

class DanglingTest : public ContentTest {};

TEST_F(DanglingTest, ABeardTrailsComesToRestAndFalls) {
  Write("meshes/beard.json",
        R"({"class": "Mesh", "parts": [{"class": "CapsulePart", "length": 0.4, "loose": [0, -0.4]}]})");
  SceneObject& chin = Add("chin");
  auto& renderer = chin.Add<MeshRenderer>();
  renderer.SetMesh(&Assets::Load<Mesh>("meshes/beard"));
  chin.Add<game::Dangling>();
  RunFrames(60);
  EXPECT_LT(glm::length(renderer.Swing()), 0.03f) << "only the air stirs it";

  float lowest = 0;
  for (int i = 0; i < 30; ++i) {
    // Steps of 0.1 are 6 units per second. The swing is negative in x because the beard trails
    // behind the movement.
    chin.GetTransform().SetPosition(chin.GetTransform().Position() + glm::vec3(0.1f, 0, 0));
    RunFrames();
    lowest = std::min(lowest, renderer.Swing().x);
  }
  EXPECT_LT(lowest, -0.1f) << "it lags behind";
  EXPECT_GT(lowest, -0.25f) << "and is never torn off";
  RunFrames(180);
  EXPECT_LT(glm::length(renderer.Swing()), 0.03f);

  // The chin stands near x = 3 by now, so this is a leap of about 47 units in one frame. It has to
  // be taken as a new place and not as speed, or the beard would be flung out.
  chin.GetTransform().SetPosition({50, 0, 0});
  RunFrames();
  EXPECT_LT(glm::length(renderer.Swing()), 0.03f) << "who is put elsewhere did not fly there";

  chin.GetTransform().SetRotation(FromAngles({180, 0, 0}));
  RunFrames(180);
  EXPECT_LT(renderer.Swing().y, -0.05f) << "upside down it falls towards the eyes";
}

}  // namespace
