using battle;
using static Vandrix.MASTER_HERO_ID;

namespace Vandrix;

// Where the hero looks, and how its model is shown.
public partial class KyBattleHeroControl
{
    private const float GazeDistance = 5, GazeRate = 1.5f;

    protected internal Vector3 HeadPosition => HeadOf(m_hero);

    public void EnableIK(bool aEnable)
    {
        isIKEnabled = aEnable;
        UpdateIKEnabled();
    }

    public void DisableIK() => EnableIK(false);

    public void UpdateIKEnabled()
    {
        bool isOn = isIKEnabled && isIKEnabledOverrideForFreezeTime;
        if (m_hero.HeroAnimation.BodyIK != null) m_hero.HeroAnimation.BodyIK.Enabled = isOn;
        if (m_hero.HeroAnimation.GrounderIK != null) m_hero.HeroAnimation.GrounderIK.Enabled = isOn;
    }

    public void SetIKIterationCount(int aCount)
    {
        if (m_hero.HeroAnimation.BodyIK != null) m_hero.HeroAnimation.BodyIK.Iterations = aCount;
    }

    public void EnableLookIK(bool aEnable)
    {
        if (m_hero.HeroAnimation.LookIK != null) m_hero.HeroAnimation.LookIK.Enabled = aEnable;
    }

    public void DisableLookIK() => EnableLookIK(false);

    /// <summary>Holds the striking hero for a moment, the longer the harder it has hit.</summary>
    public void HitStop(float aPower, ref AttackParam attackParam)
    {
        if (attackParam.HasAttr_2(ATK_ATTR_2.NO_HIT_STOP)) return;
        float ratio = KyBattleUtility.CalcDamageRatio(HeroReal.TotalAttack, aPower);
        int step = 0;
        while (step + 1 < m_hitstopRateTable.Length && m_hitstopRateTable[step + 1] <= ratio) step++;
        float time = m_hitstopTimeTable[step];
        bool isNormal = attackParam.HasAttr(ATK_ATTR.NORMAL);
        if (isNormal) time *= HeroRecord.hitstop_rate;
        if (GiantScaling != null) time *= GiantScaling.HitStopRatio;
        m_hero.HitStop(time, isNormal);
    }

    public void FixLODHighModel() => m_hero.FixLODLevel(0);
    public void ReleaseFixedLODLevel() => m_hero.ReleaseFixedLODLevel();

    /// <summary>Keeps the hero and its companions moving while nobody sees them.</summary>
    public void SetRenderUpdateAlways(bool isAlways)
    {
        m_hero.SetRenderUpdateAlways(isAlways);
        m_hero.SetAnimationUpdateAlways(isAlways);
        if (Eagle != null) Eagle.SetAnimationUpdateAlways(isAlways);
        if (VarideControl != null) VarideControl.SetAnimationUpdateAlways(isAlways);
        foreach (KyHeroActionTrunk trunk in Trunks) trunk.SetAnimationUpdateAlways(isAlways);
    }

    protected virtual void UpdateLook(float dt)
    {
        Transform? gaze = m_hero.HeroAnimation.LookAtTransform;
        if (gaze != null)
            gaze.Position = KyGameUtility.CalcInterpolation(gaze.Position, LookPoint(), GazeRate, dt, 0);
        if (KyBattleController.IsPlayerCameraOwner(this)) TurnCamera();
    }

    private static Vector3 HeadOf(KyBattleHero hero) =>
        hero.IsReady() && hero.HeroAnimation.HeadTransform is var head && head != null
            ? head.Position
            : hero.Transform.Position + Vector3.UnitY * hero.Height;

    protected virtual Vector3 LookPoint()
    {
        KyBattleObject? seen = TargetObj != null ? TargetObj : m_hero.NearObj;
        if (seen == null) return HeadPosition + Transform.Forward * GazeDistance;
        return seen is KyBattleHero hero ? HeadOf(hero) : seen.Transform.Position + Vector3.UnitY * (HeadPosition.Y - Position.Y);
    }

    protected void UpdatePJ00HandgunDisable()
    {
        if (!Is(PJ00)) return;
        if (m_effect.CaptureHandgunEffectObject != null && !m_hero.IsLandCaptureSuccess()) Destroy(m_effect.CaptureHandgunEffectObject);
        else if (!m_hero.IsSkillAttacking()) Destroy(m_effect.SkillComboHandgunEffectObject);
    }
}
