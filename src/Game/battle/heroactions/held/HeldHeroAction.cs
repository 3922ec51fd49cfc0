namespace Vandrix;

/// <summary>An action that works for as long as it is held. A release ends it as a cancel does.</summary>
public abstract class HeldHeroAction : KyHeroAction
{
    private SceneObject? fxObject;

    public override bool IsChargeComplete => IsStarted;

    /// <summary>For one that works from the first moment. Two that share the button are one use.</summary>
    protected void CountHold()
    {
        if (heroControl.HeroActions is [var first, ..] && first == this) CountUse();
    }

    protected sealed override void EndInternal(float totalElapsedTime, Vector3 fromPosition, Vector3 toPosition) => CancelInternal();

    protected override void CancelInternal()
    {
        DisposeFx();
        HideActionRange();
    }

    /// <summary>Counts up a timer, which starts anew once it is beyond the interval.</summary>
    protected static bool Tick(ref float timer, float elapsedTime, float interval)
    {
        timer += elapsedTime;
        if (timer <= interval) return false;
        timer = 0;
        return true;
    }

    /// <summary>Shows an effect on the hero until the action ends.</summary>
    protected void CreateFx(string name)
    {
        DisposeFx();
        fxObject = SkillFx.Under(SkillFx.BodyOf(Hero), name);
    }

    /// <summary>The first heal of a hold shows as a heal, the later ones as healing over time.</summary>
    protected AttackParam NewHeal(KyBattleObject target, float ratio, bool isFirst, List<float>? effects = null)
    {
        AttackParam heal = NewAttack(ATK_ATTR.HEAL | ATK_ATTR.HERO_ACTION | (isFirst ? ATK_ATTR.NONE : ATK_ATTR.HOT), effects);
        heal.SetAndFixOverflowPower(ratio * target.MaxHp);
        return heal;
    }

    /// <summary>A heal that scores when it is needed.</summary>
    protected void HealTarget(KyBattleObject target, float ratio, bool isFirst)
    {
        if (target.GetRatioHp() < 1) heroControl.BattlePlayer.m_battlePlayerScore.AddActionHealCount(1);
        Send(target, NewHeal(target, ratio, isFirst));
    }

    protected void SendToAllInRange(AttackParam attack)
    {
        foreach (KyBattleObject target in GetAffectObjects())
        {
            attack.hit_pos = KyBattleUtility.CalcAttackHitPosition(Hero, target);
            Send(target, attack);
        }
    }

    private void DisposeFx()
    {
        var fading = fxObject.Part<KyBattleFxDisableEmitterThenDestroyForScript>();
        if (fading != null)
        {
            fading.StartDestroy();
            fading.Transform.SetParent(null);
        }
        else EngineObject.Destroy(fxObject);
        fxObject = null;
    }
}
