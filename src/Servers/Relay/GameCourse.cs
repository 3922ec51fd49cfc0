using battle;
using common;
using Protocol;
using structure;

namespace Servers.Relay;

/// <summary>How the relay has seen a game go. The end that a host tells has to fit it.</summary>
internal sealed class GameCourse(BattleTerms terms)
{
    private const int Blue = 1, Red = 2;

    /// <summary>By which the relay may have heard too late of the start.</summary>
    private static readonly TimeSpan s_lateness = TimeSpan.FromSeconds(5);

    /// <summary>Who holds each land.</summary>
    private readonly Dictionary<int, int> _lands = [];

    /// <summary>How often each team has taken one.</summary>
    private readonly Dictionary<int, int> _captures = [];
    private readonly Dictionary<int, HeroTrail> _trails = [];
    private readonly Dictionary<int, BattleScore> _told = [];
    private TimeSpan? _start;

    public bool IsStarted => _start is not null;
    public int BlueLands => _lands.Values.Count(static team => team == Blue);
    public int RedLands => _lands.Values.Count(static team => team == Red);

    /// <summary>The host says it with each datagram, so it does not matter which of them get lost.</summary>
    public void NoteStart(TimeSpan now) => _start ??= now;

    /// <param name="isNewest">nothing later has come from the host</param>
    public void Note(Record message, bool isNewest)
    {
        switch (message)
        {
            case MltSyncLand sync when isNewest:
                foreach (int lost in _lands.Keys.Except(sync.land.Select(static land => land.landId))) _lands.Remove(lost);
                foreach (LandInfo land in sync.land) NoteHolder(land.landId, land.groupId);
                break;
            case MltCaptureLand { from_id: { } hero } capture when _lands.ContainsKey(capture.landId):
                if (terms.Teams.TryGetValue(hero.id, out int team)) NoteHolder(capture.landId, team);
                break;
        }
    }

    public void NoteScore(int userId, BattleScore? score)
    {
        if (score is not null && terms.Teams.ContainsKey(userId)) _told[userId] = score;
    }

    public void Follow(List<SyncHeroInfo> heroes)
    {
        foreach (SyncHeroInfo hero in heroes)
        {
            if (!terms.Teams.ContainsKey(hero.userId)) continue;
            if (!_trails.TryGetValue(hero.userId, out HeroTrail? trail)) _trails[hero.userId] = trail = new HeroTrail();
            trail.Follow(hero);
        }
    }

    /// <summary>
    /// What all have been told last. Points and kills stand on everybody's board. The rest does not, and counts only as far as the lands have
    /// changed hands, the hero has gone, and its team has recovered.
    /// </summary>
    public Dictionary<int, BattleScore> Scores()
    {
        var scores = new Dictionary<int, BattleScore>();
        foreach ((int userId, BattleScore told) in _told)
        {
            int team = terms.Teams[userId];
            BattleScore score = scores[userId] = VdxSerializer.Copy(told);
            score.captureCount = Math.Min(told.captureCount, _captures.GetValueOrDefault(team));
            score.movingDistance = MathF.Min(told.movingDistance, _trails.GetValueOrDefault(userId)?.Metres ?? 0);
            score.heal = (int)Math.Min(told.heal, _trails.Where(trail => terms.Teams[trail.Key] == team).Sum(static trail => trail.Value.Recovered));
        }
        return scores;
    }

    private void NoteHolder(int land, int team)
    {
        if (_lands.GetValueOrDefault(land) != team) _captures[team] = _captures.GetValueOrDefault(team) + 1;
        _lands[land] = team;
    }

    public TimeSpan Played(TimeSpan now) => now - _start ?? TimeSpan.Zero;

    /// <summary>An honest host whose last capture was lost is believed when it repeats the end: by then it has told of its lands.</summary>
    /// <param name="winner">0 for a draw</param>
    /// <param name="isAlone">
    /// nobody but the host is there: the relay may have heard late of the start, and such a host could as well say that he has every land
    /// </param>
    public bool CanEnd(int winner, bool isAlone, TimeSpan now)
    {
        (int blue, int red) = (BlueLands, RedLands);
        bool isConquered = _lands.Count > 0 && Math.Max(blue, red) == _lands.Count;
        bool isOver = isConquered || isAlone || Played(now) >= terms.Length - s_lateness;
        return IsStarted && isOver && winner == (blue == red ? 0 : blue > red ? Blue : Red);
    }
}
