/*
 * Checks how AnimatorController.Parse turns the text of a controller into parameters, layers,
 * states and transitions, and how it reports mistakes. One test reads a text that uses the whole
 * range of settings and compares the resulting objects. The others give it faulty texts and expect
 * a FormatException, whose message holds one line for each mistake.
 */
namespace Engine.Tests;

public sealed class AnimatorReaderTests
{
    [Test]
    public void A_file_is_read_whole()
    {
        AnimatorController controller = AnimatorController.Parse("""
            # heroes
            float   move_front move_speed=1.5
            int     kind=3
            bool    fast=true
            trigger hit
            layer "Base Layer"
              Idle clip=idle loop tag=Rest speed=0.5*move_speed   # rests
                -> Walk when fast and kind!=2 and move_front>=0.5 after 0.75 over 0.1
              Walk blend=move_front  walk@0.2 run@1
              any -> Idle when hit again
            layer Upper additive weight=0.25 mask=Spine,Tail
              Idle
            """, "animator/hero.anim");
        // The name is that of the file, without folder and ending.
        Assert.That(controller.Name, Is.EqualTo("hero"));
        Assert.That(controller.ClipNames, Is.EqualTo(new[] { "idle", "walk", "run" }));
        // Defaults are floats for all kinds: true becomes 1, and a parameter without a value gets
        // 0.
        Assert.That(controller.Parameters.Select(static p => (p.Name, p.Kind, p.Default)), Is.EqualTo(new[]
        {
            ("move_front", ParameterKind.Float, 0f), ("move_speed", ParameterKind.Float, 1.5f), ("kind", ParameterKind.Int, 3f), ("fast", ParameterKind.Bool, 1f), ("hit", ParameterKind.Trigger, 0f),
        }));
        AnimatorLayer layer = controller.Layers[0], upper = controller.Layers[1];
        AnimatorState idle = layer.States[0], walk = layer.States[1];
        // The speed 0.5*move_speed is kept as the factor 0.5 and the index 1 of the parameter.
        Assert.That((layer.Name, idle.Tag, idle.Loops, idle.Speed, idle.SpeedParameter), Is.EqualTo(("Base Layer", "Rest", true, 0.5f, 1)));
        // A target is the index of a state within its layer, so Walk is 1 although it is declared
        // after the transition that names it.
        Assert.That((idle.Transitions[0].Target, idle.Transitions[0].ExitTime, idle.Transitions[0].Duration), Is.EqualTo((1, 0.75f, 0.1f)));
        // Conditions keep the order of the text and name their parameters by index: fast is 3,
        // kind 2 and move_front 0.
        Assert.That(idle.Transitions[0].Conditions, Is.EqualTo(new AnimatorCondition[] { new(3, ConditionTest.IsSet, 0), new(2, ConditionTest.NotEqual, 2), new(0, ConditionTest.GreaterOrEqual, 0.5f) }));
        // A blend by one parameter puts its values on the first axis and leaves the second at 0.
        Assert.That(walk.BlendPoints, Is.EqualTo(new Vector2[] { new(0.2f, 0), new(1, 0) }));
        Assert.That((layer.AnyTransitions[0].CanRepeat, layer.AnyTransitions[0].IsFromAny), Is.EqualTo((true, true)));
        Assert.That((upper.IsAdditive, upper.Weight, upper.Mask), Is.EqualTo((true, 0.25f, new[] { "Spine", "Tail" })));
    }

    [Test]
    public void All_mistakes_are_named_at_once_with_their_places_and_the_nearest_name()
    {
        // The line ends are made equal so that the text does not depend on how the source was
        // checked out.
        string text = """
            bol go
            bool moves
            layer Base
              idle clip=idle lop
                -> mvoe when move over 0.1
                -> idle when moves=3
              move blend=moves a b
              any -> idle
               odd
            """.ReplaceLineEndings("\n");
        FormatException e = Assert.Throws<FormatException>(() => AnimatorController.Parse(text, "x.anim"))!;
        // Line and column count from one: in the fourth line, two spaces, "idle " and "clip=idle "
        // take 17 columns, so "lop" stands at 18. The mistakes come in the order of the text, and
        // one in a line does not hide the next.
        Assert.That(e.Message.Split('\n'), Is.EqualTo(new[]
        {
            "x.anim:1: 1: \"bol\" is neither a kind of parameter nor \"layer\" (bool?)",
            "x.anim:4: 18: a state has no \"lop\" (loop?)",
            "x.anim:5: 8: the layer has no state \"mvoe\" (move?)",
            "x.anim:5: 18: there is no parameter \"move\" (moves?)",
            "x.anim:6: 18: \"moves\" is set or not: write it alone, or with ! in front",
            "x.anim:7: 14: \"moves\" is no float",
            "x.anim:8: 3: a transition from any state needs a condition",
            "x.anim:9: 4: indented by half a level: two spaces are one",
        }));
    }

    /// <summary>
    /// These texts break off in the middle or lack what has to come first. Assert.Throws wants
    /// exactly this type, so an index out of range inside the parser would fail the test.
    /// </summary>
    [TestCase("")]
    [TestCase("layer")]
    [TestCase("layer A\n  x\n    ->")]
    [TestCase("layer A\n  x\n    -> x when")]
    [TestCase("layer A\n  x\n    -> x when \"\"")]
    [TestCase("layer A\n  x\n    -> x when a=")]
    [TestCase("  x clip=")]
    [TestCase("bool\n  x\nlayer \"A\n  x speed=")]
    public void Broken_files_end_in_a_report(string text) => Assert.Throws<FormatException>(() => AnimatorController.Parse(text, "x.anim"));
}
