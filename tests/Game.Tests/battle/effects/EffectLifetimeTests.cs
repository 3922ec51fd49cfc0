namespace Game.Tests;

/// <summary>How effects come, go, and are used again.</summary>
public sealed class EffectLifetimeTests : EffectFixture
{
    private static KyBattleFxInOutEffect Growing() => Make<KyBattleFxInOutEffect>("""
        Effect scale 2
          + KyBattleFxInOutEffect
              InEffect = (Duration=1 Scale=(IsEnabled=true From=(0,0,0) To=(1,1,1)))
              OutEffects[0] = (Duration=0.5 Scale=(IsEnabled=true From=(1,1,1) To=(0,0,0)))
              OutEffects[1] = (Duration=0.1 Position=(IsEnabled=true To=(0,3,0)))
        """);

    [Test]
    public void AnInterruptedPartIsTakenOverWhereItStood()
    {
        KyBattleFxInOutEffect effect = Growing();
        effect.SetCurrentTime(0.25f, isForward: true);
        effect.PlayOut(false, 0, false);
        AssertNear(effect.Transform.LocalScale, new Vector3(0.5f));

        effect.SetCurrentTime(0.25f, isForward: false);
        effect.PlayIn(false);
        AssertNear(effect.Transform.LocalScale, new Vector3(1.5f));
        int ends = 0;
        using IDisposable listening = effect.OnInEffectEnd.Subscribe(_ => ends++);
        Stage.Step(7);
        Assert.That(ends, Is.Zero);
        Stage.Step(30);
        Assert.That(ends, Is.EqualTo(1));
    }

    [TestCase(5, 3, Description = "beyond the last part")]
    [TestCase(-1, 0, Description = "no part")]
    public void AnOutIndexChoosesThePart(int index, float height)
    {
        KyBattleFxInOutEffect effect = Growing();
        effect.IsCacheEnabled = true;
        effect.PlayOut(true, index, false);
        Stage.Step(4);
        Assert.That(effect.IsActive, Is.False);
        Assert.That(effect.IsDestroyed, Is.False, "the cache keeps it");
        Assert.That(effect.Transform.LocalPosition.Y, Is.EqualTo(height));
    }

    [Test]
    public void TheOutTimerEndsAnEffectOnlyAfterItsLastParticle()
    {
        SceneObject effect = Make("""
            Effect | ParticleSystem Rate=30 StartLifetime=1
              + KyBattleFxInOutEffect PlayInWhenEnabled=true OutTimer=(IsEnabled=true Time=0.5)
            """);
        Stage.Step(40);
        Assert.That(effect.IsDestroyed, Is.False);
        Stage.Step(10);
        Assert.That(effect.IsDestroyed);
    }

    [Test]
    public void EventsWaitUntilTheEffectIsSwitchedOnAndFireOnce()
    {
        var effect = Make<KyBattleFxInOutEffect>("""
            Effect
              + KyBattleFxInOutEffect PlayInWhenEnabled=true
                  InEffect = (Duration=1 OtherEffectEvents=[(Name=a), (Name=b Time=0.01), (Name=c Time=0.5)])
            """);
        Assert.That(effect.InEffect.OtherEffectEventIndex, Is.Zero);
        Stage.Step();
        Assert.That(effect.InEffect.OtherEffectEventIndex, Is.EqualTo(2));
        Stage.Step(40);
        effect.PlayIn(false);
        Assert.That(effect.InEffect.OtherEffectEventIndex, Is.EqualTo(3));

        effect.SceneObject.SetActive(false);
        effect.Reset();
        Assert.That(effect.InEffect.OtherEffectEventIndex, Is.Zero);
    }

    [Test]
    public void ACachedTimerHidesItsEffectAndBeginsAnewAtFullSpeed()
    {
        var timer = Make<KyDestroyTimer>("Effect | KyDestroyTimer m_destroyTime=0.49");
        timer.IsCached = true;
        timer.SetTimeScale(0.5f);
        Stage.Step(29);
        Assert.That(timer.IsActive);
        Stage.Step();
        Assert.That(timer.IsActive, Is.False);

        timer.Resume();
        Stage.Step(14);
        Assert.That(timer.IsActive);
        Stage.Step();
        Assert.That(timer.IsActive, Is.False);
    }

    [Test]
    public void ACallbackThatEndsItsEffectRunsOnce()
    {
        var timer = Make<KyDestroyTimer>("Effect | KyDestroyTimer m_destroyTime=9");
        int calls = 0;
        timer.IsCached = true;
        timer.OnEnd = timer.OnSuspend = () =>
        {
            if (++calls < 10) timer.End();
        };
        timer.End();
        Assert.That(calls, Is.EqualTo(2), "once for the end, once for the suspension");
    }

    [Test]
    public void ATimerEndsWithWhatItWatchesUnlessThatIsDestroyed()
    {
        SceneObject hidden = new("Hidden"), destroyed = new("Destroyed");
        var first = Make<KyDestroyTimer>("Effect | KyDestroyTimer m_destroyTime=9");
        var second = Make<KyDestroyTimer>("Effect | KyDestroyTimer m_destroyTime=9");
        first.TrigerTarget = hidden.Transform;
        second.TrigerTarget = destroyed.Transform;
        hidden.SetActive(false);
        EngineObject.DestroyNow(destroyed);
        Stage.Step();
        Assert.That((first.IsDestroyed, second.IsDestroyed), Is.EqualTo((true, false)));
    }

    [Test]
    public void AWaitingCardGoesWithItsLastSparkUnlessItIsShownAgain()
    {
        var stock = Make<KyBattleFxCardStock>("""
            Stock | KyBattleFxCardStock m_loopParticleList=Card m_endParticleList=Used
              Card | ParticleSystem
              Used | ParticleSystem PlayAutomatically=false Loop=false Duration=0.1 Burst=(0 1) Rate=0 StartLifetime=0.3
            """);
        stock.Hide();
        Stage.Step(3);
        stock.Show();
        Stage.Step(30);
        Assert.That(stock.m_loopParticleList[0].SceneObject.ActiveInHierarchy);

        stock.Hide();
        Stage.Step(5);
        Assert.That(stock.SceneObject.ActiveSelf);
        Stage.Step(10);
        Assert.That(stock.SceneObject.ActiveSelf, Is.False);
    }
}
