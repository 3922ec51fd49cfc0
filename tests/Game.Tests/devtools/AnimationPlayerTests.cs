/*
 * Checks how the animation player adds, switches, fades, blends, stops and removes named clips.
 * Hold makes clips that keep one bone at a fixed height, and Make builds a figure with that bone
 * and registers the clips in order. After a step the bone's height therefore tells which clips are
 * in effect and with what weight. The expected frame counts rest on thirty steps a second and
 * clips of half a second.
 */
namespace Game.Tests;

/// <summary>Clips that are switched, faded and mixed by name.</summary>
public sealed class AnimationPlayerTests
{
    private Stage _stage = null!;
    private Transform _bone = null!;

    [SetUp] public void SetUp() => _stage = new Stage();
    [TearDown] public void TearDown() => _stage.Dispose();

    /// <summary>
    /// A single key gives a constant pose, so the height does not depend on how far the clip has
    /// run.
    /// </summary>
    private static AnimationClip Hold(string name, float height, bool loops = true) => new()
    {
        Name = name,
        Length = 0.5f,
        IsLooping = loops,
        Transforms = [new TransformTrack("bone", [new Vector3(0, height, 0)], null, null)],
    };

    private AnimationPlayer Make(params AnimationClip[] clips)
    {
        var o = new SceneObject("figure", typeof(Animator));
        _bone = new SceneObject("bone").Transform;
        // The bone must hang under the figure by the name the track uses, or the clips would have
        // nothing to move.
        _bone.SetParent(o.Transform);
        AnimationPlayer player = o.AddComponent<AnimationPlayer>();
        for (int i = 0; i < clips.Length; i++) Assert.That(player.AddState(clips[i].Name, clips[i]), Is.EqualTo(i));
        return player;
    }

    private static string?[] Names(AnimationPlayer player) => [.. player.States!.Select(static state => state?.name)];

    [Test]
    public void Inserted_state_moves_the_others_up_with_what_they_show()
    {
        AnimationPlayer player = Make(Hold("a", 1), Hold("b", 2));
        player.Play("b");
        _stage.Step();
        Assert.That(player._AddState("c", Hold("c", 3), 0), Is.Zero);
        // An index beyond the end is refused with -1, and the list stays as it was.
        Assert.That(player._AddState("d", Hold("d", 4), 9), Is.EqualTo(-1));
        Assert.That(Names(player), Is.EqualTo(new[] { "c", "a", "b" }));
        _stage.Step();
        // State b was playing at index 1 and is now at 2; the height shows that playback moved
        // along with it and did not fall to a, which took its old place.
        Assert.That(_bone.LocalPosition.Y, Is.EqualTo(2).Within(1e-4f));
        foreach ((string name, float height) in new[] { ("a", 1f), ("b", 2f), ("c", 3f) })
        {
            player.Play(name);
            _stage.Step();
            Assert.That(_bone.LocalPosition.Y, Is.EqualTo(height).Within(1e-4f), name);
        }
    }

    [Test]
    public void Cross_fade_goes_over_in_its_time_and_rewinds_the_old_clip()
    {
        AnimationPlayer player = Make(Hold("a", 0), Hold("b", 2));
        player.Play("a");
        _stage.Step(3);
        player.CrossFade("b", 0.4f);
        _stage.Step(6);
        // Six frames are 0.2 of 0.4 seconds, so both clips have half weight: 0 and 2 give 1.
        Assert.That(_bone.LocalPosition.Y, Is.EqualTo(1).Within(1e-3f));
        // Thirteen frames in total pass the 0.4 seconds; the old state must by then be disabled
        // and back at time 0.
        _stage.Step(7);
        Assert.That(_bone.LocalPosition.Y, Is.EqualTo(2).Within(1e-3f));
        Assert.That((player.GetState("a")!.enable, player.GetState("a")!.time, player.CurState!.name), Is.EqualTo((false, 0f, "b")));
        player.CrossFade("a", 0);
        _stage.Step();
        Assert.That(_bone.LocalPosition.Y, Is.Zero.Within(1e-3f));
    }

