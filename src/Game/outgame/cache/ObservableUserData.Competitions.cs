using Main.Competition;
using Network.WebSocket;

namespace Main.CacheData;

public static partial class ObservableUserData
{
    /// <summary>The competitions that the player has joined.</summary>
    public static List<CompeJoinInfo> joinCompeList { get; } = [];

    /// <summary>Of those that are not called off, the one that starts next.</summary>
    public static common.CompetitionRoom? GetNextJoinedCompe()
    {
        DateTime now = ServerDateTime.Now();
        return joinCompeList.Select(static info => info.CompeRoom)
            .Where(room => room.isJoined
                && ServerDateTime.FromUnixTime(room.competitionStartTime) > now
                && CompeUtility.IsValidCompeState(room.competitionState))
            .MinBy(static room => room.competitionStartTime);
    }

    /// <summary>One joined competition.</summary>
    public sealed class CompeJoinInfo
    {
        public required common.CompetitionRoom CompeRoom;
    }
}
