namespace Vandrix;

/// <summary>The lower band of the battle's interface: cards, hero and score.</summary>
public sealed class KyBattleGuiFooter : Singleton<KyBattleGuiFooter>
{
    /// <summary>Puts its parts on the sides that the player's settings ask for.</summary>
    public void UpdateLayoutLR() => throw new NotSupportedException();
}
