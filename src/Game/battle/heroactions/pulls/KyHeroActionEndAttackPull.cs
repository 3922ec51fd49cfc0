/*
 * Hooks a target and draws it to the hero with a sword effect that goes out and comes back.
 * SendSkillInternal, on the local player's client only, settles the target and end point for Cast;
 * ExecuteHeroAction shows both effects and schedules the blow and the pull. Without a target
 * object only the effects are seen.
 */
using battle;

namespace Vandrix;

/// <summary>Strikes the nearest enemy and reels it in. A catch sets the hero's passive going anew.</summary>
public sealed class KyHeroActionEndAttackPull(float chargeTime, float attackDelayTime, float pullDelayTime, KySkillParamGrowth growth)
    : PullStrike(chargeTime, attackDelayTime, pullDelayTime, growth)
{
    private static readonly Vector3 s_effectOffset = new(0.432f, 1.05f, 1.35f);

    protected override void SendSkillInternal(float attackRate, int attribute)
    {
        if (!heroControl.IsLocalPlayer) return;
        TargetType type = FindTarget(takesHeroesOnly: false, out KyBattleObject? chosen, out Vector3 point);
        if (type == TargetType.Stage) point += HalfHeight;
        else if (type == TargetType.None && FindWallAhead(out RayHit wall)) point = wall.Point;
        // A wall leaves chosen null, so it goes out as type 0 with just its point.
        Cast(point, chosen, chosen != null ? (int)chosen.m_Type : 0, attackRate, attribute);
    }

    protected override void ExecuteHeroAction(Vector3 to, float attackRate, int attribute, int targetId, int targetType)
    {
        KyBattleObject? target = KyBattleController.GetTargetObject(targetType, targetId);
        int costume = Hero.HeroAnimation.HeroVariation;
        ShowCast($"fx_sl00_sword_{costume:D2}", target, to);
        ShowCast($"fx_sl00_sword_return_{costume:D2}", target, to);
        if (target == null) return;

        // Both places are read before the delays, so blow and pull use the positions of this
        // moment even if somebody moves meanwhile.
        Vector3 from = Position, there = target.Transform.Position;
        // Only players take the blow; other targets are just pulled.
        if (target.m_Type == TARGET_TYPE.PLAYER) After(m_AttackDelayTime, () => SendBlow(target, from, there, attackRate, attribute));
        After(m_PullDelayTime, () =>
        {
            SendPull(target, Hero, from, there, attribute);
            RenewPassiveSkill();
        });
    }

    private void ShowCast(string name, KyBattleObject? target, Vector3 to) =>
        ExecuteHeroAction_SetupEffect(SkillFx.Under(SkillFx.BodyOf(Hero), name, selfManage: false, s_effectOffset), target, to, "tip");
}
