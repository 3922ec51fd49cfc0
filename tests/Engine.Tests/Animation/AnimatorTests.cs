/*
 * Drives animators frame by frame and checks their states, their parameters and the place of the
 * bone they move. Figures.Make builds an animator and its bone from a controller text and a few
 * sliding clips. Setters, Play and CrossFade only leave a wish, and the next Stage.Step lets the
 * states follow it, so several tests assert both before and after a step. A step lasts a thirtieth
 * of a second, and the expected numbers rest on that: 0.1 seconds are three steps. The stage is
 * made before the figure in each test that has one.
 */
using Engine.Testing;

namespace Engine.Tests;

public sealed class AnimatorTests
{
    /// <summary>
    /// The shared figure: walks leads to and fro between idle and walk in three frames, and hit
    /// leads from any state to hurt. The first state of the layer is the one it starts in.
    /// </summary>
    private const string TwoStates = """
        float   speed=1
        bool    walks
        trigger hit
        layer Base
          idle  clip=idle loop tag=Rest
            -> walk when walks over 0.1
          walk  clip=walk tag=Move
            -> idle when !walks over 0.1
          hurt  clip=hurt
            -> idle
          any -> hurt when hit
        """;

    /// <summary>
    /// The numbers are fixed because the same function yields the hashes of states, tags and
    /// parameters that the tests below compare.
    /// </summary>
    [TestCase("move_front", 0x32F97D5F)]
    [TestCase("move_side", 0x2DE92701)]
    [TestCase("dir_damage", 0x50A401FF)]
    [TestCase("", 0)]
    public void Names_are_known_by_their_checksum(string name, int hash) => Assert.That(Animator.StringToHash(name), Is.EqualTo(hash));

    [Test]
    public void During_a_cross_fade_the_old_state_is_the_current_one_and_the_new_one_takes_its_time_along()
    {
        using var stage = new Stage();
        (Animator animator, Transform bone) =
            Figures.Make(TwoStates, Figures.Slide("idle", 1, 0, 0), Figures.Slide("walk", 1, 10, 10), Figures.Slide("hurt", 1, 0, 0));
        // Some frames in idle first, so that the times checked below can only have been counted
        // from the beginning of the cross-fade.
        stage.Step(3);
        animator.SetBool("walks", true);
        Assert.That(animator.IsInTransition(0), Is.False, "a setter changes no state by itself");
        stage.Step();
        Assert.That((animator.IsIn("idle"), animator.GoesTo("walk"), animator.IsAnyStateTransition(0)), Is.EqualTo((true, true, false)));
        // One of three frames has passed between x 0 and x 10, which gives 3.33.
        Assert.That(bone.LocalPosition.X, Is.EqualTo(10 / 3f).Within(0.01f), "a third of the cross-fade has passed");
        stage.Step(2);
        Assert.That((animator.IsIn("walk"), animator.IsInTransition(0)), Is.EqualTo((true, false)));
        // The new state has run since the fade began, so it starts its life as the current one
        // with the fade's 0.1 seconds behind it.
        Assert.That(animator.GetCurrentState(0).NormalizedTime, Is.EqualTo(0.1f).Within(1e-4f));
        Assert.That(animator.GetCurrentState(0).TagHash, Is.EqualTo(Animator.StringToHash("Move")));
        Assert.That(bone.LocalPosition.X, Is.EqualTo(10).Within(1e-3f));
    }

    [Test]
    public void A_trigger_waits_for_a_transition_that_wants_it_and_is_used_up_by_it()
    {
        using var stage = new Stage();
        (Animator animator, _) = Figures.Make("""
            trigger jump
            layer Base
              air
                -> ground after 0.2
              ground clip=ground
                -> air when jump
            """, Figures.Slide("ground", 1, 0, 0));
        // Set while in air, whose transition does not ask for it; the trigger has to stay set
        // until ground is reached.
        animator.SetTrigger("jump");
        stage.Step();
        Assert.That((animator.IsIn("air"), animator.GetBool("jump")), Is.EqualTo((true, true)));
        // 0.2 seconds are six frames, and one more is allowed for the change itself.
        stage.Until(() => animator.IsIn("ground"), "on the ground", 7);
        stage.Step();
        Assert.That((animator.IsIn("air"), animator.GetBool("jump")), Is.EqualTo((true, false)));
        animator.SetTrigger("jump");
        // Taken back before any frame has seen it, so the figure stays on the ground.
        animator.ResetTrigger("jump");
        stage.Step(20);
        Assert.That(animator.IsIn("ground"), Is.True);
    }

