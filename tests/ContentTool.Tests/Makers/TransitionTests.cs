/*
 * Plays the animator of one hero after another and measures how its joints move: between clips, at
 * the seam of loops, and at the standing foot while running. The fixture is made once for each
 * name in s_heroes; the built content lasts for all its tests, the Stage for one. Show has to come
 * first in a test, since it sets _hero and _joints, on which Move and At depend.
 */
using Engine;
using Engine.Testing;

namespace Vandrix.ContentTool.Tests.Makers;

/// <summary>Heroes in motion, as the game's animator shows them: one for each hold, and the shortest and the longest legs.</summary>
[TestFixtureSource(nameof(s_heroes))]
public sealed class TransitionTests(string hero)
{
    /// <summary>Metres a frame: a runner's foot moves so far.</summary>
    private const float MostJump = 0.3f;

    /// <summary>Metres: the hands of longer arms may move farther by as much.</summary>
    private const float LongArm = 0.43f;

    private static readonly string[] s_heroes = ["kz00", "an00", "he00", "sp00", "du00", "gu00", "pg00", "mc00"];
    /// <summary>
    /// _joints keeps this order, and the test of the standing foot takes LeftToeBase by its index
    /// 4.
    /// </summary>
    private static readonly string[] s_joints = ["HeadTop", "Hips", "LeftHand", "RightHand", "LeftToeBase", "RightToeBase"];
    private GameContent _content = null!;
    private Stage _stage = null!;
    private Animator _hero = null!;
    private Transform[] _joints = [];

    /// <summary>
    /// Only this hero's jobs are run, and its pictures are left out, as no test here looks at them.
    /// </summary>
    [OneTimeSetUp] public void Make() => _content = new GameContent(HeroMaker.Jobs(GameContent.Source, new Mistakes()).Where(job => job.Name.Contains(" " + hero) && job.Name != "pictures " + hero));
    [OneTimeTearDown] public void Remove() => _content.Dispose();
    [SetUp] public void Start() => _stage = new Stage();
    [TearDown] public void End() => _stage.Dispose();

    private AnimatorLayer Show(string folder)
    {
        _hero = EngineObject.Copy(Resources.Read($"Hero < figures/{hero}_model\n  + Animator Controller={folder}{hero}\n")).GetComponent<Animator>()!;
        Transform[] bones = _hero.GetComponentsInChildren<Transform>();
        _joints = [.. s_joints.Select(name => bones.Single(bone => bone.Name == Rig.C + name))];
        // The controller without a folder gets a run of 6 metres a second straight ahead, so that
        // its poses are those of a moving hero. Whoever wants another speed calls Move afterwards.
        if (folder == "") Move(new Vector3(0, 0, 6));
        return _hero.Controller!.Layers[0];
    }

    private void Move(Vector3 velocity)
    {
        _hero.SetFloat("move_front", velocity.Z);
        _hero.SetFloat("move_side", velocity.X);
        _hero.SetFloat("move_speed", velocity.Length());
    }

    private Vector3[] At(AnimatorState state, float passes)
    {
        // Stopping just short of 1 keeps the end of a pass from being taken for the beginning of
        // the next; a loop compared with itself would show no seam. Evaluate(0) then sets the pose
        // without letting time pass.
        _hero.Play(state.NameHash, 0, MathF.Min(passes, 0.9999f));
        _hero.Evaluate(0);
        return [.. _joints.Select(static joint => joint.Position)];
    }

    /// <summary>
    /// The joint that moves farthest decides, so a jump of one hand is not hidden by five quiet
    /// joints.
    /// </summary>
    private static float Apart(Vector3[] a, Vector3[] b) => a.Zip(b, Vector3.Distance).Max();

    [TestCase("")]
    [TestCase("home/")]
    public void Nothing_jumps_from_one_clip_into_the_next(string folder)
    {
        AnimatorLayer layer = Show(folder);
        float arm = ContentTool.Build.Of(Kit.Of(GameContent.Source, hero).Recipe().Of("build")).Arm;
        // Arms up to 0.43 get the plain limit, longer ones more in proportion: an arm of 0.86
        // allows 0.6 metres a frame.
        float most = MostJump * MathF.Max(1, arm / LongArm);
        var jumps = new List<string>();
        foreach (AnimatorState state in layer.States)
        {
            if (state.Loops && Apart(At(state, 1), At(state, 0)) > 0.01f) jumps.Add($"{state.Name} goes round with a seam");
            // Transitions from any state are tried from the standing and running states only;
            // others are tested with their own transitions.
            foreach (AnimatorTransition way in state.Transitions.Concat(state.Name is "Idle" or "Move" or "Idle00"
                ? layer.AnyTransitions
                : []))
            {
                AnimatorState next = layer.States[way.Target];
                // One appears at another place, the other is a blow from its first frame on.
                if (next.Name == "Respawn" || next.Clips.Select(clip => _hero.Controller!.ClipNames[clip]).Contains("action_after"))
                    continue;
                // With an exit time the change comes at that moment; without one it may come at
                // any, so three are tried and the worst counts.
                float[] moments = way.ExitTime is { } exit ? [exit] : [0.2f, 0.45f, 0.7f];
                // A blend spreads the distance over its frames, 30 a second: 0.6 metres in 0.1
                // seconds are 0.2 a frame. Max keeps a blend shorter than a frame from enlarging
                // the jump or dividing by zero.
                float jump = moments.Max(moment => Apart(At(state, moment), At(next, 0))) / MathF.Max(1, way.Duration * 30);
                if (jump > most) jumps.Add($"{state.Name} to {next.Name}: {jump:0.00} m a frame");
            }
        }
        Assert.That(jumps, Is.Empty);
    }

    /// <summary>The game tells the animator how fast the hero goes, in metres a second.</summary>
    [TestCase("Move", 0, 6)]
    [TestCase("Move", 0, 7.8f)]
    [TestCase("Move", 0, 2.5f)]
    [TestCase("Move", 0, -3.5f)]
    [TestCase("Move", 3.5f, 0)]
    [TestCase("Move", -3.5f, 0)]
    public void A_standing_foot_keeps_its_place_at_any_speed(string state, float right, float ahead)
    {
        Show("");
        var velocity = new Vector3(right, 0, ahead);
        Move(velocity);
        _hero.SetBool("bool_move", true);
        _hero.SetBool("bool_dash", state == "Dash");
        _hero.Play(state);
        _hero.Evaluate(0);
        // Every gait begins with the left foot on the ground, for at least 30 centimetres.
        Transform toe = _joints[4];
        Vector3 before = toe.Position;
        // The time in which the hero covers 30 centimetres: 0.05 seconds at 6 metres a second. A
        // velocity of zero would have no such time.
        float seconds = 0.3f / velocity.Length();
        _hero.Evaluate(seconds);
        // The travel is added here by calculation. A foot that stands must slip back under the
        // body by just as much, so the sum is near zero; 4 centimetres are allowed, and height
        // does not count.
        Assert.That(((toe.Position + velocity * seconds - before) with { Y = 0 }).Length(), Is.LessThan(0.04f));
    }

    [Test]
    public void Only_the_sprinter_dashes_and_its_feet_keep_their_place_too()
    {
        bool dashes = Show("").States.Any(static state => state.Name == "Dash");
        // Dash is looked for in every hero's controller, so it fails both when the sprinter lacks
        // it and when another has it.
        Assert.That(dashes, Is.EqualTo(hero == "sp00"));
        if (dashes) A_standing_foot_keeps_its_place_at_any_speed("Dash", 0, 13);
    }
}
