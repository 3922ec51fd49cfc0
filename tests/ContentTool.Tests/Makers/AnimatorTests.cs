/*
 * Plays the heroes' animator with figures made from the game's real recipes. Two heroes are made
 * once for all tests: an00 for the common case and sp00 as a sprinter. Each test then gets a new
 * stage with a copy of an00, sets flags as game code would, lets time pass and looks at the state.
 * Set turns a line of flags into calls, and Now and Tag read the answer.
 */
using Engine;
using Engine.Testing;

namespace Vandrix.ContentTool.Tests.Makers;

/// <summary>The heroes' common animator, as game code drives it.</summary>
public sealed class AnimatorTests
{
    private GameContent _content = null!;
    private Stage _stage = null!;
    private Animator _hero = null!;

    /// <summary>
    /// Making figures is slow work, so it is done once and only for these two. Job names hold the
    /// hero after a space, as in "clip an00/idle". Pictures are left out, since no test here looks
    /// at them.
    /// </summary>
    [OneTimeSetUp]
    public void Make() => _content = new GameContent(HeroMaker.Jobs(GameContent.Source, new Mistakes())
        .Where(job => (job.Name.Contains(" an00") || job.Name.Contains(" sp00")) && !job.Name.StartsWith("pictures ")));

    [OneTimeTearDown] public void Remove() => _content.Dispose();

    [SetUp]
    public void Start()
    {
        _stage = new Stage();
        Show("an00");
    }

    /// <summary>
    /// Loads from the folders that GameContent has set, so Make must have run. The step lets the
    /// animator enter its first state before flags are set. A second call moves _hero on to the new
    /// copy.
    /// </summary>
    private void Show(string hero)
    {
        _hero = EngineObject.Copy(Resources.Load<SceneObject>($"figures/{hero}_model")!).GetComponent<Animator>()!;
        _stage.Step();
    }

    [TearDown] public void End() => _stage.Dispose();

    [Test]
    public void Every_clip_that_a_state_asks_for_is_there() =>
        Assert.That(_hero.Controller!.ClipNames, Is.SubsetOf(_hero.Controller.Clips.Select(clip => clip.Name)));

    /// <summary>What code sets, and the tag that it waits for a moment later.</summary>
    [TestCase("bool_move", "Move")]
    [TestCase("bool_attack", "Attack")]
    [TestCase("bool_air", "Air")]
    [TestCase("bool_stan", "Stan")]
    [TestCase("bool_dead", "Dead")]
    [TestCase("bool_hero_action", "HeroActionStart")]
    [TestCase("trg_capture", "Capture")]
    [TestCase("trg_jump bool_air", "Jump")]
    [TestCase("trg_mid_damage", "MidDamage")]
    [TestCase("trg_sp_skill", "SpecialSkill")]
    [TestCase("trg_respawn", "Respawn")]
    [TestCase("bool_gamestart", "GameStart")]
    [TestCase("trg_skill param_skill_type=40", "Skill")]
    public void States_follow_the_flags(string flags, string tag)
    {
        Set(flags);
        _stage.Step(4);
        Assert.That(Tag(), Is.EqualTo(Animator.StringToHash(tag)));
    }

    /// <summary>
    /// The same flags lead to different states: with move and dash, sp00 dashes while an00 just
    /// moves. With the hero action, sp00 stays idle, whereas an00 starts it in the test above.
    /// </summary>
    [TestCase("sp00", "bool_move bool_dash", "Dash")]
    [TestCase("sp00", "trg_dash_attack bool_attack bool_move bool_dash", "DashAttack")]
    [TestCase("sp00", "bool_hero_action", "Idle")]
    [TestCase("an00", "bool_move bool_dash", "Move")]
    public void Only_sprinters_dash_and_only_the_others_act(string hero, string flags, string tag)
    {
        Show(hero);
        States_follow_the_flags(flags, tag);
    }

    [Test]
    public void Every_card_skill_plays_its_clip_and_ends_in_idle()
    {
        // Nine rounds on one hero. Each waits for Idle at its end, so the next trigger starts from
        // rest.
        foreach ((int state, string name) in new[] { (10, "Skill_FrontAttack00"), (30, "Skill_AreaAttack"), (90, "Skill_Set") })
            foreach (int way in new[] { 10, 20, 30 })
            {
                Set($"trg_skill param_skill_type={state} param_skill_event_type={way}");
                // Waits for the state by its own name, because all skills may share a tag.
                _stage.Until(() => Now().ShortNameHash == Animator.StringToHash(name), $"{name} after {way}", 40);
                _stage.Until(() => Tag() == Animator.StringToHash("Idle"), $"{name} ends", 60);
            }
    }

    /// <summary>
    /// Flags are separated by spaces. One with "=" sets a whole number, one that begins with "trg_"
    /// fires a trigger, and any other becomes true and stays so. "trg_skill param_skill_type=40"
    /// thus fires one trigger and sets one number.
    /// </summary>
    private void Set(string flags)
    {
        foreach (string flag in flags.Split(' '))
        {
            int id = Animator.StringToHash(flag.Split('=')[0]);
            if (flag.Contains('=')) _hero.SetInteger(id, int.Parse(flag.Split('=')[1]));
            else if (flag.StartsWith("trg_", StringComparison.Ordinal)) _hero.SetTrigger(id);
            else _hero.SetBool(id, true);
        }
    }

    /// <summary>
    /// During a transition the state being entered counts, so a test sees a change as soon as
    /// blending begins.
    /// </summary>
    private StateInfo Now() => _hero.IsInTransition(0) ? _hero.GetNextState(0) : _hero.GetCurrentState(0);
    private int Tag() => Now().TagHash;
}