    [Test]
    public void A_stopped_animator_and_stopped_time_hold_the_pose()
    {
        using var stage = new Stage();
        (Animator animator, Transform bone) =
            Figures.Make(TwoStates, Figures.Slide("idle", 2, 0, 1), Figures.Slide("walk", 1, 0, 0), Figures.Slide("hurt", 1, 0, 0));
        stage.Step(15);
        StateInfo before = animator.GetCurrentState(0);
        // Fifteen frames are half a second, a quarter of the clip of two seconds. The comparer
        // wants the length exact and gives only the time some room.
        Assert.That((before.Length, before.NormalizedTime),
            Is.EqualTo((2f, 0.25f)).Using<(float, float)>((a, b) => MathF.Abs(a.Item2 - b.Item2) < 1e-4f && a.Item1 == b.Item1));
        // The length is that of the clip divided by the speed: 2 at speed 1, infinite at speed 0
        // and 1 at speed 2.
        animator.Speed = 0;
        stage.Step(5);
        Assert.That(animator.GetCurrentState(0).Length, Is.EqualTo(float.PositiveInfinity));
        Assert.That(animator.GetCurrentState(0).NormalizedTime, Is.EqualTo(before.NormalizedTime));
        // One frame with a speed that is no number; had it reached the state's time, every later
        // comparison with the time before would fail.
        animator.Speed = float.NaN;
        stage.Step();
        animator.Speed = 2;
        Assert.That(animator.GetCurrentState(0).Length, Is.EqualTo(1f));
        (Time.Scale, Time.FixedStep) = (float.Epsilon, float.Epsilon * 0.033333335f);
        // The scale is now the smallest positive float and not zero, and the step is so small that
        // it rounds to zero. Five such frames must leave the time exactly where it was.
        stage.Step(5);
        Assert.That(animator.GetCurrentState(0).NormalizedTime, Is.EqualTo(before.NormalizedTime));
        animator.Unscaled = true;
        stage.Step();
        // The unscaled frame of 1/30 second counts double at speed 2, and the clip lasts two
        // seconds, so the time grows by 1/30 of a pass.
        Assert.That(animator.GetCurrentState(0).NormalizedTime, Is.EqualTo(before.NormalizedTime + 1 / 30f).Within(1e-4f));
        // The clip slides from 0 to 1, so the bone's x equals the share of the clip that has
        // passed.
        Assert.That(bone.LocalPosition.X, Is.EqualTo(animator.GetCurrentState(0).NormalizedTime).Within(1e-3f));
    }

    [TestCase("", false)]
    [TestCase("loop", true)]
    public void Time_in_a_state_grows_past_one_pass(string loop, bool startsAgain)
    {
        using var stage = new Stage();
        (Animator animator, Transform bone) = Figures.Make($"layer Base\n  only clip=only {loop}", Figures.Slide("only", 1, 0, 1));
        // 45 frames are one and a half passes. The time reads 1.5 either way, but the pose starts
        // again at 0.5 with a loop and stays at the end, 1, without.
        stage.Step(45);
        Assert.That(animator.GetCurrentState(0).NormalizedTime, Is.EqualTo(1.5f).Within(1e-3f));
        Assert.That(animator.GetCurrentState(0).IsLooping, Is.EqualTo(startsAgain));
        Assert.That(bone.LocalPosition.X, Is.EqualTo(startsAgain ? 0.5f : 1).Within(1e-3f));
    }

    [Test]
    public void Play_and_cross_fade_take_effect_at_the_next_evaluation()
    {
        using var stage = new Stage();
        (Animator animator, _) =
            Figures.Make(TwoStates, Figures.Slide("idle", 1, 0, 0), Figures.Slide("walk", 1, 0, 0), Figures.Slide("hurt", 1, 0, 0));
        animator.SetBool("walks", true);
        // Ten frames are more than the fade of three needs, so walk is the current state by now.
        stage.Step(10);
        animator.Play("hurt", 0, 0.5f);
        Assert.That(animator.IsIn("walk"), Is.True);
        stage.Step();
        // The step that carries out Play also moves the time on, hence one frame more than the 0.5
        // asked for.
        Assert.That(animator.GetCurrentState(0).NormalizedTime, Is.EqualTo(0.5f + 1 / 30f).Within(1e-4f));
        Assert.That(animator.IsIn("hurt"), Is.True);
        animator.CrossFade("walk", 0.2f, 0, 0.25f);
        // Three of the six frames of the fade. The new state began at 0.25 and has gained 0.1,
        // while hurt is still the current one.
        stage.Step(3);
        Assert.That((animator.IsIn("hurt"), animator.GoesTo("walk")), Is.EqualTo((true, true)));
        Assert.That(animator.GetNextState(0).NormalizedTime, Is.EqualTo(0.35f).Within(1e-4f));
        // An unknown hash and a layer that does not exist both answer false and throw nothing.
        Assert.That((animator.HasState(0, Animator.StringToHash("walk")), animator.HasState(0, 5), animator.HasState(1, 0)),
            Is.EqualTo((true, false, false)));
    }

