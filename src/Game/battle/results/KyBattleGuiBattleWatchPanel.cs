namespace Vandrix;

/// <summary>The spectator's panel of all heroes.</summary>
public sealed class KyBattleGuiBattleWatchPanel : Singleton<KyBattleGuiBattleWatchPanel>
{
    public static void UpdateFaceIcon(int groupId, int index)
    {
        if (IsValid) throw new NotSupportedException();
    }
}
