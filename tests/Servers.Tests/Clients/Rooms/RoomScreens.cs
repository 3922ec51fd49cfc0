using Main.Battle.Custom;
using Main.Battle.Rank;
using Main.Common;

namespace Servers.Tests.Clients;

/// <summary>Inside a <see cref="Client"/>: what the screens of rooms and queues show.</summary>
internal static class RoomScreens
{
    public static bool IsInHomeScene => Scenes.Active.Name == KySceneNameDefine.Main;

    public static MainContentView? Current =>
        IsInHomeScene && MainContentViewManager.IsValid ? MainContentViewManager.Instance.CurrentView : null;

    /// <summary>Empty outside a room.</summary>
    public static string Number => Current switch
    {
        CustomRoomView custom => custom.txtRoomId.Text,
        ArenaRoomView arena => arena.txtRoomId.Text,
        _ => "",
    };

    /// <summary>The lines of a walk that type a number.</summary>
    public static string Type(string digits) => string.Join('\n', digits.Select(static digit => $"tap Key{digit}"));
}
