namespace Vandrix;

/// <summary>Shows the items that a hero has made, and throws them.</summary>
public sealed class KyBattleGuiAlchemyItemManager : Component
{
    public static void ThrowItem(KyBattleHeroControl heroControl) => throw new NotSupportedException();

    // No scene has a manager yet, and without one a peer's throw is nothing.
    public static void NotifyThrowItem(int userID, int itemID, Vector3 from, Vector3 to) { }
    public static void NotifyPlayThrowAnimation(int userID) { }
}
