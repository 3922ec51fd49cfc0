namespace Vandrix;

/// <summary>Fills the gauges of those in range, and heals them at every interval.</summary>
public sealed class KyHeroActionContinueSkillPowAndHeal(float interval, float skillPowAmount, float healRatio) : HeldHeroAction
{
    private float elapsedTimeForInterval;
    private bool isFirst;

    public override bool IsChargeComplete => false;

    protected override void StartInternal()
    {
        elapsedTimeForInterval = 0;
        isFirst = true;
        ShowActionRange();
        CountHold();
    }

    protected override void UpdateInternal(float elapsedTime)
    {
        bool heals = Tick(ref elapsedTimeForInterval, elapsedTime, interval);
        foreach (KyBattleObject target in GetAffectObjects())
        {
            if (heals) HealTarget(target, healRatio, isFirst);
            if (target is KyBattleHero && KyBattlePlayerManager.GetBattlePlayerByUserId(target.m_Id) is { } player)
                player.m_externalSkillGuageIncreasingRatio = skillPowAmount;
        }
        if (heals) isFirst = false;
    }
}