    /// <summary>
    /// Interrupts a cross-fade halfway and checks that the new one starts from the pose last seen
    /// and not from that of either state.
    /// </summary>
    [Test]
    public void A_hit_breaks_into_a_cross_fade_without_a_jump()
    {
        using var stage = new Stage();
        (Animator animator, Transform bone) = Figures.Make("""
            bool walks
            trigger hit
            layer Base
              idle clip=idle
                -> walk when walks over 0.2
              walk clip=walk
              hurt clip=hurt
              any -> hurt when hit over 0.1
            """, Figures.Slide("idle", 1, 0, 0), Figures.Slide("walk", 1, 6, 6), Figures.Slide("hurt", 1, 0, 0));
        animator.SetBool("walks", true);
        stage.Step(3);
        // Three of six frames between 0 and 6.
        Assert.That(bone.LocalPosition.X, Is.EqualTo(3).Within(1e-3f));
        animator.SetTrigger("hit");
        stage.Step();
        Assert.That((animator.IsIn("idle"), animator.GoesTo("hurt"), animator.IsAnyStateTransition(0)), Is.EqualTo((true, true, true)));
        // From 3, the pose at the moment of the hit, a third of the way to 0 leaves 2. The current
        // state remains idle; only the target has changed from walk to hurt.
        Assert.That(bone.LocalPosition.X, Is.EqualTo(2).Within(1e-3f), "a third of the way from the seen pose to the new one");
        stage.Step(2);
        Assert.That(animator.IsIn("hurt"), Is.True);
    }

    /// <summary>
    /// Both conditions stay true, so the transition to stunned would be possible in each frame. The
    /// order of the text decides, and it must do so for as long as both last.
    /// </summary>
    [Test]
    public void Of_two_lasting_wishes_the_one_named_first_wins_for_good()
    {
        using var stage = new Stage();
        (Animator animator, _) = Figures.Make("""
            bool dead stunned
            layer Base
              idle
              dead
              stunned
              any -> dead when dead
              any -> stunned when stunned
            """);
        animator.SetBool("stunned", true);
        stage.Step(2);
        Assert.That(animator.IsIn("stunned"), Is.True);
        animator.SetBool("dead", true);
        // Looks at each frame singly, since a figure that flickers between the two states could be
        // right at the end by chance.
        for (int i = 0; i < 6; i++)
        {
            stage.Step();
            Assert.That(animator.IsIn("dead"), Is.True);
        }
    }

    [Test]
    public void Layers_cover_or_add_to_the_masked_bones()
    {
        using var stage = new Stage();
        AnimationClip all = Figures.Slide("all", 1, 1, 1), over = Figures.Slide("over", 1, 5, 5),
            shake = Figures.Slide("shake", 1, 7, 9, path: "Bone/Tip");
        // Adds a track that holds the tip at 1, so that the base layer moves both the bone and its
        // tip.
        all = new AnimationClip { Name = "all", Length = 1, Transforms = [.. all.Transforms, new TransformTrack("Bone/Tip", [Vector3.One], null, null)] };
        (Animator animator, Transform bone) = Figures.Make("""
            layer Base
              all clip=all
            layer "Damage Layer" mask=Bone weight=0.5
              over clip=over
            layer Shake additive mask=Tip
              shake clip=shake
            """, all, over, shake);
        var tip = new SceneObject("Tip").Transform;
        // Hung below the bone before the first step, so that the tracks for Bone/Tip have
        // something to move.
        tip.SetParent(bone);
        stage.Step(15);
        Assert.That((animator.LayerCount, animator.GetLayerIndex("Damage Layer"), animator.GetLayerIndex("none")), Is.EqualTo((3, 1, -1)));
        // The base gives 1, the covering layer 5 at half weight: 1 + (5 - 1) * 0.5 is 3.
        Assert.That(bone.LocalPosition.X, Is.EqualTo(3).Within(1e-3f));
        // The mask names only Bone, so the tip is not covered. After half a second the added clip
        // has gone from 7 to 8, and only that 1 is added, not the 8.
        Assert.That(tip.LocalPosition.X, Is.EqualTo(2).Within(1e-3f), "1, and the change of the added clip since its start");
        // Without its weight the layer lets the base show through again.
        animator.SetLayerWeight(1, 0);
        stage.Step();
        Assert.That(bone.LocalPosition.X, Is.EqualTo(1).Within(1e-3f));
    }

