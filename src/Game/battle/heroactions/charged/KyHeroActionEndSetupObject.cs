/*
 * Reads the effect in the slot that ActionTypeNumber selects, refuses it unless it is a mount
 * type, and hands it with a ready-made attack to a new KyBattleSkillRange.
 */
namespace Vandrix;

/// <summary>Places the object of the slot after its own. Other clients learn of it as of any placed object.</summary>
public sealed class KyHeroActionEndSetupObject(float chargeTime) : SetDownAction(chargeTime)
{
    protected override void CreateObject(Vector3 position, Vector3 facing, float attackRate, int attribute)
    {
        // SendSkillForSync reaches this method too, and a copy must not place a second object.
        if (!heroControl.IsLocalPlayer) return;
        KySkillParamGrowth.Parameter placed = Growth.EffectAt(ActionTypeNumber);
        if (!KyBattleUtility.IsMountType(placed.skillType))
        {
            Log.Error("「アクション_設置_汎用」には設置型効果タイプが必要です。");
            return;
        }
        List<float>? effects = [];
        // The call may fill or replace the list through ref, so the attack has to be built after
        // it.
        int power = KyBattleUtility.CalcSkillPower(heroControl.BattlePlayer, Record, Growth, attackRate, ref effects, (ATK_ATTR)attribute);
        AttackParam attack = NewAttack(ATK_ATTR.NONE, effects);
        attack.power = power;
        new SceneObject("HeroActionObject").AddComponent<KyBattleSkillRange>()
            .Setup(heroControl, ref attack, Growth, placed, heroControl.GetSkillRangeObjectId(), 0, null);
    }
}
