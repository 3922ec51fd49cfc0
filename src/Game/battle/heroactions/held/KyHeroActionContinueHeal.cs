namespace Vandrix;

/// <summary>Heals those in range by a share of their life at every interval.</summary>
public sealed class KyHeroActionContinueHeal(float interval, float healRatioMyself, float healRatioFriend) : HeldHeroAction
{
    private float elapsedTimeForInterval;
    private bool isFirst;

    protected override void StartInternal()
    {
        if (heroControl.Is(MASTER_HERO_ID.TK_JN00)) CreateFx("fx_jn00_action_01");
        elapsedTimeForInterval = 0;
        isFirst = true;
        ShowActionRange();
        CountUse();
    }

    protected override void UpdateInternal(float elapsedTime)
    {
        if (!Tick(ref elapsedTimeForInterval, elapsedTime, interval)) return;
        foreach (KyBattleObject target in GetAffectObjects())
            HealTarget(target, target == Hero ? healRatioMyself : healRatioFriend, isFirst);
        isFirst = false;
    }
}
