namespace Vandrix;

/// <summary>Leads the mount that shows in its hero's place during a dash.</summary>
public sealed class KyBattleHeroTigerControl : Component
{
    public bool IsShowingTiger => throw new NotSupportedException();
    public void Jump() => throw new NotSupportedException();
    public void CancelJump() => throw new NotSupportedException();
}
