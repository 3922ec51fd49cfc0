namespace Vandrix;

/// <summary>A player who was lost comes back.</summary>
public abstract partial class KyBattleManagerBase
{
    public void OnRelogin(int aHostUserId) => throw new NotSupportedException();
}
