/*
 * Checks how particle effects behave under changed time, when they end, and how their curves are
 * read and scaled. The game timers are static, so Begin sets them up after the stage is made, and
 * End resumes time, disposes of the stage and resets them for the next test.
 */
namespace Game.Tests;

/// <summary>Effects in slow motion, at their end, and on their way.</summary>
public sealed class ParticleTests
{
    private Stage _stage = null!;

    [SetUp]
    public void Begin()
    {
        _stage = new Stage();
        KyTimer.Init();
    }

    [TearDown]
    public void End()
    {
        KyTimer.ResumeTime();
        _stage.Dispose();
        KyTimer.Init();
    }

    [Test]
    public void Effect_runs_at_full_speed_in_slow_motion()
    {
        var o = new SceneObject("Effect", typeof(ParticleSystem), typeof(TrailRenderer));
        var particle = o.GetComponent<ParticleSystem>()!;
        var trail = o.GetComponent<TrailRenderer>()!;
        (particle.Duration, trail.Time) = (100, 2);
        o.AddComponent<YbUnscaleTimeParticle>();
        KyGameTimer.System.timeScale = 0.25f;
        _stage.Step(30);
        // 30 steps are one real second, and the effect has aged by all of it despite the scale of
        // 0.25.
        Assert.That(particle.Time, Is.EqualTo(1).Within(0.01f));
        // The trail's lifetime shrinks with the scale, 2 × 0.25 = 0.5, so that it lasts 2 real
        // seconds. At scale 1 the 2 must come back.
        Assert.That(trail.Time, Is.EqualTo(0.5f));
        KyGameTimer.System.timeScale = 1;
        _stage.Step();
        Assert.That(trail.Time, Is.EqualTo(2));
        float before = particle.Time;
        // Stopped time is different from slow motion: the effect stands still.
        KyTimer.StopTime();
        _stage.Step(30);
        Assert.That(particle.Time, Is.EqualTo(before));
    }

    [TestCase(true)]
    [TestCase(false)]
    public void Object_ends_with_its_last_particle(bool ends)
    {
        var particle = new SceneObject("Effect").AddComponent<ParticleSystem>();
        (particle.Loop, particle.Duration, particle.StartLifetime) = (false, 0.2f, 0.3f);
        particle.SceneObject.AddComponent<YbParticleSystem>().m_isAutoDeathOnEnded = ends;
        // The last particle can be born at 0.2 s and live 0.3 s, so the end is at 0.5 s. 9 steps
        // are 0.3 s, when emission is over but particles remain; 21 steps are 0.7 s.
        _stage.Step(9);
        Assert.That(particle != null);
        _stage.Step(12);
        Assert.That(particle == null, Is.EqualTo(ends));
    }

    [Test]
    public void Particles_along_the_way_are_told_from_others()
    {
        var particle = new SceneObject("Effect").AddComponent<ParticleSystem>();
        Assert.That(ParticleSystemUtility.IsUseDistance(particle) || ParticleSystemUtility.IsUseDistance(null), Is.False);
        // The lower curve is 0 throughout and the upper one starts at 0, yet the range counts
        // because it rises to 3.
        particle.RateOverDistance = new MinMaxCurve(AnimationCurve.Constant(0), AnimationCurve.Linear(0, 0, 1, 3));
        Assert.That(ParticleSystemUtility.IsUseDistance(particle));
        particle.SceneObject.SetActive(false);
        Assert.That(ParticleSystemUtility.IsUseDistanceInChildren(particle.SceneObject));
        particle.Emission = false;
        Assert.That(ParticleSystemUtility.IsUseDistance(particle), Is.False);
    }

    [Test]
    public void Ranges_and_curves_are_scaled()
    {
        MinMaxCurve range = new MinMaxCurve(2, 4).Scaled(1.5f),
            curve = new MinMaxCurve(AnimationCurve.Constant(2)) { Multiplier = 2 }.Scaled(1.5f);
        // Constants are scaled at both ends. A curve keeps its keys and its multiplier grows from
        // 2 to 3, so the constant 2 evaluates to 6.
        Assert.That((range.ConstantMin, range.ConstantMax, curve.Multiplier, curve.Evaluate(0, 0)), Is.EqualTo((3f, 6f, 3f, 6f)));
        Assert.That(new MinMaxCurve(2).Scaled(3).Evaluate(0, 0.5f), Is.EqualTo(6));
    }
}
