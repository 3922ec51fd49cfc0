namespace Vandrix;

// How the hero's model is shown.
public partial class KyBattleHeroControl
{
    private const int HitStopSteps = 6;

    protected internal virtual Vector3 LookPoint() => Gaze.LookPoint();

    /// <summary>Holds the striking hero for a moment, the longer the harder it has hit.</summary>
    public void HitStop(float aPower, ref AttackParam attackParam)
    {
        if (attackParam.HasAttr_2(ATK_ATTR_2.NO_HIT_STOP)) return;
        KyMasterDataAllRecord ratios = KyMasterDataAll.GetRequired(vdx_Param_All_ID.HR_HITSTOP_RATIO);
        float ratio = KyBattleUtility.CalcDamageRatio(HeroReal.TotalAttack, aPower);
        int step = 0;
        while (step + 1 < HitStopSteps && ratios.GetParamByIndex(step + 1) <= ratio) step++;
        float time = KyMasterDataAll.GetRequired(vdx_Param_All_ID.HR_HITSTOP_TIME).GetParamByIndex(step);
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
}
