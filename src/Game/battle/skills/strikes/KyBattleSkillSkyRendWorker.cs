/*
 * Plays the stages of the hole on five separate countdowns. Setup stores what the pull field and
 * the hole need, and Exec then loads the countdowns from the public delays. FrameStep asks IsDue
 * about each one and spawns the effect whose time has come, at this object's position.
 */
namespace Vandrix;

/// <summary>The steps of a hole's opening, each after its delay: a warning, a vortex that pulls, a spout, and the hole itself.</summary>
public sealed class KyBattleSkillSkyRendWorker : Component
{
    private const float Idle = -1;

    public float m_HeightPullField = 50, m_HeightFallDeath = 5, m_CenterYFallDeath;

    /// <summary>Seconds from the start.</summary>
    public float m_TimerNotice, m_TimerPullEffect = 2, m_TimerPullField = 2, m_TimerDeathBeam = 4, m_TimerFallDeath = 5;

    private KySkillParamGrowth m_SkillParamGrowth = null!;
    private int m_GroupId, m_ownerUserId;
    /// <summary>
    /// All countdowns begin idle, so nothing happens before Exec.
    /// </summary>
    private float noticeTimer = Idle, pullEffectTimer = Idle, pullFieldTimer = Idle, deathBeamTimer = Idle, fallDeathTimer = Idle;

    public void Setup(KySkillParamGrowth skillParamGrowth, int groupId, int ownerUserId)
    {
        m_SkillParamGrowth = skillParamGrowth;
        m_GroupId = groupId;
        m_ownerUserId = ownerUserId;
    }

    public void Exec()
    {
        // The delays run side by side, not one after another. With the defaults the warning comes
        // in the first frame, the pull at 2 seconds, the beam at 4 and the hole at 5. A negative
        // delay leaves its step out.
        noticeTimer = m_TimerNotice;
        pullEffectTimer = m_TimerPullEffect;
        pullFieldTimer = m_TimerPullField;
        deathBeamTimer = m_TimerDeathBeam;
        fallDeathTimer = m_TimerFallDeath;
    }

    protected override void FrameStep()
    {
        if (IsDue(ref noticeTimer)) KyBattleUtility.AdaptTeamColor(Show("fx_fa00_special_13_yokoku"), m_GroupId);
        if (IsDue(ref pullEffectTimer)) Show("fx_fa00_special_03");
        if (IsDue(ref pullFieldTimer)) BeginPull();
        if (IsDue(ref deathBeamTimer)) Show("fx_fa00_special_12_beam");
        if (IsDue(ref fallDeathTimer)) OpenHole();
    }

    /// <summary>
    /// Returns true once per countdown, because the timer goes back to Idle when it runs out. A
    /// delay of 0 is not idle and is due in the same frame.
    /// </summary>
    private static bool IsDue(ref float timer)
    {
        if (timer < 0) return false;
        timer -= KyGameTimer.Game.deltaTime;
        if (timer > 0) return false;
        timer = Idle;
        return true;
    }

    private SceneObject? Show(string effect) => SkillFx.At(Transform.Position, Quaternion.Identity, effect);

    private void BeginPull()
    {
        var field = Show("fx_fa00_special_09").Part<KyBattleSkillPullField>();
        if (field == null) return;
        field.Begin(Transform.Position, m_HeightPullField, m_GroupId, m_SkillParamGrowth, PULL_PRIORITY.HERO_SKILL,
            isCustomCollider: false, isIgnoreCounterMuteki: false);
    }

    /// <summary>
    /// Only the second effect carries the component that catches heroes; the first is just spawned.
    /// </summary>
    private void OpenHole()
    {
        Show("fx_fa00_special_10_hole");
        var hole = Show("fx_fa00_special_08").Part<KyBattleSkillFallDeath>();
        if (hole != null)
            hole.Begin(Transform.Position, m_HeightFallDeath, m_CenterYFallDeath, m_GroupId, m_SkillParamGrowth, m_ownerUserId);
    }
}
