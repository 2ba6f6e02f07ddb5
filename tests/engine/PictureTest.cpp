#include <gmock/gmock.h>

#include "engine/render/Camera.h"
#include "engine/render/MeshRenderer.h"
#include "engine/render/SkinnedMeshRenderer.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/render/Surroundings.h"
#include "engine/render/gpu/Program.h"
#include "engine/render/gpu/VertexBuffer.h"
#include "tests/Allocations.h"
#include "tests/GpuTest.h"

using namespace engine;

namespace {

class PictureTest : public GpuTest {
 protected:
  PictureTest() { Surroundings::Current() = {}; }

  static Camera& AddCamera(float depth = 0) {
    Camera& camera = Add("Camera").Add<Camera>();
    camera.GetTransform().SetPose({0, 0, 10}, FromAngles({0, 180, 0}));
    camera.SetOrthographic(true);
    camera.SetSize(8);  // 9 x 16 units
    camera.SetClear(Clear::Color);
    camera.SetBackground({0, 0, 0});
    camera.SetDepth(depth);
    return camera;
  }
  MeshRenderer& AddBox(const glm::vec3& place, const Color& color, const glm::vec3& size = {2, 2, 2}) {
    Material& material = *_materials.emplace_back(std::make_unique<Material>());
    material.SetColor(color);
    Mesh& mesh = *_meshes.emplace_back(std::make_unique<Mesh>(shapes::Box(size, 0, kPlainPaint, shapes::Detail::Low)));
    MeshRenderer& renderer = Add("Box").Add<MeshRenderer>();
    renderer.SetMesh(&mesh);
    renderer.SetMaterial(&material);
    renderer.GetTransform().SetPosition(place);
    return renderer;
  }

  std::vector<std::unique_ptr<Material>> _materials;
  std::vector<std::unique_ptr<Mesh>> _meshes;
};

/// The strongest channel, or '.' for black.
char Hue(const glm::ivec3& color) {
  if (std::max({color.r, color.g, color.b}) < 40) return '.';
  return color.r > color.g && color.r > color.b ? 'r' : color.g > color.b ? 'g' : 'b';
}

TEST_F(PictureTest, NearThingsCoverFarOnesAndPlusXIsAtTheLeft) {
  AddCamera();
  AddBox({2, 0, 0}, {1, 0, 0});
  AddBox({0, 4, 0}, {0, 1, 0});
  AddBox({0, 4, -3}, {0, 0, 1}, {6, 2, 1});
  const Pixels picture = Draw();
  EXPECT_EQ(Hue(ColorAt(picture, {0.28f, 0.5f})), 'r');
  EXPECT_EQ(Hue(ColorAt(picture, {0.72f, 0.5f})), '.');
  EXPECT_EQ(Hue(ColorAt(picture, {0.5f, 0.75f})), 'g');
  EXPECT_EQ(Hue(ColorAt(picture, {0.75f, 0.75f})), 'b');
}

TEST_F(PictureTest, MirroredThingsShowTheirOutside) {
  AddCamera();
  MeshRenderer& box = AddBox({0, 0, 0}, {1, 0, 0}, {4, 4, 4});
  AddBox({0, 0, 0}, {0, 1, 0});
  for (const float scale : {1.f, -1.f}) {
    box.GetTransform().SetLocalScale({scale, 1, 1});
    EXPECT_EQ(Hue(ColorAt(Draw(), {0.5f, 0.5f})), 'r');
  }
}

TEST_F(PictureTest, CamerasDrawTheirLayersInTheirViewportByDepth) {
  Camera& above = AddCamera(1);
  above.SetViewport({0, 0, 1, 0.5f});
  above.SetLayers({Layers::Mask({"Effects"})});
  AddCamera(0).SetLayers({~Layers::Mask({"Effects"})});
  AddBox({0, 0, 0}, {1, 0, 0}, {20, 20, 1});
  MeshRenderer& small = AddBox({0, 0, -5}, {0, 1, 0}, {2, 2, 1});
  small.Owner().SetLayer(Layers::Find("Effects"));
  const Pixels picture = Draw();
  EXPECT_EQ(Hue(ColorAt(picture, {0.5f, 0.25f})), 'g') << "in the middle of the lower half";
  EXPECT_EQ(Hue(ColorAt(picture, {0.1f, 0.25f})), '.') << "cleared, but only there";
  EXPECT_EQ(Hue(ColorAt(picture, {0.5f, 0.55f})), 'r');
}

TEST_F(PictureTest, PropertiesComeFromTheSlotThenTheRendererThenTheMaterial) {
  AddCamera();
  MeshRenderer& box = AddBox({0, 0, 0}, {1, 0, 0});
  const int color = PropertyId("_Color");
  const auto hue = [] { return Hue(ColorAt(Draw(), {0.5f, 0.5f})); };
  EXPECT_EQ(hue(), 'r');
  PropertyBlock block;
  block.Set(color, Color(0, 1, 0));
  box.SetOverrides(block);
  EXPECT_EQ(hue(), 'g');
  block.Set(color, Color(0, 0, 1));
  box.SetOverrides(block, 0);
  EXPECT_EQ(hue(), 'b');
  box.SetOverrides({}, 0);
  box.SetOverrides({});
  EXPECT_EQ(hue(), 'r');
}

/// Paints the right half of the view green.
class HalfCanvas final : public SortedLayer {
 public:
  explicit HalfCanvas(int order) : _order(order) { Picture::Add(*this); }
  ~HalfCanvas() { Picture::Remove(*this); }
  bool IsSeenBy(const Camera&) const override { return true; }
  Sorting GetSorting() const override { return {{}, _order}; }
  void Draw(const Camera&) override {
    _program.Use();
    _quads.SetInstances(std::as_bytes(std::span("....", 4)));
    _quads.DrawQuads(0, 1);
  }

