namespace Game.Tests;

/// <summary>Effects that follow, fly, or show with a hero's motions.</summary>
public sealed class EffectMotionTests : EffectFixture
{
    [TestCase("KyAttachPosition", FollowFlag.All, 2, 2)]
    [TestCase("KyAttachPosition", FollowFlag.All, -0.75f, 0)]
    [TestCase("KyAttachPosition", FollowFlag.XZ, 2, 0)]
    [TestCase("KyAttachPosition2", FollowFlag.All, -2, -1)]
    public void AnAttachedEffectFollowsOnItsAxes(string kind, FollowFlag axes, float jump, float height)
    {
        var attached = Make<AttachedPosition>($"Effect | {kind} m_offsetPosition=(0,0,1)");
        Transform feet = new SceneObject("Feet").Transform, hips = new SceneObject("Hips").Transform;
        feet.EulerAngles = new Vector3(0, 90, 0);
        hips.Position = Vector3.UnitY;
        attached.AttachTransform = attached.RotationTransform = feet;
        attached.FollowParam = new FollowParam { followTransform = hips, flag = axes };
        Stage.Step();
        hips.Position += new Vector3(0, jump, 3);
        Stage.Step();
        AssertNear(attached.Transform.Position, new Vector3(1, height, 3));
    }

    [TestCase(0.3f, 0)]
    [TestCase(0.05f, 0.05f)]
    public void ASteadyHeightIsLearntUnlessItIsTooSmall(float change, float liftAfterwards)
    {
        var attached = Make<KyAttachPosition>("Effect | KyAttachPosition");
        Transform hips = new SceneObject("Hips").Transform;
        attached.AttachTransform = new SceneObject("Feet").Transform;
        attached.FollowParam = new FollowParam { followTransform = hips, flag = FollowFlag.All };
        attached.InitFollowY();
        hips.Position = Vector3.UnitY * change;
        Stage.Step(19);
        Assert.That(attached.Transform.Position.Y, Is.EqualTo(change).Within(0.001f));
        Stage.Step();
        Assert.That(attached.Transform.Position.Y, Is.EqualTo(liftAfterwards).Within(0.001f));
    }

    [Test]
    public void AShotLandsExactlyOnItsTargetOnceAndEmitsAgainWhenItIsReused()
    {
        var shot = Make<KyBattleFxMoveToTarget>("Shot | KyBattleFxMoveToTarget Speed=90 | ParticleSystem");
        ParticleSystem trail = shot.GetComponent<ParticleSystem>()!;
        int arrivals = 0;
        shot.SetArriveCallback(() => arrivals++);
        shot.SetTarget(new Vector3(0, 0, 4));
        Stage.Step();
        AssertNear(shot.Transform.Position, new Vector3(0, 0, 3));
        Stage.Step(5);
        Assert.That((shot.Transform.Position.Z, arrivals, trail.Emission), Is.EqualTo((4f, 1, false)));

        shot.SceneObject.SetActive(false);
        shot.SceneObject.SetActive(true);
        Assert.That(trail.Emission);
    }

    [TestCase(1)]
    [TestCase(2)]
    [TestCase(0.5f)]
    public void AFlightAlongACurveKeepsPaceWithTheBattle(float speedOfTime)
    {
        var flight = Make<KyBattleFxHermiteSplineMoveThis>("Flight | KyBattleFxHermiteSplineMoveThis Speed=5");
        flight.Positions = [Vector3.Zero, Vector3.UnitZ * 100];
        flight.Tangents = [Vector3.UnitZ * 100, Vector3.UnitZ * 100];
        flight.Restart();
        KyGameTimer.System.timeScale = speedOfTime;
        Stage.Step(30);
        Assert.That(flight.Transform.Position.Z, Is.EqualTo(5 * speedOfTime).Within(0.2f));
    }

