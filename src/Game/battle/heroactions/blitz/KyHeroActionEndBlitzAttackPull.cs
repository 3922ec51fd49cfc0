/*
 * Sends two attacks to each hero that the rush reaches: the blow first, then a drag along the
 * attacker's motion. Initialize builds one effect list for each, both closed by the row's id. The
 * drag depends on the hero's velocity at the moment of the skill event.
 */
namespace Vandrix;

/// <summary>A rush that knocks down and drags its targets along, with the effect of the row's second slot.</summary>
public sealed class KyHeroActionEndBlitzAttackPull(float attackRatio, float chargeTime, float force, float blitzRange)
    : BlitzAction(chargeTime, blitzRange)
{
    private const float DragSeconds = 0.5f, ShortestDrag = 0.1f;

    private readonly List<float> pullParamBuffer = [];

    public override void Initialize()
    {
        base.Initialize();
        paramsBuffer = EffectList.Of(MASTER_CARD_ID.SKILL_LARGE_DAMAGE, Record.id, p2: force);
        pullParamBuffer.AddEffect(Growth.EffectAt(1));
        pullParamBuffer.Add(Record.id);
    }

    protected override void ExecuteHeroAction(float attackRate, int attribute, KyBattleHero targetObject)
    {
        Strike(targetObject, attackRate * attackRatio, attribute);
        Vector3 way = Hero.m_Rigidbody.Velocity * DragSeconds;
        // Below a speed of 0.2 the half second ahead is shorter than 0.1, and only the blow is
        // sent.
        if (way.Length() < ShortestDrag) return;
        AttackParam drag = NewAttack((ATK_ATTR)attribute | ATK_ATTR.HERO_ACTION, pullParamBuffer);
        drag.to_pos = targetObject.Transform.Position;
        drag.from_pos = drag.to_pos + way;
        Send(targetObject, drag);
    }
}
