namespace Vandrix;

/// <summary>Raises its hero by a level with each use of the hero skill.</summary>
public sealed class KyBattleSkillSuperNeet : Component
{
    public void HideEffect() => throw new NotSupportedException();
}
