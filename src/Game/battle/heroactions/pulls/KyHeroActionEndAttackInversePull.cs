/*
 * Hooks a target and drags the hero over to it, or shows the hook flying at a wall. On the local
 * player's client SendSkillInternal picks the target and passes it to Cast; ExecuteHeroAction gets
 * a point and a target id, shows the hook, then times the blow and the pull. Only a hero found by
 * that id is struck or leads to a pull.
 */
namespace Vandrix;

/// <summary>Strikes the nearest enemy and hauls the hero there.</summary>
public sealed class KyHeroActionEndAttackInversePull(
    float chargeTime, float attackDelayTime, float pullDelayTime, KySkillParamGrowth growth)
    : PullStrike(chargeTime, attackDelayTime, pullDelayTime, growth)
{
    protected override void SendSkillInternal(float attackRate, int attribute)
    {
        if (!heroControl.IsLocalPlayer) return;
        TargetType type = FindTarget(takesHeroesOnly: true, out KyBattleObject? chosen, out Vector3 point);
        if (type == TargetType.None && FindWallAhead(out RayHit wall))
        {
            // ShowThrow adds HalfHeight again, so the hook still ends at the wall point itself.
            point = wall.Point - HalfHeight;
            type = TargetType.Stage;
        }
        Cast(point, chosen, (int)type, attackRate, attribute);
    }

    /// <summary>The blow comes from beyond the target, so that it pushes towards the hero.</summary>
    protected override void ExecuteHeroAction(Vector3 to, float attackRate, int attribute, int targetId, int targetType)
    {
        KyBattleHeroControl? hooked = KyBattleController.GetPlayerHero(targetId);
        ShowThrow(hooked != null ? hooked.Hero : null, to);
        if (hooked == null) return;
        KyBattleHero target = hooked.Hero;
        Vector3 from = Position, there = target.Transform.Position;
        // With the hero at 0 and the target at 4, the blow starts at 4 + (4 - 0) = 8.
        After(m_AttackDelayTime, () => SendBlow(target, there + (there - from), there, attackRate, attribute));
        After(m_PullDelayTime, () => SendPull(Hero, target, there, from, attribute));
    }

    private void ShowThrow(KyBattleHero? target, Vector3 wallPoint)
    {
        // A zero point stands for no wall, and the hook then flies AreaRange straight ahead.
        Vector3 end = wallPoint != Vector3.Zero ? wallPoint + HalfHeight : Position + Hero.Transform.Forward * Growth.AreaRange;
        SceneObject? hook = SkillFx.At(Position + HalfHeight, Hero.Transform.Rotation, "fx_gs00_action_line");
        ExecuteHeroAction_SetupEffect(hook, target, end, "Character1_RightHand");
    }
}