    [Test]
    public void AHerosOwnEffectsShowWithItsStatesAndFollowItsBones()
    {
        SceneObject hero = Make("""
            Hero | EffectMotionTests.Motions
              + KyBattleFxUniqueHeroEffect
                  Effects[0] = (EffectName="glow{variation}" BoneName=Hand AnimationNames=Run Position=(0,1,0))
                  Effects[1] = (EffectName="glow{variation}" AnimationNames=Run IsExclusive=true DamageBehaviorType=NonDamaged)
              Hand at 2,0,0
            """);
        var effects = hero.GetComponent<KyBattleFxUniqueHeroEffect>()!;
        Motions motions = hero.GetComponent<Motions>()!;
        effects.Initialize([[Resources.Read("glow03")]], heroVariation: 3);
        Assert.That(Shown("Idle"), Is.EqualTo((false, true)));
        Assert.That(Shown("Run"), Is.EqualTo((true, false)));
        AssertNear(effects.Effects[0].EffectTransform!.Position, new Vector3(2, 1, 0));
        motions.IsHurt = true;
        Assert.That(Shown("Idle"), Is.EqualTo((false, false)));

        (bool, bool) Shown(string state)
        {
            motions.State = state;
            Stage.Step();
            return (effects.Effects[0].EffectObject!.ActiveSelf, effects.Effects[1].EffectObject!.ActiveSelf);
        }
    }

    [Test]
    public void APlacedThingFallsOnceTheGroundIsGone()
    {
        SceneObject ground = Make("Ground at 0,-0.5,0 | BoxCollider");
        var thing = Make<KyBattleFxMayFall>("Thing | KyBattleFxMayFall");
        int falls = 0;
        thing.Initialize();
        thing.OnFallen = () => falls++;
        Stage.Step(12);
        Assert.That(falls, Is.Zero);
        EngineObject.DestroyNow(ground);
        Stage.Step(20);
        Assert.That(falls, Is.EqualTo(1));
        Assert.That(thing.Transform.Position.Y, Is.LessThan(-0.5f));
    }

    [Test]
    public void AFixedScaleOutlivesAParentThatWasScaledToNothing()
    {
        SceneObject parent = Make("Parent scale 0\n  Child | KyFixedLossyScale");
        Stage.Step();
        parent.Transform.LocalScale = new Vector3(2);
        Stage.Step();
        AssertNear(parent.Transform.GetChild(0).LocalScale, new Vector3(0.5f));
    }

    [Test]
    public void AnEasedNumberFinishesItsWayBeforeItTakesTheNext()
    {
        var number = new KyEaseFloat();
        number.Setup(0, 10, 1, false, Ease.Linear);
        number.Setup(0, 20, 5, false, Ease.InQuad);
        float[] values = [number.Update(0.5f), number.Update(0.6f), number.Update(0.5f), number.Update(9)];
        Assert.That(values, Is.EqualTo(new float[] { 5, 10, 15, 20 }));
    }

    [Test]
    public void AGaugeIgnoresTheGoalThatItHasReached()
    {
        var gauge = new KyFillAmountAnimation(0.5f);
        gauge.Begin(0, 0.25f, aIsReverse: false);
        gauge.Update(0.25f);
        Assert.That(gauge.GetCurrentFillRatio(), Is.EqualTo(0.375f));
        gauge.Update(0.25f);
        gauge.Begin(0, 0.25f, aIsReverse: false);
        Assert.That((gauge.GetCurrentFillRatio(), gauge.IsRunning()), Is.EqualTo((0.75f, false)));
    }

    private sealed class Motions : Component, IAnimatorHolder
    {
        public string State = "";
        public bool IsHurt;

        public int GroupId => (int)EGroupId.Blue;
        public int GroupColorId => GroupId;

        public int GetStateHash() => Animator.StringToHash(State);
        public int GetStateTagHash() => 0;
        public bool IsDamaging() => IsHurt;
        public string? GetCurrentClipName() => null;
        public bool GetAnimatorEnabled() => true;
    }
}
