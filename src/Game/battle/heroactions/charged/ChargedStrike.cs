namespace Vandrix;

/// <summary>A charged blow at all who stand in its range and in sight.</summary>
public abstract class ChargedStrike(float chargeTime) : ChargedHeroAction(chargeTime)
{
    protected List<float> parameterBuffer = [];

    /// <summary>One hero has these strikes only as the last steps of another action, which shows the range and starts the clip.</summary>
    protected bool IsShowRangeDisable() => heroControl.Is(MASTER_HERO_ID.DQ00);

    protected virtual bool RaycastEnabled() => true;

    protected override void EndInternal(float totalElapsedTime, Vector3 fromPosition, Vector3 toPosition)
    {
        if (IsShowRangeDisable()) CancelInternal();
        else base.EndInternal(totalElapsedTime, fromPosition, toPosition);
    }

    protected override void SendSkillInternal(float attackRate, int attribute)
    {
        foreach (KyBattleObject target in GetAffectObjects())
        {
            if (RaycastEnabled() && !CanSee(target)) continue;
            AttackParam attack = NewAttackAhead(target, (ATK_ATTR)attribute | StrikeAttr, parameterBuffer);
            attack.power = SkillPower(attackRate, attribute);
            Send(target, attack);
            heroControl.AddForceAttackInfo(target, attack.power, (int)attack.attr);
        }
    }
}