    [Test]
    public void Blend_leaves_the_other_states_as_they_are()
    {
        AnimationPlayer player = Make(Hold("a", 1), Hold("b", 2));
        player.Play("a");
        player.Blend("b", 0.5f, 0);
        _stage.Step();
        Assert.That((player.GetState("a")!.weight, player.GetState("b")!.weight, player.GetState("b")!.enable),
            Is.EqualTo((1f, 0.5f, true)));
        // Weights are added as they are; dividing by their sum of 1.5 would give about 1.33.
        Assert.That(_bone.LocalPosition.Y, Is.EqualTo(2).Within(1e-4f));       // 1 + 2 / 2
    }

    [Test]
    public void End_is_told_in_every_frame_until_the_state_is_stopped()
    {
        AnimationPlayer player = Make(Hold("once", 1, loops: false), Hold("loop", 1));
        int ends = 0, loopEnds = 0;
        player.GetState("once")!.SetEndCallback(() => ends++);
        player.GetState("loop")!.SetEndCallback(() => loopEnds++);
        player.Play("once");
        // Fourteen frames end just before the half second and six more go past it, leaving several
        // frames in which the callback repeats.
        _stage.Step(14);
        Assert.That(ends, Is.Zero);
        _stage.Step(6);
        Assert.That(ends, Is.GreaterThan(2));
        player.Play("loop");
        int before = ends;
        // Long enough for the loop to pass its end twice, which must not count as an end; the
        // stopped clip must fall silent too.
        _stage.Step(40);
        Assert.That((ends, loopEnds), Is.EqualTo((before, 0)));
    }

    [Test]
    public void Removed_state_leaves_an_empty_place_that_silences_the_others()
    {
        AnimationPlayer player = Make(Hold("a", 1), Hold("b", 2));
        player.Play("a");
        _stage.Step();
        player.RemoveState("b");
        // Unknown names are ignored by these calls, so state 0 remains the current one.
        player.RemoveState("none");
        player.Rewind("none");
        player.Play("none");
        Assert.That((player.CurStateIndex, player.States!.Length), Is.EqualTo((0, 2)));
        // By index the empty place can be chosen: there is no current state, and the bone drops to
        // 0 because a no longer holds it up.
        player.Play(1);
        _stage.Step();
        Assert.That((player.CurStateIndex, player.CurState, _bone.LocalPosition.Y),
            Is.EqualTo((1, (AnimationPlayer.AnimationState?)null, 0f)));
    }

    [Test]
    public void Stopped_or_hidden_player_holds_its_time_and_goes_on_later()
    {
        AnimationPlayer player = Make(Hold("a", 1));
        player.Play(0);
        _stage.Step(5);
        player.Stop();
        float time = player.GetState(0)!.clipPlayable!.Time;
        _stage.Step(5);
        Assert.That((player.GetState(0)!.clipPlayable!.Time, player.IsPlaying()), Is.EqualTo((time, false)));
        // Hiding and showing the object sets the stopped player going again without a call to
        // Play, and it continues from the time it held.
        player.SceneObject.SetActive(false);
        player.SceneObject.SetActive(true);
        _stage.Step();
        Assert.That(player.GetState(0)!.clipPlayable!.Time, Is.GreaterThan(time));
        EngineObject.DestroyNow(player);
        _stage.Step();
        // A destroyed player answers with -1 and does not throw.
        Assert.That(player.AddState("late", Hold("late", 1)), Is.EqualTo(-1));
    }

    [Test]
    public void Simple_player_hides_its_object_at_the_end()
    {
        var o = new SceneObject("figure", typeof(Animator));
        // The object sleeps while the component is added and its fields are set, so that the
        // player finds its clip when it is switched on.
        o.SetActive(false);
        AnimationPlayerSimple player = o.AddComponent<AnimationPlayerSimple>();
        (player.animClip, player.DeactivateOnEnd) = (Hold("a", 1, loops: false), true);
        o.SetActive(true);
        _stage.Step(10);
        Assert.That(o.ActiveSelf, Is.True);
        _stage.Step(10);
        Assert.That(o.ActiveSelf, Is.False);
    }
}
