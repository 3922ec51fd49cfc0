using common;

namespace Vandrix;

/// <summary>Leads the player into lounges, from one to the next, and out of them.</summary>
public static partial class KyLobbyUtility
{
    /// <summary>Behind a black picture. What belongs to the lounge stops first.</summary>
    public static void ChangeSceneWithCloseTransitionBlack(string aSceneName) => throw new NotSupportedException();

    /// <summary>Into the battle, from which the player comes back to the lounge.</summary>
    public static void MoveGameScene() => throw new NotSupportedException();

    /// <summary>The lounge has to be reserved.</summary>
    public static void MoveLobbyScene(ChatType chatType, long roomId, string roomName, int hostUserId) =>
        throw new NotSupportedException();

    public static void ShowErrorDialogAndReloadLobbyScene(string? aTitle = null, string? aMsg = null) =>
        throw new NotSupportedException();

    public static void ShowErrorDialogAndReloadMainScene(string? aTitle = null, string? aMsg = null) =>
        throw new NotSupportedException();

    /// <summary>The player does not want to read the writer in this lounge.</summary>
    public static bool IsMuteMessage(long aRoomId, ChatMessage aChatMessage) => throw new NotSupportedException();

    public static void SetMaterialOutlineParam(IEnumerable<Material>? materials) => throw new NotSupportedException();
    public static void SetMaterialOutlineParam(Renderer? renderer) => throw new NotSupportedException();
}
