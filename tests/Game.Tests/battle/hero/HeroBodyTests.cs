/*
 * Exercises KyBattleHero alone: movement, ground checks, falling, turning, hit reactions and the
 * swaying of its scarf. Begin prepares content, a timer, a floor and one hero, and Make builds
 * further heroes from a model file. With no control attached, the tests call the hero's methods
 * themselves and step the stage, and a speed meant to last is set again before every step. The
 * frame counts assume 30 steps a second.
 */
using System.Reflection;
using battle;

namespace Game.Tests;

/// <summary>A hero's body on a floor that ends at z = 10, without a control that would steer it.</summary>
public sealed class HeroBodyTests
{
    private ContentStage _content = null!;
    private KyBattleHero _hero = null!;
    private SceneObject _floor = null!;

    private Stage Stage => _content.Stage;

    [SetUp]
    public void Begin()
    {
        _content = new ContentStage();
        _content.PublishBuilt();
        new SceneObject("Timer").AddComponent<KyGameTimer>();
        // The top of the floor is at y = 0 and it reaches from -10 to 10 in x and z. It has to be
        // there before Make, which steps the stage with the hero already active.
        _floor = EngineObject.Copy(Resources.Read("Floor at 0,-0.5,0 | BoxCollider Size=(20,1,20)", "Floor"));
        _hero = Make("an00");
    }

    [TearDown]
    public void End() => _content.Dispose();

    [Test]
    public void Every_hash_is_that_of_its_name()
    {
        // The constants are found by reflection, so a new one is covered without a change here,
        // provided its name ends in Hash. GameWin1stOther_loopHash, for example, must equal the
        // hash of GameWin1stOther_loop. The check for an empty list keeps the loop from passing
        // over nothing.
        FieldInfo[] hashes = [.. typeof(KyBattleHeroBase).GetFields().Where(static field => field.IsLiteral)];
        Assert.That(hashes, Is.Not.Empty);
        foreach (FieldInfo hash in hashes)
            Assert.That(hash.GetValue(null), Is.EqualTo(Animator.StringToHash(hash.Name[..^"Hash".Length])), hash.Name);
    }

    [TestCase("sp00", true)]
    [TestCase("an00", false)]
    [TestCase("he00", false)]
    public void Sprinters_dash_and_all_others_act(string file, bool isSprinter)
    {
        KyBattleHero hero = Make(file);
        // Every hero is asked for both the dash and the action, and its kind decides which of them
        // takes effect.
        hero.Move(aIsDash: true, aIsWall: false);
        hero.HeroAction(true);
        Stage.Step(20);
        Assert.That((hero.HasDash(), hero.IsDashing(), hero.IsHeroAction()), Is.EqualTo((isSprinter, isSprinter, !isSprinter)));
    }

    [Test]
    public void A_knocked_out_hero_falls_once_and_then_lies_waiting()
    {
        _hero.Dead();
        Stage.Until(_hero.IsDeadWaiting, "it lies", 60);
        // A normalized time above 1 means that the clip has run past its end without being started
        // again.
        Stage.Step(90);
        Assert.That(_hero.IsDeadWaiting() && _hero.GetAnimatonNormalizedTime() > 1);
    }

    [Test]
    public void It_sees_the_ledge_ahead_and_falls_over_it()
    {
        _hero.Warp(new Vector3(0, 0, 7));
        _hero.SetMove(new Vector3(0, 0, 4));
        Stage.Step();
        Assert.That(_hero.IsGround() && _hero.IsFrontGround());
        // Run stands first in the condition so that the speed is set before each check, and it
        // returns true so that the second half is evaluated.
        Stage.Until(() => Run() && !_hero.IsFrontGround(), "the ledge is near");
        Assert.That(_hero.IsGround() && !_hero.IsCheckGroundedFrontWall);
        Stage.Until(() => Run() && _hero.Transform.Position.Y < -2, "it falls");
        // The remembered position must lie on the floor, close to its edge at z = 10, and not
        // follow the hero down.
        Assert.That(_hero.IsAir() && _hero.LastGroundPosition.Z is > 9.5f and <= 10);

        bool Run()
        {
            // Speed.Y is passed on because a zero here would cancel the fall gathered so far at
            // every step.
            _hero.SetMove(new Vector3(0, _hero.Speed.Y, 4));
            return true;
        }
    }

