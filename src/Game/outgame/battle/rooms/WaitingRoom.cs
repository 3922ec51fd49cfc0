using Main.Common;

namespace Main.Battle;

/// <summary>The room in which the player waits for a battle while he looks at other screens. Whatever led home from them would close it.</summary>
internal static class WaitingRoom
{
    /// <summary>The room's own screen, while others lie on it.</summary>
    public static MainContentView? Below => MainContentViewManager.Instance.CurrentView is IRoomScreen
        ? null
        : MainContentViewManager.Instance.ViewStack.FirstOrDefault(static screen => screen is IRoomScreen { RoomId: not 0 });

    /// <returns>false when the player is not in this room</returns>
    public static bool ReturnTo(int roomId)
    {
        MainContentView? room = Below;
        if (room is not IRoomScreen screen || screen.RoomId != roomId) return false;
        MainContentViewManager.Instance.ReturnTo(room);
        return true;
    }
}
