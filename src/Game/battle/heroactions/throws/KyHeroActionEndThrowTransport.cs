/*
 * Turns the time of a hold into the length of a strip and sets that strip rolling. Initialize
 * builds a single strip with its transporter, hidden; each use readies and shows it again, and
 * Dispose destroys it. During the hold the local player sees the growing range, EndInternal fixes
 * the charge time, and SendSkillInternal passes the resulting length to both transporter and
 * damage field, which then run by themselves.
 */
namespace Vandrix;

/// <summary>Rolls out a strip that carries enemies along; the longer the hold, the longer it is. Every client rolls its own.</summary>
public sealed class KyHeroActionEndThrowTransport(KySkillParamGrowth m_skillParamGrowth)
    : ChargedHeroAction(m_skillParamGrowth.Skill01Param01)
{
    private const string PREFAB_DAMAGEFIELD_NAME = "fx_ba00_action01";

    private KyHeroActionSawarabiDamageField m_damageField = null!;
    private KyHeroActionSawarabiTransporter m_transporter = null!;

    private float chargeTimeMax => m_skillParamGrowth.Skill01Param02;
    private float transporterSpeed => m_skillParamGrowth.Skill02Param03;
    private float remainTimeAfterMove => m_skillParamGrowth.Skill02Param04;

    /// <summary>
    /// Grows evenly between the two lengths. With charge times of 1 and 3 s and lengths of 4 and
    /// 10, a hold of 2 s gives 0.5 and so a length of 7.
    /// </summary>
    private float skillRangeCurrent => Maths.Lerp(
        m_skillParamGrowth.Skill01Param03, m_skillParamGrowth.Skill01Param04,
        Maths.InverseLerp(chargeTime, chargeTimeMax, currentChargeTime));

    public override void Initialize()
    {
        base.Initialize();
        CreateDamageField();
    }

    public override void Dispose()
    {
        // The transporter hangs under the strip and goes with it.
        if (m_damageField != null) EngineObject.Destroy(m_damageField.SceneObject);
        base.Dispose();
    }

    protected override void StartInternal()
    {
        base.StartInternal();
        // The damage field sets this to true once the strip's lifetime is over, so it has to be
        // false before the next strip.
        Hero.bool_hero_action_after_end = false;
    }

    protected override void UpdateInternal(float elapsedTime)
    {
        if (!heroControl.IsLocalPlayer) return;
        currentChargeTime = LocalTotalElapsedTime;
        if (currentChargeTime >= chargeTime) ShowActionRangeByOverride(skillRangeCurrent);
    }

    protected override void EndInternal(float totalElapsedTime, Vector3 fromPosition, Vector3 toPosition)
    {
        base.EndInternal(totalElapsedTime, fromPosition, toPosition);
        if (totalElapsedTime < chargeTime) return;
        // Only the local player's client sets the charge time in UpdateInternal; the others get it
        // here, from the hold's total, and so reach the same length.
        currentChargeTime = totalElapsedTime;
        Hero.bool_hero_action_after_end = false;
    }

    protected override void SendSkillInternal(float attackRate, int attribute)
    {
        m_transporter.Reset();
        m_transporter.SetSpeed(transporterSpeed);
        m_transporter.SetDist(skillRangeCurrent);
        m_transporter.SetDisableTime(remainTimeAfterMove);
        m_transporter.SceneObject.SetActive(true);

        // Position and rotation come before SetParticleStartSize, which casts its ray from the
        // strip along its forward direction. Lifetimes are set before PlayParticles so that the
        // new particles already get them.
        m_damageField.Transform.Position = Position + Hero.Transform.Forward * Record.area_param3;
        m_damageField.Transform.Rotation = Hero.Transform.Rotation;
        m_damageField.Reset();
        m_damageField.SetParticleStartSize(skillRangeCurrent);
        m_damageField.CalcParticleLifeTime(transporterSpeed, skillRangeCurrent, remainTimeAfterMove);
        m_damageField.PlayParticles();
        m_damageField.SetTransportParamBuffer();
    }

    private void CreateDamageField()
    {
        var strip = new SceneObject("SawarabiDamageField");
        KyBattle3dRoot.Regist(strip, true);
        var front = new SceneObject("Transporter");
        front.Transform.SetParent(strip.Transform, keepWorldPlacement: false);
        m_transporter = front.AddComponent<KyHeroActionSawarabiTransporter>();
        m_transporter.Initialize(heroControl, m_skillParamGrowth);

        m_damageField = strip.AddComponent<KyHeroActionSawarabiDamageField>();
        // The effect must hang under the strip before Initialize, which collects the particle
        // systems below it; SetFollowObject must come after, as it writes to the field that
        // Initialize creates.
        m_damageField.SetEffectObject(SkillFx.Under(strip.Transform, PREFAB_DAMAGEFIELD_NAME));
        m_damageField.Initialize(heroControl, m_skillParamGrowth);
        m_damageField.SetFollowObject(front);
        strip.SetActive(false);
    }
}
