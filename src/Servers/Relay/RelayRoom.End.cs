using battle;
using Protocol;

namespace Servers.Relay;

/// <summary>The end of the game: which one is believed, and who has played to it.</summary>
internal sealed partial class RelayRoom
{
    private const int Blue = 1, Red = 2;

    /// <summary>What a narrow victory brings on most stages.</summary>
    private const int FewestForVictory = 3;

    /// <summary>Whoever has heard the end waits no longer for one who hangs at that moment.</summary>
    private static readonly TimeSpan s_patienceAtEnd = TimeSpan.FromSeconds(0.3);

    /// <summary>The datagram in which a host has last told who holds the lands.</summary>
    private byte[]? _lastLands;

    /// <summary>The team that has given the game up; none for one that was played to its end.</summary>
    private int? _loser;

    /// <inheritdoc cref="IBattleRooms.EndOf"/>
    public BattleEnd? End => _end is null ? null : new BattleEnd(
        WinnerOf(_end), [.. _players.Where(static player => player.HasDeserted).Select(static player => player.UserId)])
    {
        Played = _course.Played(_endedAt),
        BlueLands = LandsOf(Blue),
        RedLands = LandsOf(Red),
        Scores = _course.Scores(),
    };

    /// <inheritdoc cref="IBattleRooms.IsAwaited"/>
    public bool IsAwaited(int userId, TimeSpan now) =>
        _end is null && Player(userId) is { HasLeft: false } player && now - (player.GoneSince ?? player.LastHeard) <= terms.TimeToReturn;

    /// <summary>Nobody who could still end the game is there, or will be again.</summary>
    private bool IsAbandoned(TimeSpan now) =>
        Array.TrueForAll(_players, player => player.HasLeft || now - player.GoneSince > terms.TimeToReturn);

    /// <summary>
    /// Nobody is left to tell the end of a game that counts in any case. Who is only cut off may still come back and tell it, until the
    /// game's time is over, and for a while after it if he was there nearly to the end: then the lands decide as he has told them last.
    /// </summary>
    private void EndIfForfeited(TimeSpan now)
    {
        if (!terms.CanBeForfeited || _end is not null || !IsAbandoned(now) || !Array.Exists(_players, static player => player.HasLoaded)) return;
        bool haveAllLeft = Array.TrueForAll(_players, static player => player.HasLeft || !player.HasLoaded);
        TimeSpan overtime = haveAllLeft || !_course.IsStarted ? TimeSpan.Zero : _course.Played(now) - terms.Length;
        TimeSpan endedAt = now - overtime;
        bool isPlayed = Array.Exists(_players, player => !HasGone(player, endedAt));
        if (overtime < (isPlayed ? terms.TimeToReturn : TimeSpan.Zero)) return;

        _loser = isPlayed ? null : LastToGo();
        int winner = LandsOf(Blue).CompareTo(LandsOf(Red)) switch { 0 => 0, > 0 => Blue, _ => Red };
        var end = new PshGameEnd { winner = winner };
        NoteEnd(end, endedAt);
        _recording?.AddEnd(end, _hostId, now);
        foreach (Peer spectator in _spectators)
        {
            RepeatStandings(spectator);
            Say(end, spectator);
        }
    }

    /// <returns>
    /// none when both teams were gone at once, or the last player was only cut off: that is the network's fault, and the lands decide as
    /// they are
    /// </returns>
    private int? LastToGo()
    {
        Peer? blue = LastOf(Blue), red = LastOf(Red);
        bool isBlue = red is null || (blue is not null && LastSeen(blue) > LastSeen(red));
        if (!(isBlue ? blue : red)!.HasLeft) return null;
        bool wereBothThere = blue is not null && red is not null;
        return wereBothThere && (LastSeen(blue!) - LastSeen(red!)).Duration() < s_playerSilence ? null : isBlue ? Blue : Red;
    }

    private Peer? LastOf(int team) =>
        _players.Where(player => player.HasLoaded && terms.Teams.GetValueOrDefault(player.UserId) == team).MaxBy(LastSeen);

    private static TimeSpan LastSeen(Peer player) => player.GoneSince ?? player.LastHeard;

    /// <summary>Who gives up keeps no land.</summary>
    private int LandsOf(int team)
    {
        int held = team == Blue ? _course.BlueLands : _course.RedLands;
        return _loser is null ? held : _loser == team ? 0 : Math.Max(held, FewestForVictory);
    }

    private static int WinnerOf(PshGameEnd end) => end.winner is 1 or 2 ? end.winner : 0;

    /// <summary>A host tells the end in two ways. Its guests end by the first that reaches them, and confirm it once.</summary>
    private static PshGameEnd? EndIn(Record message) => message switch
    {
        PshGameEnd end => end,
        PshSyncGame { syncGame: { isEnded: true } game } => new PshGameEnd { winner = (int)game.result },
        _ => null,
    };

    /// <summary>A host may say anything of its game but an end that contradicts what all have seen.</summary>
    private bool IsCredible(Record message, TimeSpan now)
    {
        if (EndIn(message) is not { } end) return true;
        if (_end is not null) return WinnerOf(end) == WinnerOf(_end);
        bool isAlone = Array.TrueForAll(_players, player => player == Host || !player.HasLoaded);
        return _course.CanEnd(WinnerOf(end), isAlone, now);
    }

    /// <summary>A player tells of the own score, and the host of those whose heroes the computer plays.</summary>
    private void Note(Peer player, Record message, bool isNewest)
    {
        if (player == Host) _course.Note(message, isNewest);
        if (message is MltSyncHero seen && isNewest) _course.Follow(seen.heroes);
        if (message is not MltSyncBattleScore sync || !isNewest) return;
        _course.NoteScore(player.UserId, sync.score);
        foreach (structure.BattleScoreInfo other in sync.scoreList)
            if (Player(other.userId) is not { IsPresent: true }) _course.NoteScore(other.userId, other.score);
    }

    private void NoteEnd(PshGameEnd end, TimeSpan now)
    {
        (_end, _endedAt) = (end, now);
        _nextNotices = now + s_patienceAtEnd;
        foreach (Peer player in _players)
            player.HasDeserted = HasGone(player, now);
    }

    /// <summary>For too long at that time, or for good.</summary>
    private bool HasGone(Peer player, TimeSpan now) =>
        player.HasLeft || !player.HasLoaded || now - player.GoneSince > terms.TimeToReturn;

    /// <summary>Who comes back in time for the result has played the game.</summary>
    private void SeeEnd(Peer player, TimeSpan now)
    {
        player.HasSeenEnd = true;
        player.HasDeserted &= now - _endedAt > terms.TimeToReturn;
    }

    /// <summary>
    /// The others have stopped telling how the lands stand, and their scores, when a late player shows the board. The host's count for the
    /// computer's players.
    /// </summary>
    private void RepeatStandings(Peer late)
    {
        if (_lastLands is not null) outlet.Pass(_lastLands, late.Address!);
        foreach (Peer player in _players.OrderBy(player => player == Host))
            if (player != late && player.LastScores is { } scores) outlet.Pass(scores, late.Address!);
    }
}
