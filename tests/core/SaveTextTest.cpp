/*
 * Checks how SaveText turns a struct's declared fields into JSON text and back, and which values
 * it refuses or corrects. Saved holds one field for nearly every supported kind of value. Fields
 * gathers their descriptions, which both SaveText::Write and the reading helper Read work through.
 * Read starts from a fresh Saved, so a test sees the default wherever the text had no effect.
 */
#include "core/save/CorvanelSaveData.h"
#include "core/save/SaveText.h"

#include "tests/Fixture.h"

using namespace game;

namespace {

enum class Mood { Calm = 1, Angry = 5 };
ENUM(Mood, Calm, Angry)

struct Point {
  VALUE(Point, x, y)
  float x = -1, y = 2;
};

// Several defaults differ from zero, so a field that was left alone can be told from one that was
// set to 0.
struct Saved {
  VALUE(Saved, Count, Big, Speed, Exact, IsOpen, Name, Feeling, Home, Place, Visits, Levels, Notes)
  int32_t Count = 7;
  int64_t Big = 0;
  float Speed = 5;
  double Exact = 0.1;
  bool IsOpen = true;
  std::string Name;
  Mood Feeling = Mood::Angry;
  Point Home;
  Vector3Save Place;
  std::vector<int32_t> Visits;
  std::map<Mood, float> Levels;
  std::map<std::string, std::string> Notes;
};

// Collects addresses, not copies, so the range that StructFields returns must outlive the result.
std::vector<const FieldInfo*> Fields() {
  std::vector<const FieldInfo*> fields;
  for (const FieldInfo& field : Saved::StructFields()) fields.push_back(&field);
  return fields;
}

Saved Read(std::string_view text) {
  Saved saved;
  const SaveText parsed(text);
  for (const FieldInfo* field : Fields()) parsed.Fill(*field, &saved);
  return saved;
}

TEST(SaveTextTest, WritesTheStoredForm) {
  Saved saved;
  // This is 2^53 + 1, the first whole number a double cannot hold; a detour through double would
  // end in 992.
  saved.Big = 9'007'199'254'740'993;
  saved.Speed = 1e20f;
  saved.Exact = 250'000;
  saved.Name = "a\"ö\n";
  saved.Place = Vector3Save({-1.5f, 0, 2});
  saved.Visits = {1, -2};
  saved.Levels = {{Mood::Calm, 0.25f}};
  // An enumeration is written as its number in a field (5) but by name as a map key (Calm), and a
  // whole double keeps its ".0".
  const std::string text = SaveText::Write(Fields(), &saved);
  EXPECT_EQ(
      text,
      R"({"Count":7,"Big":9007199254740993,"Speed":1E+20,"Exact":250000.0,"IsOpen":true,"Name":"a\"ö\n","Feeling":5,)"
      R"("Home":{"x":-1.0,"y":2.0},"Place":{"x":-1.5,"y":0.0,"z":2.0},"Visits":[1,-2],"Levels":{"Calm":0.25},"Notes":{}})");
  const Saved back = Read(text);
  EXPECT_EQ(back.Big, saved.Big);
  EXPECT_EQ(back.Speed, saved.Speed);
  EXPECT_EQ(back.Name, saved.Name);
  EXPECT_EQ(back.Place.ToVector3(), saved.Place.ToVector3());
  EXPECT_EQ(back.Levels, saved.Levels);
}

TEST(SaveTextTest, WhatDoesNotFitLeavesTheFieldAsItWas) {
  // One wrong element spoils a whole list, so Visits loses the 1 along with "x". Other kinds are
  // converted where possible: 0 becomes false and the quoted "2.5" a number.
  const Saved saved = Read(R"({"Count":3000000000,"Speed":1e300,"Home":{"x":"far"},"Visits":[1,"x"],"Feeling":77,)"
                           R"("IsOpen":0,"Exact":"2.5","Name":"2025-03-01T18:22:05","Unknown":[]})");
  EXPECT_EQ(saved.Count, 7) << "too large for the field";
  EXPECT_EQ(saved.Speed, 5);
  EXPECT_EQ(saved.Home.x, -1);
  EXPECT_TRUE(saved.Visits.empty());
  EXPECT_EQ(int(saved.Feeling), 77) << "unknown values of an enumeration are kept";
  EXPECT_FALSE(saved.IsOpen);
  EXPECT_EQ(saved.Exact, 2.5);
  EXPECT_EQ(saved.Name, "2025-03-01T18:22:05") << "a text that looks like a date stays a text";
}

TEST(SaveTextTest, NumbersThatCannotBeArePutRightAndTakeNothingElseWithThem) {
  // Unlike a text in a list, a number out of range costs just its own element: Visits turns from
  // -2147483648, 4, 3000000000 into 0, 4, 0. Negative values rise to 0, except where the default
  // is itself negative, as with Home.x.
  const Saved saved = Read(R"({"Count":2147483647,"Speed":-3,"Exact":"nan","Home":{"x":-5.5,"y":1e300},)"
                           R"("Levels":{"Calm":-1,"Angry":3},"Visits":[-2147483648,4,3000000000]})");
  EXPECT_EQ(saved.Count, SaveText::MostCount);
  EXPECT_EQ(saved.Speed, 0);
  EXPECT_EQ(saved.Exact, 0.1);
  EXPECT_EQ(saved.Home.x, -1) << "a new one is below 0, too";
  EXPECT_EQ(saved.Home.y, 2);
  EXPECT_EQ(saved.Levels, (std::map<Mood, float>{{Mood::Calm, 0}, {Mood::Angry, 3}}));
  EXPECT_EQ(saved.Visits, (std::vector{0, 4, 0}));
}

TEST(SaveTextTest, ReadsNamesOfAnEnumerationAndTextsThatAreNone) {
  // A map key may also be the number of a value: "1" is Calm, so its 3 lands there.
  const Saved saved = Read(R"({"Feeling":"Calm","Levels":{"Angry":2,"1":3},"Notes":{"reward":null,"skin":"red"}})");
  EXPECT_EQ(saved.Feeling, Mood::Calm);
  EXPECT_EQ(saved.Levels, (std::map<Mood, float>{{Mood::Calm, 3}, {Mood::Angry, 2}}));
  EXPECT_EQ(saved.Notes, (std::map<std::string, std::string>{{"reward", ""}, {"skin", "red"}}));
  EXPECT_EQ(Read(R"({"Feeling":"Bored"})").Feeling, Mood::Angry) << "an unknown name changes nothing";
}

TEST(SaveTextTest, RefusesWhatIsNoObject) {
  // A parser that calls itself for every bracket could run out of stack here, so such depth has to
  // end in an exception.
  const std::string deep(100'000, '[');
  for (const std::string& text : {std::string("{\"a\":"), std::string("[1]"), std::string("\xff"), deep})
    EXPECT_ANY_THROW(SaveText{text});
}

}  // namespace
