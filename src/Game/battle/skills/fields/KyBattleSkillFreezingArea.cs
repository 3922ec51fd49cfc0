namespace Vandrix;

/// <summary>A hero's trail that sets whoever steps in it.</summary>
public sealed class KyBattleSkillFreezingArea : Component
{
    public void Warp(Vector3 from) => throw new NotSupportedException();
}
