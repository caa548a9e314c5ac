/*
 * Drives sequences of movements, waits and callbacks frame by frame and compares positions and
 * logged words with exact expectations; paths, eases, curves and gradients are also checked on
 * their own. The fixture keeps an Application, one object to move and a log that the callbacks
 * write to. Complete() runs the rest of a sequence at once. Otherwise a sequence advances with
 * Step(), and its first frame shows time 0, so a span of n frames takes n + 1 steps.
 */
#include <gtest/gtest.h>

#include "engine/app/Application.h"
#include "engine/base/Clock.h"
#include "engine/base/Counted.h"
#include "engine/base/Gradient.h"
#include "engine/base/Path.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Sequence.h"

using namespace engine;

namespace {

// Makes Component::Tween() public for the tests.
class Actor : public Component {
public:
  using Component::Tween;
  REFLECT_FIELDS(Actor)
};

class SequenceTest : public testing::Test {
protected:
  void Step(int frames, float seconds = 0.125f)
  {
    while (frames-- > 0)
      app.Step(seconds);
  }
  // The callback holds the fixture and its own copy of the text, so it can run long after Note()
  // has returned.
  std::function<void()> Note(std::string text)
  {
    return [this, text] { log += text + " "; };
  }

  Application app;
  Actor& actor = Scenes::Current().AddChild("actor").Add<Actor>();
  SceneObject& object = actor.GetObject();
  std::string log;
};

TEST_F(SequenceTest, CallbacksRunAtTheirExactTimeAtAnyFrameRate)
{
  // All the frame lengths must give the same log. With 4 seconds, a single frame jumps over the
  // whole sequence, yet each call must still see the object where it would be at the time of that
  // call.
  for (const float frame : {0.125f, 0.25f, 0.5f, 4.0f}) {
    object.SetPosition({});
    log.clear();
    const auto notePlace = [this] { log += std::to_string(int(object.GetPosition().x)) + " "; };
    actor.Tween()
        .OnStart(Note("start"))
        .Append(MoveTo(object, {100, 0}, 1).With(Ease::Linear))
        .InsertCall(0.5f, notePlace)
        .AppendCall(notePlace)
        .AppendCall([this] {
          object.SetPosition({500, 0});
        })
        // This movement starts at the position that the previous call has set.
        .Append(MoveTo(object, {600, 0}, 0.5f).With(Ease::Linear))
        .InsertCall(1.25f, notePlace)
        .OnComplete(Note("end"));
    // The sequence lasts 1.5 s, and the added step is the one for time 0: frames of 0.125 s need 1
    // + 12 steps, frames of 4 s need 1 + 1.
    Step(1 + int(std::ceil(1.5f / frame)), frame);
    EXPECT_EQ(log, "start 50 100 550 end ") << frame;
    EXPECT_EQ(object.GetPosition().x, 600);
  }
}

TEST_F(SequenceTest, CompleteRunsAllCallbacksAndKillRunsNone)
{
  const auto make = [this] {
    return actor.Tween()
        .OnStart(Note("start"))
        .Append(MoveTo(object, {100, 0}, 1))
        .AppendCall(Note("call"))
        .SetLoops(3)
        .OnComplete(Note("end"));
  };
  Sequence completed = make();
  completed.Complete();
  EXPECT_EQ(log, "start call call call end ");
  EXPECT_EQ(object.GetPosition().x, 100);
  EXPECT_FALSE(completed.IsActive());

  log.clear();
  Sequence killed = make();
  Step(2);
  killed.Kill();
  // Complete() on a killed sequence must do nothing, so neither "call" nor "end" may appear in the
  // log.
  killed.Complete();
  Step(50);
  EXPECT_EQ(log, "start ");
  // Both handles have to be released before the count, as a handle keeps even a finished or killed
  // sequence alive.
  completed = killed = {};
  EXPECT_EQ(Counted<Sequence>::CountLiving(), 0);
}

TEST_F(SequenceTest, LoopsBackAndForthOrFromTheStart)
{
  Sequence sequence = actor.Tween()
                          .SetEase(Ease::Linear)
                          .Append(MoveTo(object, {100, 0}, 0.5f))
                          .Append(MoveTo(object, {300, 0}, 0.5f))
                          .InsertCall(0.5f, Note("middle"))
                          .AppendCall(Note("far"))
                          .SetLoops(3, true);
  std::vector<int> places;
  for (int i = 0; i < 14; ++i) {
    Step(1, 0.25f);
    places.push_back(std::lround(object.GetPosition().x));
  }
  // Each round lasts 1 s, or four frames. The second round runs backwards from 300 to 0, the third
  // forwards again, and the last step changes nothing. "far" stands at the turning point and runs
  // once there, not once for each direction; "middle" runs in all three rounds.
  EXPECT_EQ(places, (std::vector{0, 50, 100, 200, 300, 200, 100, 50, 0, 50, 100, 200, 300, 300}));
  EXPECT_EQ(log, "middle far middle middle far ");

  object.SetPosition({});
  sequence = actor.Tween().Append(MoveTo(object, {80, 0}, 0.5f).With(Ease::Linear)).SetLoops(-1);
  // The first step shows time 0, so 399 * 0.25 = 99.75 s have passed. That is 199.5 rounds of 0.5
  // s, which leaves the object halfway, at 40.
  Step(400, 0.25f);
  EXPECT_EQ(object.GetPosition().x, 40);
  // An endless sequence has no last round, so Complete() goes to the end of a round and stops
  // there.
  sequence.Complete();
  EXPECT_EQ(object.GetPosition().x, 80);
  EXPECT_FALSE(sequence.IsActive());
}

TEST_F(SequenceTest, CallbacksMayRestartStopOrDestroyTheSequence)
{
  Sequence sequence;
  int rounds = 0;
  // The callback captures the variable by reference, since the handle is assigned only after the
  // callback has been made. It runs in a later Step(), when the variable is set.
  sequence = actor.Tween().AppendInterval(0.25f).OnComplete([&] {
    if (++rounds < 3)
      sequence.Restart();
  });
  Step(20);
  EXPECT_EQ(rounds, 3);

  sequence =
      actor.Tween().AppendCall([&] { sequence.Kill(); }).AppendCall(Note("dead")).OnComplete(Note("dead"));
  Step(3);
  // All calls are due at time 0, but Pause() must hold back those after it, even in the same
  // frame. After Play(), the call of Complete() from inside a callback must run "last" and "end"
  // exactly once.
  sequence = actor.Tween()
                 .AppendCall([&] { sequence.Pause(); })
                 .AppendCall(Note("on"))
                 .AppendCall([&] { sequence.Complete(); })
                 .AppendCall(Note("last"))
                 .OnComplete(Note("end"));
  Step(3);
  EXPECT_EQ(log, "");
  sequence.Play();
  Step(1);
  EXPECT_EQ(log, "on last end ");

  log.clear();
  const auto held = std::make_shared<int>();
  sequence = actor.Tween()
                 .AppendCall([this, held] { object.DestroyNow(); })
                 .Append(MoveTo(object, {1, 1}, 0))
                 .AppendCall(Note("dead"))
                 .OnComplete(Note("dead"));
  Step(2);
  EXPECT_EQ(log, "");
  // The test still has a handle to the sequence, but the callbacks and what they captured must be
  // gone with the object. Only the test's own pointer is left.
  EXPECT_EQ(held.use_count(), 1);
}

TEST_F(SequenceTest, RunsInGameTimeOrRealTime)
{
  Clock::SetTimeScale(0);
  actor.Tween().AppendInterval(0.25f).AppendCall(Note("game"));
  actor.Tween().AppendInterval(0.25f).AppendCall(Note("real")).SetRealTime();
  Step(8);
  EXPECT_EQ(log, "real ");
  Clock::SetTimeScale(1);
  // Two steps of 0.125 s are just the interval of 0.25 s, so none of the time that passed at scale
  // 0 may be missing or counted.
  Step(2);
  EXPECT_EQ(log, "real game ");
}

TEST_F(SequenceTest, MovesAlongPathsAtConstantSpeed)
{
  // The path starts where the object is, so its legs are 300 and 100 long. At constant speed, half
  // the time covers 200 of 400 units and ends on the first leg, not at the corner.
  const std::vector<Vec3> corner{{300, 0, 0}, {300, 100, 0}};
  actor.Tween().Append(MoveWorldAlong(object, corner, PathKind::Linear, 1).With(Ease::Linear));
  Step(5);
  EXPECT_EQ(object.GetWorldPosition(), Vec3(200, 0));
  Step(4);
  EXPECT_EQ(object.GetWorldPosition(), Vec3(300, 100));

  // The first two points are control points, the third is the end. From (300, 100), the middle of
  // the curve is x = (300 + 3 * 300 + 3 * 0 + 0) / 8 = 150 and y = (100 + 3 * 200 + 3 * 200 + 100)
  // / 8 = 175.
  const std::vector<Vec3> bow{{300, 200, 0}, {0, 200, 0}, {0, 100, 0}};
  actor.Tween().Append(MoveWorldAlong(object, bow, PathKind::Bezier, 1).With(Ease::Linear));
  Step(5);
  EXPECT_NEAR(object.GetWorldPosition().x, 150, 0.5f);
  EXPECT_NEAR(object.GetWorldPosition().y, 175, 0.5f);
}

TEST(PathTest, ClosedCurvesAreSmoothWhereTheyClose)
{
  const Path ring({{0, 100}, {100, 0}, {0, -100}, {-100, 0}, {0, 100}}, PathKind::CatmullRom);
  EXPECT_NEAR(ring.GetLength(), 600, 20);  // nearly a circle with a radius of 100
  EXPECT_EQ(ring.At(0), ring.At(1));
  // Measures how much the curve bends, from a point and its neighbours on both sides. At share 0
  // the neighbour before it is taken from the end of the ring, so a kink at the seam would give a
  // larger value than the point opposite.
  const auto bendAt = [&](float share) {
    return (ring.At(share == 0 ? 0.99f : share - 0.01f) + ring.At(share + 0.01f) - ring.At(share) * 2)
        .Length();
  };
  EXPECT_NEAR(bendAt(0), bendAt(0.5f), 0.01f);
}

TEST(EaseTest, StartsAtZeroAndEndsAtOne)
{
  for (const Enumerator& ease : EnumeratorsOf(std::type_identity<Ease>{})) {
    EXPECT_EQ(Apply(Ease(ease.value), 0), 0) << ease.name;
    EXPECT_EQ(Apply(Ease(ease.value), 1), 1) << ease.name;
    // Values close to the ends catch an ease that is right only at exactly 0 and 1 and jumps
    // beside them.
    EXPECT_NEAR(Apply(Ease(ease.value), 0.001f), 0, 0.05f) << ease.name;
    EXPECT_NEAR(Apply(Ease(ease.value), 0.999f), 1, 0.05f) << ease.name;
    if (ease.name.starts_with("InOut")) {
      EXPECT_NEAR(Apply(Ease(ease.value), 0.5f), 0.5f, 1e-6f) << ease.name;
    }
  }
  EXPECT_FLOAT_EQ(Apply(Ease::OutQuad, 0.5f), 0.75f);
  EXPECT_GT(Apply(Ease::OutBack, 0.7f), 1.05f);
}

TEST(CurveTest, InterpolatesCurvesAndGradientsFromText)
{
  Curve curve;
  ASSERT_TRUE(FromText("0 0, 0.5 1, 1 0", curve));
  EXPECT_FLOAT_EQ(curve.At(-1), 0);
  EXPECT_FLOAT_EQ(curve.At(0.5f), 1);
  EXPECT_FLOAT_EQ(curve.At(2), 0);
  // A smooth curve through the three points could rise above its peak; this one must not.
  for (float t = 0; t < 1; t += 0.01f)
    EXPECT_LE(curve.At(t), 1);
  ASSERT_TRUE(FromText("0 2, 4 10", curve));
  EXPECT_FLOAT_EQ(curve.At(1), 4);
  // In turn: a time without a value, times that decrease, a wrong separator, and words instead of
  // numbers.
  for (const char* wrong : {"0", "1 0, 0 1", "0 0; 1 1", "a b"})
    EXPECT_FALSE(FromText(wrong, curve)) << wrong;
  Gradient gradient;
  // The first colour may leave out its time and then starts at 0. Eight digits include the alpha,
  // so it falls from 1 to 0 between 0.5 and 1 and is 0.5 at 0.75.
  ASSERT_TRUE(FromText("#000000, 0.5 #ffffff, 1 #ffffff00", gradient));
  EXPECT_FLOAT_EQ(gradient.At(0.25f).g, 0.5f);
  EXPECT_FLOAT_EQ(gradient.At(0.75f).a, 0.5f);
  for (const char* wrong : {"0.5", "#fff", "0.5 #ffffff, 0.2 #ffffff", "1#ffffff"})
    EXPECT_FALSE(FromText(wrong, gradient)) << wrong;
}

}  // namespace
