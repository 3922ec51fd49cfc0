namespace Vandrix;

/// <summary>Shows tips, in battle and while the next scene loads.</summary>
public sealed class KyBattleGuiAdvice : Singleton<KyBattleGuiAdvice>
{
    public static void StartLoadingTips()
    {
        if (IsValid) throw new NotSupportedException();
    }
}