    [Test]
    public void A_floor_that_falls_away_is_not_remembered()
    {
        Vector3 before = _hero.LastGroundPosition;
        // The tag alone makes the difference: the hero still counts as grounded, but the place is
        // not taken as its last ground position.
        _floor.Tag = "FallingFloor";
        _hero.Warp(new Vector3(3, 0, 3));
        Stage.Step(2);
        Assert.That((_hero.IsGround(), _hero.LastGroundPosition), Is.EqualTo((true, before)));
    }

    [Test]
    public void Only_the_invincible_are_kept_from_falling_out_of_the_world([Values] bool isInvincible)
    {
        // The floor ends at z = 10, so the hero at 30 has nothing below it. An invincible one is
        // held at the limit of -3, while any other is below -10 after three seconds.
        new SceneObject("Param").AddComponent<KyBattleParam>().RESTRICTED_PARAM.Y = -3;
        _hero.SetMuteki(isInvincible);
        _hero.Warp(new Vector3(0, 0, 30));
        Stage.Step(90);
        Assert.That(_hero.Transform.Position.Y, isInvincible ? Is.EqualTo(-3).Within(0.01) : Is.LessThan(-10));
    }

    [Test]
    public void Its_own_time_changes_the_velocity_and_not_the_speed()
    {
        _hero.SetMove(new Vector3(4, 0, 0));
        // Speed keeps the 4 that was set, and Velocity is that times the scale: 4 * 0.5 = 2. A
        // scale of 0 clears the speed, and going back to 1 does not restore it.
        _hero.ChangeLocalTimeScale(0.5f);
        Assert.That((_hero.Velocity.X, _hero.Speed.X), Is.EqualTo((2f, 4f)));
        _hero.ChangeLocalTimeScale(0);
        _hero.ChangeLocalTimeScale(1);
        Assert.That(_hero.Speed, Is.EqualTo(Vector3.Zero));
    }

    [Test]
    public void It_turns_the_short_way_and_no_faster_than_it_may()
    {
        _hero.SetRotation(170f);
        _hero.SetRotationSpeed(20, 90);
        // From 170 to -170 is 20 degrees across 180, not 340 the other way. At 90 degrees a second
        // one step turns by 3, to 173, and the end is read as 190, which is the same angle as
        // -170.
        _hero.MoveRotation(-170f);
        Stage.Step();
        Assert.That(_hero.RotY, Is.EqualTo(173).Within(0.01));
        Stage.Step(30);
        Assert.That(_hero.Transform.EulerAngles.Y, Is.EqualTo(190).Within(0.1));
    }

    /// <summary>
    /// 10 steps are a third of a second and the speed returns; 31 are just over a second and it is
    /// lost.
    /// </summary>
    [TestCase(10, 4f)]
    [TestCase(31, 0f)]
    public void A_stashed_speed_keeps_for_a_second(int frames, float speed)
    {
        _hero.SetMove(new Vector3(4, 0, 0));
        _hero.StashGroundSpeed();
        Stage.Step(frames);
        _hero.UnstashGroundSpeed();
        Assert.That(_hero.Speed.X, Is.EqualTo(speed).Within(0.01));
    }

