namespace Vandrix;

/// <summary>The switches by which the computer takes a hero over and gives it back, and what a hero does that nobody steers.</summary>
public sealed class ComputerPlay(KyBattleHeroControl control) : HeroTopic(control)
{
    /// <summary>A hero that has stood idle before its target for so long steps aside for as long.</summary>
    private const float SidestepTime = 0.7f;

    private const float SidestepLength = 3;

    /// <summary>In seconds: how long a guard stands, and for how long it then walks at most.</summary>
    private const float GuardRest = 4, GuardWalk = 1.5f;

    private readonly NavPath tempPath = new();
    private KyBattleHeroAIBt? m_battleHeroAIBt;
    private float aiIdleTime, aiRandomMoveTime;
    private Vector3 aiRandomMoveTargetPosition;
    private float berserkFindTargetTime, berserkIdleTime, berserkRandomMoveTime;

    /// <summary>Below zero a guard walks, and from there on it stands.</summary>
    private float m_guardTime;
    private Vector3 m_guardGoal;

    /// <summary>What decides for the hero; none for a hero that only people play.</summary>
    public KyBattleHeroAIBt? Driver => m_battleHeroAIBt;

    public bool IsInCharge => m_battleHeroAIBt != null && (m_battleHeroAIBt.IsEnableAI || m_battleHeroAIBt.IsNonControllableAI);

    /// <summary>The player has lost control of the hero.</summary>
    public bool IsNonControllableAI => m_battleHeroAIBt != null && m_battleHeroAIBt.IsNonControllableAI;

    public void SetBattleHeroAI(KyBattleHeroAIBt driver, string aiFileName, bool isEnabled, int aiLevel)
    {
        m_battleHeroAIBt = driver;
        driver.Load(aiFileName, isEnabled, (EGroupId)Hero.GroupId, aiLevel);
    }

    public void SetNonControllableAI(bool isNonControllable)
    {
        if (m_battleHeroAIBt == null || m_battleHeroAIBt.IsNonControllableAI == isNonControllable) return;
        m_battleHeroAIBt.IsNonControllableAI = isNonControllable;
        KyBattleUtility.UpdateInputStickVisibleForAi();
    }

    /// <summary>A computer player that stands idle beside its enemy steps aside to try from there.</summary>
    public void UpdateAIIdleRandomMove()
    {
        if (Hero.IsBerserkDebuff) return;
        float dt = KyGameTimer.Game.deltaTime;
        if (aiRandomMoveTime > 0) aiRandomMoveTime -= dt;
        else
        {
            aiIdleTime = Hero.IsIdle() && KyBattleHeroControl.IsLivingHero(Control.TargetObj) ? aiIdleTime + dt : 0;
            if (aiIdleTime <= SidestepTime) return;
            aiIdleTime = 0;
            aiRandomMoveTime = SidestepTime;
            aiRandomMoveTargetPosition = PlaceAside();
        }
        GoTo(aiRandomMoveTargetPosition);
    }

    /// <summary>A computer player that stays on a land of its team walks to and fro there.</summary>
    public void WalkGuard()
    {
        if (Control.TargetObj is not KyStageLand land || land.GroupId != Hero.GroupId || !land.IsIn(Hero))
        {
            m_guardTime = 0;
            return;
        }
        m_guardTime += KyGameTimer.Game.deltaTime;
        if (m_guardTime > GuardRest)
        {
            m_guardTime = -GuardWalk;
            m_guardGoal = OtherEndOf(land);
        }
        if (m_guardTime < 0) Control.SetTarget(m_guardGoal, land, aIsDush: false, aSyncDash: false);
    }

    public void BeginBerserk() => berserkIdleTime = berserkRandomMoveTime = 0;

    /// <summary>A berserk hero goes for the nearest enemy by itself.</summary>
    public void UpdateBerserk(float searchInterval)
    {
        float dt = KyGameTimer.Game.deltaTime;
        KyBattleObject? target = Control.TargetObj;
        bool hasLivingTarget = target != null && target.Hp > 0;
        if (berserkRandomMoveTime >= 0) berserkRandomMoveTime -= dt;
        else if (Hero.IsIdle() && hasLivingTarget)
        {
            berserkIdleTime += dt;
            if (berserkIdleTime <= SidestepTime) return;
            berserkIdleTime = 0;
            berserkRandomMoveTime = SidestepTime;
            GoTo(PlaceAside());
        }
        else if (!KyBattleHeroControl.IsValidBersekModeTarget(target) || (!Hero.IsAttacking() && !hasLivingTarget))
        {
            GoTo(Position);
            berserkFindTargetTime -= Hero.deltaTime;
            if (berserkFindTargetTime > 0) return;
            KyBattleHero? enemy = FindBerserkTarget(otherThan: target);
            if (enemy != null) Control.SetTarget(enemy.Transform.Position, enemy, aIsDush: false, aSyncDash: false);
            berserkFindTargetTime = searchInterval;
        }
    }

    private Vector3 PlaceAside() => Position + (Randoms.Value > 0.5f ? Transform.Right : -Transform.Right) * SidestepLength;

    /// <summary>So far beyond the land's middle that the hero, who keeps its distance from where it is sent, stops behind that.</summary>
    private Vector3 OtherEndOf(KyStageLand land)
    {
        Vector3 middle = land.Transform.Position, across = middle - Position with { Y = middle.Y };
        Vector3 direction = across.LengthSquared() > 1 ? across.Normalized() : Transform.Right;
        return middle + direction * 2 * Control.m_stopDistanceAtFriendLand;
    }

    private void GoTo(Vector3 place) => Control.SetTarget(place, null, aIsDush: false, aSyncDash: false);

    /// <summary>The enemy to whom the way is shortest.</summary>
    private KyBattleHero? FindBerserkTarget(KyBattleObject? otherThan)
    {
        KyBattleHero? nearest = null;
        float shortest = float.MaxValue;
        foreach (KyBattleHeroControl other in KyBattleController.GetAllPlayer())
        {
            KyBattleHero hero = other.Hero;
            if (hero.GroupId == Hero.GroupId || hero == otherThan || hero.IsHpZero() || hero.IsHide()) continue;
            if (!KyBattleHeroControl.IsValidBersekModeTarget(hero)) continue;
            if (!NavMesh.CalculatePath(Position, hero.Transform.Position, Control.GetAgentAreaMask(), tempPath)) continue;
            if (tempPath.Status != PathStatus.Complete || tempPath.Length >= shortest) continue;
            nearest = hero;
            shortest = tempPath.Length;
        }
        return nearest;
    }
}
