namespace Servers.Relay;

/// <summary>What the game server asks of the relay. For any thread.</summary>
public interface IBattleRooms
{
    /// <summary>Where the relay listens.</summary>
    int Port { get; }

    /// <summary>From now on these players, and no others, can join the battle. The room goes by itself when all have left.</summary>
    /// <param name="players">the user ids of its humans, the first host in front</param>
    void Open(string battleId, IReadOnlyList<int> players, BattleTerms terms);

    /// <summary>From now on these users, too, can watch the battle.</summary>
    void Admit(string battleId, IReadOnlyList<int> audience);

    /// <summary>
    /// Anybody can name a player's id. This number only he is told, and his game says it to the relay, as that of the server, with all that it
    /// sends.
    /// </summary>
    /// <returns>0 for one who has no place there</returns>
    int KeyOf(string battleId, int userId);

    /// <returns>none while the battle goes on, and once its room has gone</returns>
    BattleEnd? EndOf(string battleId);

    /// <returns>whether this player has ever been ready to fight; none once the battle's room has gone</returns>
    bool? HasLoaded(string battleId, int player);

    /// <returns>whether the battle goes on and this player, who has not left it, can still come back</returns>
    bool IsAwaited(string battleId, int player);
}
