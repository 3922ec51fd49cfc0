/*
 * Keeps one invitation to a room, taken from a link, until CompleteInvite is called. Process
 * checks the link, stores its values and only then publishes DetectionInviteBattle, so receivers
 * can read either the message or the properties.
 */
using Main.Battle;
using Main.Common;
using UrlScheme;

namespace Main;

/// <summary>The invitation into a room that waits to be followed. It outlives scenes.</summary>
public static class InviteBattle
{
    private const string ToArena = "InviteArenaBattle", ToCustomRoom = "InviteCustomBattle";

    public static int? RoomId { get; private set; }
    public static int ArenaId { get; private set; }
    public static bool IsStageMaker { get; private set; }
    public static RankMatchMode RankMatchMode { get; private set; }
    public static BattleViewMode BattleViewMode { get; private set; }
    public static bool CanInvoke => RoomId is not null;

    /// <summary>
    /// The other properties keep their last values, so they mean something only while CanInvoke is
    /// true.
    /// </summary>
    public static void CompleteInvite() => RoomId = null;

    /// <summary>
    /// Room 12 in arena 3 on a player's stage gives RoomId=12&amp;ArenaId=3&amp;IsStageMaker=true.
    /// </summary>
    public static string BuildSchemeData(string roomId, int arenaId, bool isStageMaker) =>
        $"RoomId={roomId}" + (arenaId != 0 ? $"&ArenaId={arenaId}" : "") + (isStageMaker ? "&IsStageMaker=true" : "");

    public static void Process(UrlSchemeReceiver.ParsedData link)
    {
        if (link.Type is not (ToArena or ToCustomRoom) || !link.Data.ContainsKey("RoomId") || !link.Data.ContainsKey("RankMatchMode"))
            return;
        // A waiting stage invitation goes first and this link is dropped. A waiting room
        // invitation is replaced by the newer one.
        if (InviteStageMaker.CanInvoke || IsThere(link.GetNumber("RoomId"))) return;
        // Any number but 1, or none, means NORMAL.
        RankMatchMode = link.GetNumber("RankMatchMode") == 1 ? RankMatchMode.ENJOY : RankMatchMode.NORMAL;
        RoomId = link.GetNumber("RoomId");
        ArenaId = link.GetNumber("ArenaId") ?? 0;
        IsStageMaker = bool.TryParse(link.GetDataFirst("IsStageMaker"), out bool isPlayersStage) && isPlayersStage;
        BattleViewMode = link.Type == ToArena ? BattleViewMode.ARENA : BattleViewMode.CUSTOM;
        MessageBroker.Default.Publish(Events.DetectionInviteBattle.Get(RankMatchMode, RoomId ?? int.MinValue, ArenaId, BattleViewMode));
    }

    /// <summary>Whoever follows an invitation twice is not led back into the room that he has left.</summary>
    private static bool IsThere(int? room)
    {
        if (!MainContentViewManager.IsValid) return false;
        // The stack is searched as well as the current view, because a room may lie beneath
        // another screen.
        MainContentViewManager screens = MainContentViewManager.Instance;
        return screens.ViewStack.Append(screens.CurrentView).OfType<IRoomScreen>().Any(screen => screen.RoomId == room);
    }
}
