namespace Vandrix;

/// <summary>A field that leaves petals under the heroes who run through it.</summary>
public sealed class KyBattleFxSakuraField : KyBattleSkillFieldBase<KyBattleHeroControl, int>
{
    /// <summary>How far above or below the field a hero must be, and its least squared speed.</summary>
    public float m_height = 0.5f, m_speed = 1;

    /// <summary>Made beside the field each time it is shown.</summary>
    public SceneObject? m_kelpers;
    public SceneObject? m_floorSakura;

    /// <summary>The seconds between two patches under one hero.</summary>
    public float m_floorSakuraTime = 0.3f;

    private readonly List<TrackingObject> m_trackingHero = [];
    private float m_floorSakuraTimer;

    protected override void EnablingStep()
    {
        if (m_kelpers != null) Copy(m_kelpers, Transform.Position, m_kelpers.Transform.Rotation, Transform.Parent);
    }

    protected override bool IsValidTarget(KyBattleHeroControl targetObject)
    {
        if (targetObject == null || targetObject.IsDead || targetObject.Hero == null) return false;
        KyBattleHero hero = targetObject.Hero;
        return hero.Velocity.LengthSquared() >= m_speed && MathF.Abs(hero.Transform.Position.Y - Transform.Position.Y) >= m_height;
    }

    protected override void OnObjectEnter(ObjectWrapper targetObjectWrapper) =>
        m_trackingHero.Add(new TrackingObject(targetObjectWrapper.TargetObject) { floorSakuraTime = m_floorSakuraTimer });

    protected override void OnObjectExit(ObjectWrapper targetObjectWrapper)
    {
        int index = m_trackingHero.FindLastIndex(tracked => tracked.hero == targetObjectWrapper.TargetObject);
        if (index >= 0) m_trackingHero.RemoveAt(index);
    }

    protected override void FrameStep()
    {
        base.FrameStep();
        m_floorSakuraTimer += KyGameTimer.Game.deltaTime;
        foreach (TrackingObject tracked in m_trackingHero)
        {
            if (m_floorSakuraTimer <= tracked.floorSakuraTime + m_floorSakuraTime || !IsValidTarget(tracked.hero)) continue;
            Transform body = tracked.hero.Hero.Transform;
            if (m_floorSakura != null) Copy(m_floorSakura, body.Position, body.Rotation, Transform.Parent);
            tracked.floorSakuraTime = m_floorSakuraTimer;
        }
    }

    private sealed class TrackingObject(KyBattleHeroControl hero)
    {
        public readonly KyBattleHeroControl hero = hero;

        /// <summary>When it got its last patch, by the field's clock.</summary>
        public float floorSakuraTime;
    }
}
