namespace Vandrix;

/// <summary>The chat of a battle.</summary>
public sealed class KyBattleGuiChatManager : Singleton<KyBattleGuiChatManager>
{
    /// <summary>Uses the window on the side that the player's settings ask for.</summary>
    public static void UpdateLayout()
    {
        if (IsValid) throw new NotSupportedException();
    }

    public static void SetIsShowTriggerAll(bool aIsShow)
    {
        if (IsValid) throw new NotSupportedException();
    }

    public static void CloseStampWindow()
    {
        if (IsValid) throw new NotSupportedException();
    }
    public static void SetupElementCooldownTime()
    {
        if (IsValid) throw new NotSupportedException();
    }
    public static void InitializeChatElement(int aPage, int aGroupId)
    {
        if (IsValid) throw new NotSupportedException();
    }
}
