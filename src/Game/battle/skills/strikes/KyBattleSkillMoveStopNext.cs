namespace Vandrix;

/// <summary>Ends a hero's rush and begins the blow that follows it.</summary>
public sealed class KyBattleSkillMoveStopNext : Component
{
    public void StartTimer(KyBattleHeroControl heroControl, SceneObject effect) => throw new NotSupportedException();
}
