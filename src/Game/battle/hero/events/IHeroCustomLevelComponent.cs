namespace Vandrix;

/// <summary>A receiver of timeline events that takes only those meant for its hero's custom level.</summary>
public interface IHeroCustomLevelComponent
{
    bool CheckCondition(int level, KyBattleHeroCustomLevel.Conditions cond);
}