    /// <summary>
    /// The clip must stand still for frames - 1 steps and move on the next. 0.19 seconds lie
    /// between five steps (0.167) and six (0.2). The extension lengthens the running stop; by
    /// itself it would be over long before ten steps.
    /// </summary>
    [TestCase(0f, 6)]
    [TestCase(0.1f, 10)]
    public void A_hit_stop_holds_the_clip_for_its_time(float extension, int frames)
    {
        float time = _hero.GetAnimatonNormalizedTime();
        _hero.HitStop(0.19f);
        if (extension > 0) _hero.HitStop(extension, hitStopTimerCompletion: true);
        Stage.Step(frames - 1);
        Assert.That(_hero.GetAnimatonNormalizedTime(), Is.EqualTo(time));
        Stage.Step();
        Assert.That(_hero.GetAnimatonNormalizedTime(), Is.GreaterThan(time));
    }

    /// <summary>
    /// The expected value is the signed angle to the attacker divided by 180: ahead 0, right 0.5,
    /// left -0.5, behind 1. The height of 5 must not count.
    /// </summary>
    [TestCase(0, 1, 0)]
    [TestCase(1, 0, 0.5f)]
    [TestCase(-1, 0, -0.5f)]
    [TestCase(0, -1, 1)]
    public void It_flinches_towards_the_attacker_and_recovers(float x, float z, float direction)
    {
        _hero.PlayDamage(new Vector3(x, 5, z), default, ATK_ATTR.NO_DAMAGE_EFFECT);
        Assert.That(_hero.IsDamaging(), Is.False);
        _hero.PlayDamage(new Vector3(x, 5, z), default, ATK_ATTR.NORMAL);
        Stage.Step(5);
        Assert.That(_hero.IsDamaging());
        Assert.That(_hero.dir_damage, Is.EqualTo(direction).Within(0.01));
        Stage.Step(10);
        Assert.That(_hero.IsDamaging(), Is.False);
    }

    [TestCase(50, "skill_teleport00")]
    [TestCase(95, "idle")]
    public void A_forced_skill_without_an_enlarged_state_takes_the_usual_one(int skillState, string clip)
    {
        _hero.ForceSkill(skillState, 0.1f, isBig: true);
        Stage.Step();
        Assert.That(_hero.GetAnimationClipName(), Is.EqualTo(clip));
    }

    [Test]
    public void Its_scarf_hangs_at_rest_and_trails_when_the_body_is_carried_along()
    {
        Transform tip = _hero.HeroAnimation.FindTransform("swayA4")!;
        Stage.Step(60);
        Vector3 hanging = _hero.Transform.InverseTransformPoint(tip.Position);
        // The tip is compared in the body's own space, so the travel itself does not count. Moving
        // towards +X, the scarf must lag towards -X and lift.
        for (int i = 0; i < 15; i++)
        {
            _hero.SetMove(new Vector3(6, 0, 0));
            Stage.Step();
        }
        Vector3 flying = _hero.Transform.InverseTransformPoint(tip.Position);
        Assert.That(flying.X, Is.LessThan(hanging.X - 0.2f));
        Assert.That(flying.Y, Is.GreaterThan(hanging.Y + 0.1f));
    }

    private KyBattleHero Make(string file)
    {
        Answer<SceneObject?> model =
            _content.Ask(YbAssetBundleLoaderEx.LoadAssetAsObservable<SceneObject>($"Models/{file}/{file}_00_battle", true));
        // Loading is asynchronous, so the stage is stepped until the model has arrived.
        Stage.Until(() => model.Values.Count > 0, "the model is loaded");
        // The body starts switched off so that YbLinkModel has its template before it becomes
        // active. The rigid body has no gravity, which leaves falling to KyBattleHero.
        SceneObject body = EngineObject.Copy(Resources.Read("""
            Body off layer BattleObj
              + RigidBody UseGravity=false
              + CapsuleCollider Radius=0.4 Height=1.6 Center=(0,0.8,0)
              + YbLinkModel
              + KyBattleHero
            """, "Body"));
        body.GetComponent<YbLinkModel>()!.TemplateModel = model.Values[0];
        body.SetActive(true);
        KyBattleHero hero = body.GetComponent<KyBattleHero>()!;
        hero.Init(null, null);
        hero.SetBattleParam(100);
        Stage.Step(5);
        return hero;
    }
}
