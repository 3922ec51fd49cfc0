namespace Game.Tests;

/// <summary>What effects do to heroes and stage in a running battle.</summary>
public sealed class EffectsInBattleTests
{
    [Test]
    public void AKnockedOutHeroBurstsInItsTeamsColorAndComesBackWhole()
    {
        using var battle = BattleStage.Trial();
        KyBattleHeroControl enemy = battle.Enemies[0];
        Renderer body = enemy.GetComponentInChildren<SkinnedMeshRenderer>()!;
        battle.KnockOut(enemy, by: battle.Own);
        battle.Until(() => !body.Enabled, "the body vanishes");
        SceneObject burst = SceneObject.Find("Blocks")!;
        Color color = burst.GetComponent<ParticleSystem>()!.CustomColor1!.ColorMin;
        Assert.That(color.R, Is.GreaterThan(color.B));
        Assert.That(enemy.GetComponent<RigidBody>()!.IsKinematic);

        battle.Until(() => body.Enabled, "the body is back", seconds: 30);
        Assert.That(enemy.GetComponent<RigidBody>()!.IsKinematic, Is.False);
        Assert.That(burst.ActiveInHierarchy, Is.False);
    }

    [Test]
    public void TheStageDarkensForAHeroSkillAndKeepsNothingOfIt()
    {
        using var battle = BattleStage.Trial();
        Material[] materials = [.. SceneObject.Find("StageRoot")!.GetComponentsInChildren<MeshRenderer>()
            .Select(static r => r.SharedMaterial!)];
        Color[] day = Colors();
        KyBattleFxStageBaseColor.ExecHeroSkill();
        battle.Wait(0.8f);
        Assert.That(Colors().Sum(static color => color.G), Is.LessThan(day.Sum(static color => color.G) * 0.6f));
        KyBattleFxStageBaseColor.ExecHeroSkill();
        battle.Wait(3);
        Assert.That(Colors(), Is.EqualTo(day));

        Color[] Colors() => Array.ConvertAll(materials, static material => material.Color);
    }

    [Test]
    public void OnlyAFriendsEffectIsFaintAlsoWhenOthersUseItNext()
    {
        using var battle = BattleStage.Match();
        SceneObject effect = KyBattleFactory.CreateEffect("fx_hero_dust", default, default, System.Numerics.Vector3.One)!;
        float[] strengths = Array.ConvertAll([battle.Friends[0], battle.Own, battle.Friends[1], battle.Enemies[0]], sender =>
        {
            effect.GetComponent<FaintForFriends>()!.Initialize(sender);
            return effect.GetComponentInChildren<ParticleRenderer>()!.SharedMaterial!.Color.A;
        });
        Assert.That(strengths, Is.EqualTo(new[] { 0.6f, 1, 0.6f, 1 }));
    }

    /// <summary>The engine's time, by which particles go, has the speed of a replay in it already.</summary>
    [Test]
    public void ParticlesThatGoAtTheirHerosSpeedCountThatOfAReplayOnce()
    {
        using var battle = BattleStage.Trial();
        var particles = new SceneObject("Dust").AddComponent<ParticleSystem>();
        var paced = particles.SceneObject.AddComponent<KyBattleFxFitParticleSpeedToHero>();
        paced.SetBattleHero(battle.Own.Hero);
        KyBattleTimeScaleManager.SetReplaySpeedRatio(2);
        battle.Step(2);
        Assert.That(particles.SimulationSpeed, Is.EqualTo(1));
    }

    /// <summary>The factory keeps an effect that has ended for its next use.</summary>
    [Test]
    public void AnEffectOfAKitShowsAsMuchTheSecondTime()
    {
        using var battle = BattleStage.Trial();
        using var content = new WholeContent();
        List<ReusedEffect> effects = [.. TemplatesOfKits().Where(IsForTheEyeAlone).Select(static template => new ReusedEffect(template))];
        List<int[]> first = PlayAll(battle, effects);
        effects.RemoveAll(effect => effect.IsPlaying && first.Remove(effect.Peaks));
        effects.ForEach(static effect => effect.Restart());
        PlayAll(battle, effects);
        IEnumerable<string> changed = effects.Zip(first).SelectMany(static pair => pair.First.DifferencesTo(pair.Second));
        Assert.That(first.Sum(static peaks => peaks.Sum()), Is.GreaterThan(effects.Count));
        Assert.That(changed, Is.Empty);
    }

    private static IEnumerable<SceneObject> TemplatesOfKits() =>
        from root in Resources.Folders
        from file in Directory.EnumerateFiles(Path.Combine(root, "kits"), "fx_*.tree", SearchOption.AllDirectories)
        select Resources.Load<SceneObject>(Path.ChangeExtension(Path.GetRelativePath(root, file), null).Replace('\\', '/'));

    private static bool IsForTheEyeAlone(SceneObject effect) =>
        !effect.GetComponentsInChildren<Component>(includeInactive: true)
            .Any(static part => part.GetType().Name.StartsWith("KyBattleSkill", StringComparison.Ordinal));

    /// <summary>What lasts is played out in the middle.</summary>
    private static List<int[]> PlayAll(BattleStage battle, List<ReusedEffect> effects)
    {
        const int PlayedOut = 90, Longest = 240;
        for (int frame = 0; frame < Longest; frame++)
        {
            if (frame == PlayedOut) effects.ForEach(static effect => effect.PlayOut());
            battle.Step();
            effects.ForEach(static effect => effect.Count());
        }
        return effects.ConvertAll(static effect => effect.Peaks);
    }

    private sealed class ReusedEffect
    {
        private readonly PooledEffect _effect;
        private readonly ParticleSystem[] _systems;

        public ReusedEffect(SceneObject template)
        {
            _effect = new PooledEffect(EngineObject.Copy(template), isCached: true);
            _systems = _effect.SceneObject.GetComponentsInChildren<ParticleSystem>(includeInactive: true);
            Peaks = new int[_systems.Length];
        }

        /// <summary>How many particles each system has shown at most.</summary>
        public int[] Peaks { get; private set; }
        public bool IsPlaying => _effect.SceneObject == null || _effect.IsInUse;

        public void Restart()
        {
            Peaks = new int[_systems.Length];
            _effect.Reuse(default, System.Numerics.Quaternion.Identity);
        }

        public void PlayOut()
        {
            if (!IsPlaying || _effect.SceneObject == null) return;
            _effect.SceneObject.SendPlayOut(reset: true);
            foreach (KyDestroyTimer timer in _effect.SceneObject.GetComponents<KyDestroyTimer>())
                if (timer.IsTimerDisable) timer.End();
        }

        public void Count()
        {
            for (int i = 0; i < _systems.Length; i++)
                if (_systems[i] != null) Peaks[i] = Math.Max(Peaks[i], _systems[i].ParticleCount);
        }

        public IEnumerable<string> DifferencesTo(int[] former) =>
            from i in Enumerable.Range(0, _systems.Length)
            where Math.Abs(former[i] - Peaks[i]) > 2 + former[i] / 3
            select $"{_effect.SceneObject.Name}/{_systems[i].SceneObject.Name}: {former[i]} particles, then {Peaks[i]}";
    }
}
