using System.Numerics;
using Engine.Testing;
using Servers.Tests.Clients;

namespace Game.Bench;

/// <summary>Steps the frames of online fights, and measures their cost and how well the copies follow their owners.</summary>
internal sealed class OnlineGauges(Party party, Client[] players)
{
    /// <summary>In metres a frame: faster than any hero runs.</summary>
    private const float Jump = 1.5f;

    /// <summary>In frames: a copy that jumps so near its owner's jump has respawned, or been thrown, with it.</summary>
    private const int Together = 60;

    /// <summary>A hero is at rest when it has moved no further than this in so many frames.</summary>
    private const float Stir = 0.05f;
    private const int AtRest = 120;

    /// <summary>A copy at rest that is further from its owner is named.</summary>
    private const float WideGap = 0.3f;

    private readonly (Vector3 Place, int Since)[] _rests = new (Vector3, int)[players.Length];
    private readonly List<double> _milliseconds = [], _work = [];
    private readonly List<float> _restGaps = [];
    private readonly List<(int Frame, int UserId)> _ownerJumps = [], _copyJumps = [];
    private Dictionary<int, Vector3>[] _places = [];
    private long _garbage, _traffic;
    private int _frames;

    /// <summary>Sent and received by one client.</summary>
    public double BytesPerSecond => _traffic / (_frames * Stage.Frame) / players.Length;

    /// <param name="isFirst">of a match</param>
    public void Step(bool isFirst)
    {
        long before = players.Sum(static player => player.Ask(static () => WholeGame.Traffic));
        party.Step();
        _traffic += players.Sum(static player => player.Ask(static () => WholeGame.Traffic)) - before;
        _frames++;
        foreach (Client player in players)
        {
            (double milliseconds, double work, long bytes) = player.Ask(static () => Seat.LastFrame);
            _milliseconds.Add(milliseconds);
            _work.Add(work);
            _garbage += bytes;
        }
        Dictionary<int, Vector3>[] places = [.. players.Select(static player => player.Ask(static () => WholeGame.Places()))];
        if (!isFirst) NoteJumps(places);
        NoteRests(places);
        _places = places;
    }

    public override string ToString()
    {
        _milliseconds.Sort();
        _work.Sort();
        int jumps = _copyJumps.Count(copy =>
            !_ownerJumps.Exists(own => own.UserId == copy.UserId && Math.Abs(own.Frame - copy.Frame) < Together));
        double copyMinutes = _frames * Stage.Frame / 60 * players.Length * (players.Length - 1);
        return $"median_ms={_milliseconds[_milliseconds.Count / 2]:0.00} p99_ms={_milliseconds[_milliseconds.Count * 99 / 100]:0.00} "
            + $"work_ms={_work[_work.Count / 2]:0.00} p99_work_ms={_work[_work.Count * 99 / 100]:0.00} "
            + $"bytes_per_frame={_garbage / _milliseconds.Count} rests={_restGaps.Count / players.Length} "
            + $"rest_gap_m={_restGaps.DefaultIfEmpty().Max():0.00} jumps_per_copy_minute={jumps / copyMinutes:0.00}";
    }

    private void NoteRests(Dictionary<int, Vector3>[] places)
    {
        // A special that stops the time holds runners and fallers wherever each client has them.
        bool isFrozen = players[0].Ask(static () => KyBattleTimeScaleManager.IsFreezeTime());
        foreach ((int owner, int userId) in players.Select(static player => player.UserId).Index())
        {
            Vector3 place = places[owner][userId];
            if (isFrozen || Vector3.Distance(place, _rests[owner].Place) > Stir) _rests[owner] = (place, _frames);
            else if (_frames - _rests[owner].Since == AtRest) NoteRest(owner, userId, place, places);
        }
    }

    private void NoteRest(int owner, int userId, Vector3 place, Dictionary<int, Vector3>[] places)
    {
        // Who has been knocked out is hidden, and held wherever each client saw it happen.
        if (!players[owner].Ask(static () => WholeGame.Own.Hero.Hp > 0)) return;
        foreach ((int index, Dictionary<int, Vector3> seen) in places.Index())
        {
            float gap = Vector3.Distance(seen[userId], place);
            _restGaps.Add(gap);
            if (gap <= WideGap) continue;
            Console.WriteLine($"frame {_frames}: a copy rests {gap:0.00} m from its owner");
            Console.WriteLine($"  {players[owner].Name}: {players[owner].Ask(userId, static id => WholeGame.Describe(id))}");
            Console.WriteLine($"  {players[index].Name}: {players[index].Ask(userId, static id => WholeGame.Describe(id))}");
        }
    }

    private void NoteJumps(Dictionary<int, Vector3>[] places)
    {
        foreach ((int index, Client player) in players.Index())
        {
            int ownId = player.UserId;
            float farthest = Jump * party.FramesOfPicture.GetValueOrDefault(player, 1);
            foreach ((int userId, Vector3 place) in places[index])
                if (Vector3.Distance(place, _places[index][userId]) > farthest)
                    (userId == ownId ? _ownerJumps : _copyJumps).Add((_frames, userId));
        }
    }
}
