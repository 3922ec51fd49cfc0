using battle;
using Protocol;

namespace Servers.Relay;

/// <summary>The end of the game: which one is believed, and who has played to it.</summary>
internal sealed partial class RelayRoom
{
    /// <inheritdoc cref="IBattleRooms.EndOf"/>
    public BattleEnd? End => _end is null ? null : new BattleEnd(
        WinnerOf(_end), [.. _players.Where(static player => player.HasDeserted).Select(static player => player.UserId)])
    {
        Played = _course.Played(_endedAt),
        BlueLands = _course.BlueLands,
        RedLands = _course.RedLands,
        Scores = new Dictionary<int, (int, int)>(_course.Scores),
    };

    /// <inheritdoc cref="IBattleRooms.IsAwaited"/>
    public bool IsAwaited(int userId, TimeSpan now) =>
        _end is null && Player(userId) is { HasLeft: false } player && now - (player.GoneSince ?? player.LastHeard) <= terms.TimeToReturn;

    /// <summary>Nobody who could still end the game is there, or will be again.</summary>
    private bool IsAbandoned(TimeSpan now) =>
        Array.TrueForAll(_players, player => player.HasLeft || now - player.GoneSince > terms.TimeToReturn);

    private static int WinnerOf(PshGameEnd end) => end.winner is 1 or 2 ? end.winner : 0;

    /// <summary>A host may say anything of its game but an end that contradicts what all have seen.</summary>
    private bool IsCredible(Record message, TimeSpan now) => message switch
    {
        PshGameEnd end => _end is null ? _course.CanEnd(WinnerOf(end), now) : WinnerOf(end) == WinnerOf(_end),
        PshSyncGame { syncGame: { isEnded: true } game } => IsCredible(new PshGameEnd { winner = (int)game.result }, now),
        _ => true,
    };

    /// <summary>A player tells of the own score, and the host of those whose heroes the computer plays.</summary>
    private void Note(Peer player, Record message, bool isNewest, TimeSpan now)
    {
        if (player == Host) _course.Note(message, isNewest, now);
        if (message is not MltSyncBattleScore sync || !isNewest) return;
        _course.NoteScore(player.UserId, sync.score);
        foreach (structure.BattleScoreInfo other in sync.scoreList)
            if (Player(other.userId) is not { IsPresent: true }) _course.NoteScore(other.userId, other.score);
    }

    private void NoteEnd(PshGameEnd end, TimeSpan now)
    {
        (_end, _endedAt) = (end, now);
        foreach (Peer player in _players)
            player.HasDeserted = player.HasLeft || !player.HasLoaded || now - player.GoneSince > terms.TimeToReturn;
    }

    /// <summary>Who comes back in time for the result has played the game.</summary>
    private void SeeEnd(Peer player, TimeSpan now)
    {
        player.HasSeenEnd = true;
        player.HasDeserted &= now - _endedAt > terms.TimeToReturn;
    }

    /// <summary>The others have stopped telling their scores when a late player shows the board. The host's count for the computer's players.</summary>
    private void RepeatScores(Peer late)
    {
        foreach (Peer player in _players.OrderBy(player => player == Host))
            if (player != late && player.LastScores is { } scores) outlet.Pass(scores, late.Address!);
    }
}