    /// <summary>
    /// Four clips without places of their own are blended by two parameters; the first pulls
    /// towards ahead and back, the second towards left and right.
    /// </summary>
    [Test]
    public void A_blend_follows_its_parameters_and_tells_the_shares()
    {
        using var stage = new Stage();
        (Animator animator, Transform bone) = Figures.Make("""
            float front side
            layer Base
              move blend=front,side ahead back left right loop
            """, Figures.Slide("ahead", 1, 8, 8), Figures.Slide("back", 1, -8, -8), Figures.Slide("left", 1, 2, 2), Figures.Slide("right", 0.5f, 4, 4));
        animator.SetFloat("front", 1);
        stage.Step();
        Assert.That(bone.LocalPosition.X, Is.EqualTo(8).Within(1e-3f));
        animator.SetFloat("front", 0.5f);
        animator.SetFloat("side", 0.5f);
        stage.Step();
        var clips = new List<ClipInfo>();
        animator.GetCurrentClips(0, clips);
        // Halfway between the two directions each clip has half a share, and clips without a share
        // are left out.
        Assert.That(clips.Select(c => (c.Clip.Name, c.Weight)), Is.EqualTo(new[] { ("ahead", 0.5f), ("right", 0.5f) }));
        // The shares weigh the poses, 8 * 0.5 + 4 * 0.5, and in the same way the lengths checked
        // next, 1 * 0.5 + 0.5 * 0.5.
        Assert.That(bone.LocalPosition.X, Is.EqualTo(6).Within(1e-3f));
        Assert.That(animator.GetCurrentState(0).Length, Is.EqualTo(0.75f).Within(1e-4f), "clips of different lengths keep step");
    }

    [Test]
    public void A_damped_float_gets_closer_and_never_beyond()
    {
        using var stage = new Stage();
        (Animator animator, _) = Figures.Make("float speed\nlayer Base\n  only");
        int hash = Animator.StringToHash("speed");
        float before = 0;
        for (int i = 0; i < 30; i++)
        {
            // The last two arguments are the damping time and the time that has passed. The value
            // changes in the call itself, without a step of the stage; thirty calls make one
            // second, ten times the damping time.
            animator.SetFloat(hash, 1, 0.1f, 1 / 30f);
            Assert.That(animator.GetFloat(hash), Is.GreaterThan(before).And.LessThanOrEqualTo(1));
            before = animator.GetFloat(hash);
        }
        Assert.That(before, Is.GreaterThan(0.99f));
        // When no time passes, even a distant goal changes nothing.
        animator.SetFloat(hash, 5, 0.1f, 0);
        Assert.That(animator.GetFloat(hash), Is.EqualTo(before));
    }

    /// <summary>
    /// Separates the two ways to stop an animator: switching off the component keeps state and
    /// parameters, hiding its object throws both away.
    /// </summary>
    [Test]
    public void A_figure_that_was_hidden_begins_anew_and_one_that_was_only_switched_off_goes_on()
    {
        using var stage = new Stage();
        (Animator animator, _) =
            Figures.Make(TwoStates, Figures.Slide("idle", 1, 0, 0), Figures.Slide("walk", 1, 0, 0), Figures.Slide("hurt", 1, 0, 0));
        animator.SetBool("walks", true);
        stage.Step(10);
        animator.Enabled = false;
        stage.Step();
        animator.Enabled = true;
        stage.Step();
        Assert.That(animator.IsIn("walk"), Is.True);
        animator.SceneObject.SetActive(false);
        animator.SceneObject.SetActive(true);
        // No step comes between, so the restart happens as the object is shown. The parameters
        // return to the defaults of the text: walks to false, speed to 1.
        Assert.That((animator.IsIn("idle"), animator.GetBool("walks"), animator.GetFloat("speed")), Is.EqualTo((true, false, 1f)));

        animator.SetBool("walks", true);
        stage.Step(10);
        // The component is already off when the object goes, and still the state must not survive.
        animator.Enabled = false;
        animator.SceneObject.SetActive(false);
        animator.SceneObject.SetActive(true);
        animator.Enabled = true;
        Assert.That((animator.IsIn("idle"), animator.GetBool("walks")), Is.EqualTo((true, false)),
            "it was switched off before it was hidden");
    }

