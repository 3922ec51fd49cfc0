namespace Vandrix;

// The range on the ground, for the player's own hero, and the glow of a charge.
public abstract partial class KyHeroAction
{
    protected bool IsManual => KyBattleController.IsManualPlayer(heroControl);

    public void ShowActionRange()
    {
        if (IsManual) KyBattleGuiUtility.OpenSkillRangeOwner(Record.id, Growth);
    }

    /// <summary>A negative measure stands for the skill's own.</summary>
    public void ShowActionRangeByOverride(float area_range, float area_param2 = -1, float area_param3 = -1)
    {
        if (!IsManual) return;
        KyBattleGuiUtility.OpenSkillRangeOwner(
            Record.id,
            Record.area_shape,
            area_range < 0 ? Growth.AreaRange : area_range,
            area_param2 < 0 ? Record.area_param2 : area_param2,
            area_param3 < 0 ? Record.area_param3 : area_param3);
    }

    public void HideActionRange()
    {
        if (IsManual) KyBattleGuiUtility.CloseSkillRangeOwner(Record.id, allowGameEnded: true);
    }

    protected Vector3 Ahead(float distance) => Position + Hero.Transform.Forward * distance;

    /// <summary>How far ahead the circle lies at which the action aims: the farther, the longer the button has been held.</summary>
    protected float DistanceAfter(float held, float chargeTime, float maxChargeTime)
    {
        float share = held >= maxChargeTime ? 1 : Maths.InverseLerp(chargeTime, maxChargeTime, held);
        return Maths.Lerp(Record.area_param2, Record.area_param3, share);
    }

    protected void ShowCircleAhead(float distance)
    {
        if (IsManual) KyBattleGuiUtility.OpenSkillRangeCircleOwner(Record.id, Growth.AreaRange, new Vector3(0, distance, 0));
    }

    /// <summary>Ends a player's hold; the computer lets go when it likes.</summary>
    protected void LetGo()
    {
        if (heroControl.IsLocalPlayer && !heroControl.IsEnableAI)
            heroControl.EndHeroAction(Position, Ahead(KyBattleHeroControl.HeroActionTargetPositionOffestLength), -1);
    }

    public void CreateChargeFx()
    {
        chargeFxList.Clear();
        KyBattleHeroParam param = heroControl.HeroParam;
        if (param.ChargeEffect.Length == 0) return;
        SceneObject? effect = SkillFx.Under(Hero.m_heroAnim.FindTransform(param.ChargeBone), param.ChargeEffect);
        if (effect != null) chargeFxList.Add(effect);
    }

    public void SetAllChargeEffectEnabled(bool value)
    {
        foreach (SceneObject effect in chargeFxList)
            if (effect != null) effect.SetActive(value);
    }
}
