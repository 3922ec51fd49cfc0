/*
 * Holds the last test of a target before it is struck. onUpdate asks isValidTargert once CheckHit
 * has found a hit due and counted it, so an enemy that is spared has used up that hit. The row now
 * in use picks the test. Some tests also act: they aim the attack that onUpdate sends next, or
 * stop what a hooked hero is doing.
 */
using static Vandrix.MASTER_CARD_ID;

namespace Vandrix;

// Whom single skills spare although they are inside the bullet.
public sealed partial class KyBattleSkillBullet
{
    /// <summary>Nearer to its hero than this, a shot spares those behind the hero.</summary>
    private const float PointBlank = 5;

    private const float HookHeight = 2.5f, GapBelow = 0.5f;

    private Vector3 OwnerPosition => m_owner.Transform.Position;

    public bool isValidTargert(KyBattleObject aObj) => (MASTER_CARD_ID)Record.id switch
    {
        SP_SKILL54 => !IsEndingFreeze(ControlOf(aObj)),
        SP_SKILL57 => IsAhead(aObj) && !IsFarBelow(aObj),
        SP_SKILL65 => !IsFarBelow(aObj),
        SP_SKILL69 => MathF.Abs(HeightOf(aObj)) <= m_skillParam.Skill01Param02,
        HR_ACTION58_1 => ((Transform.Position - OwnerPosition) with { Y = 0 }).Length() >= PointBlank || IsAhead(aObj),
        SP_SKILL59 => AimAwayFromBullet(aObj),
        HR_ACTION59 when KyBattleController.IsLobby() => AimAwayFromBullet(aObj),
        HR_ACTION61 => TryHook(aObj),
        HR_ACTION69 => !IsBehindWall(aObj, m_owner.Hero.Height),
        HR_ACTION70 => aObj.CheckHeight(HeightOf(aObj)),
        _ => true,
    };

    private static KyBattleHeroControl? ControlOf(KyBattleObject other) => other.GetComponent<KyBattleHeroControl>();

    private static bool IsEndingFreeze(KyBattleHeroControl? hero) => hero != null && hero.Rule.IsEndingFrozenTime;

    private bool IsAhead(KyBattleObject other) =>
        Maths.Angle(m_owner.Transform.Forward, (other.Transform.Position - OwnerPosition) with { Y = 0 }) <= 90;

    /// <summary>
    /// Measured from the hero's position to the other's top: 5 against 2 + 2 leaves 1 and is far
    /// below, 5 against 2.5 + 2 leaves 0.5 and is not.
    /// </summary>
    private bool IsFarBelow(KyBattleObject other) => OwnerPosition.Y - other.Transform.Position.Y - other.Height > GapBelow;

    private bool IsBehindWall(KyBattleObject other, float height)
    {
        Vector3 way = other.Transform.Position - OwnerPosition;
        // The ray runs at the same height above both positions and ends at the other, so a wall
        // beyond it does not count.
        return Physics.RayCast(OwnerPosition + Vector3.UnitY * height, way.Normalized(), out _,
            way.Length(), LayerFlag.DefaultAndStageCollider);
    }

    /// <returns>true: it spares nobody</returns>
    private bool AimAwayFromBullet(KyBattleObject other)
    {
        // to_pos lies 2 from from_pos however far away the target is.
        m_attackParam.to_pos = m_attackParam.from_pos + 2 * (other.Transform.Position - Transform.Position).Normalized();
        return true;
    }

    /// <summary>A hook also stops the rush, or the hook, of whom it catches.</summary>
    private bool TryHook(KyBattleObject other)
    {
        if (other.GroupId == m_owner.Hero.GroupId) return false;
        KyBattleHeroControl? caught = ControlOf(other);
        // Stands before the checks for walls and direction, so an enemy's own pull stops even when
        // the hook then spares it.
        if (caught != null) caught.FindHeroAction<KyHeroActionMoveToWallSmokePullAttack>()?.SetStopPullAttackProcess();
        if (IsBehindWall(other, HookHeight) || !IsAhead(other)) return false;
        if (caught != null && caught.Hero.StopsWhenHooked && caught.Hero.IsHeroActionAfter()) caught.Hero.ClearGroundSpeed();
        return true;
    }
}
