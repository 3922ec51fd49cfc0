namespace Vandrix;

/// <summary>Shows the items that a hero has made, and throws them.</summary>
public sealed class KyBattleGuiAlchemyItemManager : Component
{
    public static void ThrowItem(KyBattleHeroControl heroControl) => throw new NotSupportedException();
}
