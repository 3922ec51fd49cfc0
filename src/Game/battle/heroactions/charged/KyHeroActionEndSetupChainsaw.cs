/*
 * Places a bomb object aimed one facing vector ahead of the given spot. There is no check for the
 * local player, so each client that SetDownAction calls this on makes its own.
 */
namespace Vandrix;

/// <summary>Leaves something on the boil that goes off after a while.</summary>
public sealed class KyHeroActionEndSetupChainsaw(float time, float chargeTime, float range, float force) : SetDownAction(chargeTime)
{
    protected override void CreateObject(Vector3 position, Vector3 facing, float attackRate, int attribute) =>
        KyHeroActionBombObject.Create(
            position, position + facing, heroControl, time, SkillPower(attackRate, attribute), force, range,
            KyHeroActionBombObject.UsualDelay, ATK_ATTR.DAMAGE_RISING, "fx_cg00_passive_03", "fx_cg00_passive_02");
}
