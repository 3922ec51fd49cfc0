namespace Vandrix;

/// <summary>What the shows of cards have in common.</summary>
internal static class ShowFx
{
    public const string Hips = "Character1_Hips", Chest = "Character1_Spine1", Head = "Character1_Head";

    /// <summary>In frames.</summary>
    public const int GroundCheckInterval = 5;

    private const float DeepestGround = 100, RayAbove = 0.1f, RayLength = 1.1f;
    private const int FineQuality = 3;

    /// <summary>Where a hero's face sign stands, seen from the hero.</summary>
    public static readonly Vector3 BeforeFace = new(0, 1.2f, 1);

    public static readonly Quaternion AboutTurn = Maths.Euler(0, 180, 0);

    /// <summary>The hero itself where it has no such bone.</summary>
    public static Transform BoneOf(KyBattleHeroControl hero, string name)
    {
        Transform? bone = hero.Hero.m_heroAnim.FindTransform(name);
        return bone != null ? bone : hero.Transform;
    }

    public static SceneObject? AtHero(KyBattleHeroControl hero, string name) =>
        SkillFx.At(hero.Transform.Position, hero.Transform.Rotation, name);

    public static SceneObject? AtChest(KyBattleHeroControl hero, string name) =>
        SkillFx.At(BoneOf(hero, Chest).Position, Quaternion.Identity, name);

    public static SceneObject? Face(KyBattleHeroControl hero, string name) =>
        SkillFx.At(hero.Transform.Position + hero.Transform.TransformDirection(BeforeFace), hero.Transform.Rotation, name);

    /// <summary>Ahead of the hero, clear of walls and turned towards it.</summary>
    public static SceneObject? Ahead(KyBattleHeroControl hero, string name, float distance, float radius, bool ignoresTriggers,
        bool selfManage = false)
    {
        Vector3 place = hero.Transform.Position + hero.Transform.Forward * distance;
        place = KyBattleUtility.GetPositionAwayFromWall(place, hero, distance, radius, ignoresTriggers);
        return SkillFx.At(place, hero.Transform.Rotation * AboutTurn, name, selfManage);
    }

    /// <summary>On the ground below a fallen hero, turned towards the one who has won.</summary>
    public static SceneObject? AtFallen(KyBattleHeroControl fallen, KyBattleHeroControl winner, string name)
    {
        Vector3 place = fallen.Transform.Position;
        return SkillFx.At(GroundAt(place, fallen.Hero.Height), Maths.LookRotation((winner.Transform.Position - place) with { Y = 0 }), name);
    }

    public static Vector3 GroundAt(Vector3 place, float above) =>
        Physics.RayCast(place + Vector3.UnitY * above, -Vector3.UnitY, out RayHit ground, DeepestGround, LayerFlag.DefaultAndStageCollider)
            ? ground.Point
            : place;

    public static bool HasGround(Vector3 place) =>
        Physics.RayCast(place + Vector3.UnitY * RayAbove, -Vector3.UnitY, out _, RayLength, LayerFlag.DefaultAndStageCollider);

    public static bool IsGroundCheckDue(ref int framesLeft)
    {
        if (--framesLeft > 0) return false;
        framesLeft = GroundCheckInterval;
        return true;
    }

    /// <summary>Ends an effect before its time.</summary>
    public static void End(SceneObject? effect)
    {
        if (effect == null || !effect.ActiveSelf) return;
        if (effect.TryGetComponent(out KyDestroyTimer? timer)) timer.End();
        else effect.SetActive(false);
    }

    /// <summary>Keeps the new copy of an effect and ends the last one, unless the pool has handed that out again.</summary>
    public static void Replace(ref SceneObject? kept, SceneObject? next)
    {
        if (kept != next) End(kept);
        kept = next;
    }

    public static void Hide(ref SceneObject? effect)
    {
        if (effect != null) effect.SetActive(false);
        effect = null;
    }

    public static void EndWithGame(SceneObject? effect)
    {
        if (effect != null && effect.TryGetComponent(out KyDestroyTimer? timer)) timer.IsDestroyOnGameResult = true;
    }

    /// <summary>Fewer particles at the lower levels of quality.</summary>
    public static void LimitParticles(SceneObject effect, string child, int few, int many)
    {
        Transform? part = effect.Transform.Find(child);
        if (part != null && part.SceneObject.TryGetComponent(out ParticleSystem? particles))
            particles.MaxParticles = KyConfigParam.QualityLevel >= FineQuality ? many : few;
    }

    /// <summary>The same on all clients for one use of a skill.</summary>
    public static int SeedOf(KyBattleHeroControl hero) => (int)Math.Min(hero.SyncedRandomValue * 2147483648.0, int.MaxValue);

    /// <inheritdoc cref="SeedOf"/>
    public static int Draw(KyBattleHeroControl hero, int count) => (int)(hero.SyncedRandomValue * count) % count;

    /// <summary>The attack of a row that no card holds, at the hero's own level.</summary>
    public static KySkillParamGrowth GrowthOf(KyBattleHeroControl hero, KyMasterDataCardSkillRecord record)
    {
        var growth = new KySkillParamGrowth();
        growth.SetParamAndCalcGrowth(record, hero.HeroReal.HeroLevel, hero.HeroReal.HeroRecordLink.at_growth,
            KySkillParamGrowth.Type.Card, 0);
        return growth;
    }
}
