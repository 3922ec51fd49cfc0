namespace Vandrix;

// A berserk hero goes for the nearest enemy by itself.
public partial class KyBattleHeroControl
{
    /// <summary>When it has stood idle before its target for so long, it steps aside for as long.</summary>
    private const float BerserkSidestepSeconds = 0.7f;

    private const float BerserkSidestepLength = 3;

    public static bool IsValidBersekModeTarget(KyBattleObject? target)
    {
        if (target == null) return true;
        if (target.IsInvisible()) return false;
        bool isOnItsWayHome = target is KyBattleHero hero && hero.IsHeroActionAfter()
            && KyBattlePlayerManager.GetBattlePlayerByUserId(target.m_Id)?.GetHeroId() == (int)MASTER_HERO_ID.AT_CG00;
        return !isOnItsWayHome;
    }

    private void UpdateBerserk(float searchInterval)
    {
        float dt = KyGameTimer.Game.deltaTime;
        bool hasLivingTarget = m_targetObj != null && m_targetObj.Hp > 0;
        if (berserkRandomMoveTime >= 0) berserkRandomMoveTime -= dt;
        else if (m_hero.IsIdle() && hasLivingTarget)
        {
            berserkIdleTime += dt;
            if (berserkIdleTime > BerserkSidestepSeconds) BerserkSidestep();
        }
        else if (!IsValidBersekModeTarget(m_targetObj) || (!m_hero.IsAttacking() && !hasLivingTarget))
        {
            KyBattleObject? given = m_targetObj;
            SetTarget(Transform.Position, null, false, false);
            berserkFindTargetTime -= m_hero.deltaTime;
            if (berserkFindTargetTime > 0) return;
            KyBattleHero? enemy = FindBerserkTarget(otherThan: given);
            if (enemy != null) SetTarget(enemy.Transform.Position, enemy, false, false);
            berserkFindTargetTime = searchInterval;
        }
    }

    private void BerserkSidestep()
    {
        berserkIdleTime = 0;
        berserkRandomMoveTime = BerserkSidestepSeconds;
        Vector3 side = Randoms.Value > 0.5f ? Transform.Right : -Transform.Right;
        SetTarget(Transform.Position + side * BerserkSidestepLength, null, false, false);
    }

    /// <summary>The enemy to whom the way is shortest.</summary>
    private KyBattleHero? FindBerserkTarget(KyBattleObject? otherThan)
    {
        KyBattleHero? nearest = null;
        float shortest = float.MaxValue;
        foreach (KyBattleHeroControl other in KyBattleController.GetAllPlayer())
        {
            KyBattleHero hero = other.m_hero;
            if (hero.GroupId == m_hero.GroupId || hero == otherThan || hero.IsHpZero() || hero.IsHide()) continue;
            if (!IsValidBersekModeTarget(hero)) continue;
            if (!NavMesh.CalculatePath(Transform.Position, hero.Transform.Position, GetAgentAreaMask(), tempPath)) continue;
            if (tempPath.Status != PathStatus.Complete || tempPath.Length >= shortest) continue;
            nearest = hero;
            shortest = tempPath.Length;
        }
        return nearest;
    }
}
