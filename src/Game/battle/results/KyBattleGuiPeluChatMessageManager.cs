namespace Vandrix;

/// <summary>The remarks that flow across a battle.</summary>
public sealed class KyBattleGuiPeluChatMessageManager : Singleton<KyBattleGuiPeluChatMessageManager>
{
    public static int GetRemarkCount() => IsValid ? throw new NotSupportedException() : 0;
    public static void RemarkLocal(string text, Color textColor, Color outlineColor, bool isLongSentence)
    {
        if (IsValid) throw new NotSupportedException();
    }
    public static void SetChatColor(int userId, EChatColor color, float iconRate)
    {
        if (IsValid) throw new NotSupportedException();
    }
}
