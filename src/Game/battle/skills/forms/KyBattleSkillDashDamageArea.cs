namespace Vandrix;

/// <summary>The cloud that a long dash wraps its hero in. It is spent on the first enemy whom it touches.</summary>
public sealed class KyBattleSkillDashDamageArea : DashPassive
{
    /// <summary>So long after a hit, a record may still be from before it.</summary>
    private const float StaleSeconds = 1;

    private float m_ignoreSyncTimer;

    /// <summary>The blow has landed, on whichever client.</summary>
    public void NotifyDamagePacket() => m_dashChargeTimer = 0;

    public override void ApplySync(structure.SyncHeroInfo syncInfo)
    {
        if (m_ignoreSyncTimer <= 0) base.ApplySync(syncInfo);
    }

    protected override SceneObject? SetUpEffects() => SkillFx.Under(
        Hero.HeroAnimation.FindTransform("Character1_Hips"),
        KyBattleController.IsManualPlayer(m_owner) ? "fx_la00_action_own" : "fx_la00_action_01");

    protected override void UpdateDashTimer(float dt)
    {
        base.UpdateDashTimer(dt);
        m_ignoreSyncTimer -= dt;
    }

    protected override void HitEnemy(KyBattleHeroControl target)
    {
        if (target.IsLocalPlayer)
        {
            m_ignoreSyncTimer = StaleSeconds;
            m_dashChargeTimer = 0;
        }
        base.HitEnemy(target);

        Transform? bone = Hero.HeroAnimation.FindTransform("Character1_Spine1");
        if (bone == null) bone = Transform;
        Quaternion away = Maths.LookRotation((bone.Position - target.Transform.Position) with { Y = 0 });
        var mark = KyBattleFactory.CreateEffect("fx_la00_action_target", bone.Position, away, Vector3.One, 1, bone)
            .Part<KyBattleFxKeepLookEffect>();
        if (mark != null) mark.SetUp(target.Transform);
    }
}
