using battle;
using Protocol;

namespace Servers.Relay;

/// <summary>How the relay has seen a game go. The end that a host tells has to fit it.</summary>
internal sealed class GameCourse(BattleTerms terms)
{
    private const int Blue = 1, Red = 2;

    /// <summary>By which the relay may have heard too late of the start.</summary>
    private static readonly TimeSpan s_lateness = TimeSpan.FromSeconds(5);

    /// <summary>Who holds each land.</summary>
    private readonly Dictionary<int, int> _lands = [];
    private TimeSpan? _start;

    public bool IsStarted => _start is not null;
    public int BlueLands => _lands.Values.Count(static team => team == Blue);
    public int RedLands => _lands.Values.Count(static team => team == Red);

    /// <summary>The points and kills of each player, as all have been told last.</summary>
    public Dictionary<int, (int Points, int Kills)> Scores { get; } = [];

    /// <param name="isNewest">nothing later has come from the host</param>
    public void Note(Record message, bool isNewest, TimeSpan now)
    {
        switch (message)
        {
            case PshGameStart or PshSyncGame { syncGame.isStarted: true }:
                _start ??= now;
                break;
            case MltSyncLand sync when isNewest:
                _lands.Clear();
                foreach (structure.LandInfo land in sync.land) _lands[land.landId] = land.groupId;
                break;
            case MltCaptureLand { from_id: { } hero } capture when _lands.ContainsKey(capture.landId):
                if (terms.Teams.TryGetValue(hero.id, out int team)) _lands[capture.landId] = team;
                break;
        }
    }

    public void NoteScore(int userId, common.BattleScore? score)
    {
        if (score is not null && terms.Teams.ContainsKey(userId)) Scores[userId] = (score.battleScore, score.killCount);
    }

    public TimeSpan Played(TimeSpan now) => now - _start ?? TimeSpan.Zero;

    /// <summary>An honest host whose last capture was lost is believed when it repeats the end: by then it has told of its lands.</summary>
    /// <param name="winner">0 for a draw</param>
    public bool CanEnd(int winner, TimeSpan now)
    {
        (int blue, int red) = (BlueLands, RedLands);
        bool isConquered = _lands.Count > 0 && Math.Max(blue, red) == _lands.Count;
        TimeSpan earliest = terms.Length - s_lateness;
        if (isConquered && earliest > terms.FastestConquest) earliest = terms.FastestConquest;
        return IsStarted && Played(now) >= earliest && winner == (blue == red ? 0 : blue > red ? Blue : Red);
    }
}