    /// <summary>
    /// Adds up the root motion it is told, taken from the animator on its own object.
    /// </summary>
    private sealed class Body : Component
    {
        public Vector3 Told;
        protected internal override void RootMotionStep() => Told += GetComponent<Animator>()!.DeltaPosition;
    }

    /// <summary>
    /// Both the figure and its parent have a Body, but only the one beside the animator may be
    /// called.
    /// </summary>
    [Test]
    public void Root_motion_is_told_to_the_animated_object_alone()
    {
        using var stage = new Stage();
        (Animator animator, _) = Figures.Make("layer Base\n  run clip=run loop", Figures.Slide("run", 0.5f, 0, 3, loops: true, path: ""));
        var shell = new SceneObject("shell", typeof(Body));
        animator.Transform.SetParent(shell.Transform);
        // A quarter turn makes the figure's own x axis point along -z in the world.
        animator.Transform.LocalEulerAngles = new Vector3(0, 90, 0);
        Body body = animator.SceneObject.AddComponent<Body>();
        animator.ApplyRootMotion = true;
        // One second is two passes of the clip, 3 each, so the loop's jump back to 0 must not be
        // subtracted.
        stage.Step(30);
        Assert.That(Vector3.Distance(body.Told, new Vector3(0, 0, -6)), Is.LessThan(0.01f), "6 along its own x, turned to the right");
        // The motion is only told: Body does not move anything, so the figure stays where it was.
        Assert.That((shell.GetComponent<Body>()!.Told, animator.Transform.LocalPosition), Is.EqualTo((Vector3.Zero, Vector3.Zero)));
    }

    /// <summary>
    /// Writes down when its state is entered and left. It switches the animator off from within the
    /// exit call, so the animator has to bear being stopped in the middle of its own evaluation.
    /// </summary>
    public sealed class Witness : StateBehaviour
    {
        public List<string> Seen { get; } = [];
        public override void OnStateEnter(Animator animator, StateInfo state, int layer) =>
            Seen.Add($"enter {state.ShortNameHash == Animator.StringToHash("a")}");
        public override void OnStateExit(Animator animator, StateInfo state, int layer)
        {
            Seen.Add("exit");
            animator.Enabled = false;
        }
    }

    [Test]
    public void Behaviours_hear_of_coming_and_going_and_each_animator_has_its_own()
    {
        using var stage = new Stage();
        // The behaviour is named by its full type name and hangs on state a alone, so coming to b
        // leaves no entry.
        string text = $"bool go\nlayer Base\n  a behaviour={typeof(Witness).FullName}\n    -> b when go over 0.1\n  b";
        (Animator first, _) = Figures.Make(text);
        (Animator second, _) = Figures.Make(text);
        stage.Step();
        first.SetBool("go", true);
        // Two of the three frames of the fade: state a is still the current one and has not been
        // left.
        stage.Step(2);
        Assert.That(first.GetBehaviours<Witness>().Single().Seen, Is.EqualTo(new[] { "enter True" }));
        stage.Step(3);
        Assert.That(first.GetBehaviours<Witness>().Single().Seen, Is.EqualTo(new[] { "enter True", "exit" }));
        Assert.That(first.Enabled, Is.False);
        // The second animator was built from the same text but never told to go; had they shared
        // one behaviour, it would hold the exit too.
        Assert.That(second.GetBehaviours<Witness>().Single().Seen, Has.Count.EqualTo(1));
    }

    /// <summary>
    /// Exchanges a clip in a copy of a controller and checks that the animator still playing the
    /// first one notices nothing.
    /// </summary>
    [Test]
    public void A_copy_of_a_controller_can_play_other_clips()
    {
        using var stage = new Stage();
        (Animator animator, Transform bone) = Figures.Make("layer Base\n  only clip=only", Figures.Slide("only", 1, 1, 1));
        AnimatorController own = animator.Controller!, other = EngineObject.Copy(own);
        // The clip is replaced under the name used in the text, while the new clip keeps its own
        // name.
        other.SetClip("only", Figures.Slide("another", 1, 2, 2));
        stage.Step();
        Assert.That(bone.LocalPosition.X, Is.EqualTo(1));
        animator.Controller = other;
        stage.Step();
        Assert.That(bone.LocalPosition.X, Is.EqualTo(2));
        Assert.That((own.Clips.Single().Name, other.Clips.Single().Name), Is.EqualTo(("only", "another")));
    }
}
