namespace Vandrix;

/// <summary>The spectator's interface.</summary>
public sealed class KyBattleGuiBattleWatch : Singleton<KyBattleGuiBattleWatch>
{
    /// <summary>Makes the ground of the large map as dense as the player's settings ask for.</summary>
    public static void UpdateZoomMapTranslucentBG()
    {
        if (IsValid) throw new NotSupportedException();
    }
}