 private:
  int _order;
  gpu::Program _program{"half",
                        "void main() { gl_Position = vec4(gl_VertexID & 1, (gl_VertexID >> 1) * 2 - 1, 0, 1); }",
                        "out vec4 color; void main() { color = vec4(0, 1, 0, 1); }"};
  gpu::VertexBuffer _quads = gpu::VertexBuffer({}, {gpu::Attribute::Bytes});
};

TEST_F(PictureTest, CanvasesStandBetweenWhatIsSortedBelowAndAbove) {
  AddCamera();
  MeshRenderer& below = AddBox({0, 4, 5}, {1, 0, 0}, {8, 2, 1});
  MeshRenderer& above = AddBox({0, -4, -5}, {0, 0, 1}, {8, 2, 1});
  AddBox({0, -4, 0}, {1, 0, 0}, {8, 2, 1});
  below.SetSorting({{}, 0});
  above.SetSorting({{}, 2});
  HalfCanvas canvas(1);
  const Pixels picture = Draw();
  EXPECT_EQ(Hue(ColorAt(picture, {0.25f, 0.75f})), 'r');
  EXPECT_EQ(Hue(ColorAt(picture, {0.75f, 0.75f})), 'g') << "covered, though it is near";
  EXPECT_EQ(Hue(ColorAt(picture, {0.75f, 0.25f})), 'b') << "in front, though it is far";
}

TEST_F(PictureTest, SpritesFaceTheCamerasAndAreSortedInTheirGroups) {
  AddCamera();
  Texture halves(Pixels{{2, 1}, {255, 0, 0, 255, 0, 0, 255, 255}});
  Texture green(Pixels{{2, 1}, {0, 255, 0, 255, 0, 255, 0, 255}});
  const auto addSprite = [](SceneObject& group, Texture& texture, int order) {
    SpriteRenderer& sprite = group.AddChild("sprite").Add<SpriteRenderer>();
    sprite.SetSprite(&texture);
    sprite.SetHeight(4);
    sprite.SetSorting({{}, order});
  };
  SceneObject& low = Add("low");
  SceneObject& high = Add("high");
  addSprite(low, green, 9);
  addSprite(high, halves, 1);
  low.GetTransform().SetPosition({0, 0, 5});
  EXPECT_EQ(Hue(ColorAt(Draw(), {0.4f, 0.5f})), 'g') << "without groups the order decides";
  low.Add<SortingGroup>().SetSorting({{}, 1});
  high.Add<SortingGroup>().SetSorting({{}, 2});
  const Pixels picture = Draw();
  EXPECT_EQ(Hue(ColorAt(picture, {0.4f, 0.5f})), 'r') << "and the left half is at the left";
  EXPECT_EQ(Hue(ColorAt(picture, {0.6f, 0.5f})), 'b');
}

TEST_F(PictureTest, SkinnedMeshesBendWithTheirBones) {
  AddCamera();
  // A bar from y = -4 to 4 whose upper end goes over to the left.
  MeshData data = shapes::Box({1, 8, 1}, 0, kPlainPaint, shapes::Detail::Low);
  for (const Vertex& vertex : data.vertices)
    data.weights.push_back(
        {{0, 1, 0, 0}, {vertex.position.y < 0 ? 1.f : 0.f, vertex.position.y < 0 ? 0.f : 1.f, 0, 0}});
  Mesh mesh(std::move(data));
  mesh.SetBindPoses({glm::mat4(1), glm::mat4(1)});
  SkinnedMeshRenderer& bar = Add("bar").Add<SkinnedMeshRenderer>();
  bar.SetMesh(&mesh);
  Transform& upper = Add("upper").GetTransform();
  bar.SetBones({&bar.GetTransform(), &upper});
  const auto isSeenAt = [&](const glm::vec2& point) { return Hue(ColorAt(Draw(), point)) != '.'; };
  EXPECT_TRUE(isSeenAt({0.5f, 0.72f}));
  upper.SetAngles({0, 0, 270});
  EXPECT_FALSE(isSeenAt({0.5f, 0.72f}));
  EXPECT_TRUE(isSeenAt({0.11f, 0.465f}));
  EXPECT_TRUE(isSeenAt({0.5f, 0.27f}));
}

TEST_F(PictureTest, AMeshThatCodeChangesIsDrawnAnew) {
  AddCamera();
  MeshRenderer& box = AddBox({0, 0, 0}, {1, 0, 0});
  EXPECT_EQ(Hue(ColorAt(Draw(), {0.5f, 0.8f})), '.');
  std::vector<glm::vec3> places;
  for (const Vertex& vertex : box.GetMesh()->Data().vertices) places.push_back(vertex.position + glm::vec3(0, 5, 0));
  box.GetMesh()->SetPositions(places);
  EXPECT_EQ(Hue(ColorAt(Draw(), {0.5f, 0.8f})), 'r');
  EXPECT_EQ(Hue(ColorAt(Draw(), {0.5f, 0.5f})), '.');
}

TEST_F(PictureTest, TheSameFrameGivesTheSamePictureAndTakesNoMemory) {
  struct Case {
    const char* scene;
    Quality quality;
    int frames;  // until every list has had its largest size
  };
  for (const Case& one : {Case{"arena", Quality::Cheap, 25},
                          {"arena", Quality::Middle, 25},
                          {"arena", Quality::Full, 25},
                          {"effects", Quality::Full, 180}}) {
    SetQuality(one.quality);
    std::vector<uint8_t> pictures[2];
    for (auto& picture : pictures) {
      Frame::Clear();
      Frame::Start(true, 1'780'000'000'000'000);
      Scenes::Load(one.scene);
      RunFrames(90);
      picture = Draw().rgba;
    }
    EXPECT_TRUE(pictures[0] == pictures[1]) << one.scene;

    const auto play = [](int frames) {
      while (frames-- > 0) {
        RunFrames();
        Picture::Draw();
      }
    };
    play(one.frames);
    const size_t before = AllocationCount();
    play(30);
    EXPECT_EQ(AllocationCount() - before, 0u) << one.scene;
  }
}

}  // namespace
