using System.Runtime.InteropServices;

namespace Engine;

internal sealed partial class NavGrid
{
    private readonly NavSearch _search;

    /// <summary>
    /// A way between two points. Invalid, and false, when one of them is off the ground; partial when the end cannot be reached.
    /// </summary>
    /// <param name="reach">how far the end may lie from the ground</param>
    /// <param name="farthest">the most <see cref="NavPath.Effort"/>: invalid when every way takes more</param>
    /// <param name="pace">that of the walker, which tells how much currents help and hinder it</param>
    public bool FindPath(
        Vector3 from, Vector3 to, int mask, NavPath path, float reach = 1, float farthest = float.MaxValue,
            float pace = NavCurrent.UsualPace)
    {
        Refresh();
        NavCurrent.TakeChanges(pace);
        return _search.Run(from, to, mask, path, reach, farthest);
    }

    /// <summary>Searches over the regions and pulls the way taut.</summary>
    private sealed class NavSearch(NavGrid grid)
    {
        /// <summary>Regions to look at when the end cannot be reached: the way only has to lead in the right direction.</summary>
        private const int HopelessSearch = 300, BlindSearch = 4000;

        /// <summary>After so many regions the search makes for the goal: the way may be a little longer than the shortest one.</summary>
        private const int ThoroughSearch = 6000;
        private const float Hurry = 1.25f;

        /// <summary>In metres: ways that differ by less count as equally long.</summary>
        private const float Same = 0.15f;

        /// <summary>
        /// A way may be so many times longer than the farthest one, and so many metres: it becomes shorter when it is smoothed.
        /// </summary>
        private const float Excess = 1.1f, Slack = 0.5f;

        private readonly PriorityQueue<int, float> _queue = new(4096);
        private readonly List<int> _chain = [];
        private readonly Stack<int> _ahead = new();
        private readonly List<(Vector3 A, Vector3 B)> _gates = [];

        /// <summary>Links that lead further than they are long, and how far it is at least from their start to the goal.</summary>
        private readonly List<(Vector3 Start, Vector3 End, float Length, float Left)> _shortcuts = [];

        /// <summary>The last step into each region, and the search that took it.</summary>
        private (int Run, int Step)[] _last = [];
        private Step[] _steps = new Step[4096];
        private Vector3 _goal;
        private float _farthest;
        private bool _isCutShort;
        private int _run, _count, _searched;

        /// <summary>A way into a region: through the gate from A to B, or by a jump.</summary>
        private struct Step
        {
            public int Region, Parent;

            /// <summary>The one before it into the same region; -1 for none.</summary>
            public int Other;
            public Sight Sight;
            public Vector3 At, A, B;

            /// <summary>The length of the way to the gate.</summary>
            public float Way;

            /// <summary>By how much flowing ground has made it longer, or shorter.</summary>
            public float Flow;
            public float JumpLength;
            public bool IsJump, IsDone;
        }

        /// <summary>What can be seen through the gates that were passed since the last corner of a taut way.</summary>
        /// <param name="Cost">the length of the way to the corner</param>
        /// <param name="LeftAt">the step whose gate has the left post</param>
        private readonly record struct Sight(Vector3 Corner, float Cost, Vector3 Left, int LeftAt, Vector3 Right, int RightAt)
        {
            public Sight(Vector3 corner, float cost) : this(corner, cost, corner, -1, corner, -1) { }

            public float CostTo(Vector3 place) => Cost + Vector3.Distance(Corner, place);
        }

        public bool Run(Vector3 from, Vector3 to, int mask, NavPath path, float reach, float farthest)
        {
            _farthest = farthest * Excess + Slack;
            path.Clear(PathStatus.Invalid);
            Spot first = grid.Nearest(from, 1, mask, out from), last = grid.Nearest(to, reach, mask, out _goal);
            if (first.IsNone || last.IsNone) return false;
            int start = grid._regionOf[first.Place], goal = grid._regionOf[last.Place], end = Search(start, from, goal, mask);
            if (end < 0) return false;
            int reached = _steps[end].Region;
            path.Status = reached == goal && Vector3.Distance(to, _goal) <= 1 ? PathStatus.Complete : PathStatus.Partial;
            if (reached != goal) _goal = grid.Inside(reached, _goal);
            Trace(end, from, path);
            Smooth(path, mask);
            return true;
        }

        /// <summary>
        /// Gives the step into the goal, or into the region nearest to it that can be reached; -1 if only longer ways lead on.
        /// </summary>
        private int Search(int start, Vector3 from, int goal, int mask)
        {
            if (_last.Length < grid._regions.Length) _last = new (int, int)[grid._regions.Length];
            _searched = 0;
            _isCutShort = false;
            _run++;
            _count = 0;
            ListShortcuts(mask);
            _queue.Clear();
            Enter(new Step { Region = start, Parent = -1, At = from, Sight = new Sight(from, 0) });
            int nearest = 0, left = grid.IsHopeless(start, goal) ? HopelessSearch : grid.AreIslandsKnown ? int.MaxValue : BlindSearch;
            float nearestWay = float.MaxValue;
            while (left > 0 && _queue.TryDequeue(out int step, out _))
            {
                if (_steps[step].IsDone) continue;
                _steps[step].IsDone = true;
                left--;
                _searched++;
                int region = _steps[step].Region;
                if (region == goal) return step;
                float way = Vector3.Distance(grid.Inside(region, _goal), _goal);
                if (way < nearestWay) (nearestWay, nearest) = (way, step);
                Leave(step, mask);
            }
            return _isCutShort ? -1 : nearest;
        }

        private void ListShortcuts(int mask)
        {
            _shortcuts.Clear();
            if (!grid._hasShortcuts) return;
            foreach (NavJump jump in grid._jumps)
            {
                if (jump.Length < 0 || (mask >> jump.Area & 1) == 0) continue;
                _shortcuts.Add((jump.Start, jump.End, jump.Length, float.MaxValue));
                if (jump.BothWays) _shortcuts.Add((jump.End, jump.Start, jump.Length, float.MaxValue));
            }
            // One may lead to the next.
            for (int round = 0; round < _shortcuts.Count; round++)
                foreach (ref var shortcut in CollectionsMarshal.AsSpan(_shortcuts))
                    shortcut.Left = shortcut.Length + LeastRest(shortcut.End);
        }

        /// <summary>No way to the goal is shorter, on still ground.</summary>
        private float LeastRest(Vector3 from)
        {
            float least = Vector3.Distance(from, _goal);
            foreach ((Vector3 start, _, _, float left) in _shortcuts)
                if (left < least) least = MathF.Min(least, Vector3.Distance(from, start) + left);
            return least;
        }

        private void Leave(int from, int mask)
        {
            Step step = _steps[from];
            foreach (ref readonly Opening opening in grid.OpeningsOf(step.Region))
            {
                if ((mask >> grid._regions[opening.To].Area & 1) == 0) continue;
                Sight sight = Through(from, opening.A, opening.B);
                Vector3 via = Cross(opening.A, opening.B, sight, _goal);
                float flow = step.Flow + (NavCurrent.IsAnyFelt ? NavCurrent.LengthOf(step.At, via) - Vector3.Distance(step.At, via) : 0);
                Enter(new Step { Region = opening.To, Parent = from, Sight = sight, At = via, A = opening.A, B = opening.B, Flow = flow });
            }
            if (!grid._jumpsFrom.TryGetValue(step.Region, out List<(NavJump Jump, bool IsBack)>? jumps)) return;
            foreach ((NavJump jump, bool isBack) in jumps)
            {
                if ((mask >> jump.Area & 1) == 0) continue;
                (int to, Vector3 start, Vector3 end) = isBack ? (jump.From, jump.End, jump.Start) : (jump.To, jump.Start, jump.End);
                float length = jump.Length < 0 ? Vector3.Distance(start, end) : jump.Length;
                var landing = new Sight(end, Through(from, start, start).CostTo(start) + length);
                Enter(new Step
                {
                    Region = to,
                    Parent = from,
                    Sight = landing,
                    At = end,
                    A = start,
                    B = end,
                    Flow = step.Flow,
                    JumpLength = length,
                    IsJump = true,
                });
            }
        }

        /// <summary>What is seen beyond one more gate. The way bends round a post that hides the gate, and goes on from there.</summary>
        private Sight Through(int from, Vector3 a, Vector3 b)
        {
            Sight sight = _steps[from].Sight;
            _ahead.Clear();
            for (int at = _count; ; at = _ahead.Pop())
            {
                (Vector3 left, Vector3 right) = at == _count ? (a, b) : (_steps[at].A, _steps[at].B);
                if (Turn(sight.Corner, sight.Right, right) >= 0)
                {
                    if (!IsSame(sight.Corner, sight.Right) && Turn(sight.Corner, sight.Left, right) >= 0)
                    {
                        sight = Bend(from, sight.Left, sight.CostTo(sight.Left), sight.LeftAt);
                        continue;
                    }
                    sight = sight with { Right = right, RightAt = at };
                }
                if (Turn(sight.Corner, sight.Left, left) <= 0)
                {
                    if (!IsSame(sight.Corner, sight.Left) && Turn(sight.Corner, sight.Right, left) <= 0)
                    {
                        if (sight.RightAt == _count) return new Sight(right, sight.CostTo(right));
                        sight = Bend(from, sight.Right, sight.CostTo(sight.Right), sight.RightAt);
                        continue;
                    }
                    sight = sight with { Left = left, LeftAt = at };
                }
                if (at == _count) return sight;
            }
        }

        /// <summary>The gates after the corner's are to be passed again.</summary>
        private Sight Bend(int from, Vector3 corner, float cost, int cornerAt)
        {
            _ahead.Clear();
            _ahead.Push(_count);
            for (int step = from; step != cornerAt; step = _steps[step].Parent) _ahead.Push(step);
            return new Sight(corner, cost);
        }

        /// <summary>Unless it is no longer to go over another gate of the region.</summary>
        private void Enter(Step step)
        {
            step.Way = step.Sight.CostTo(step.At) + step.Flow;
            float rest = LeastRest(step.At) - NavCurrent.MostSaved(step.At, _goal);
            if (step.Way + rest > _farthest)
            {
                _isCutShort = true;
                return;
            }
            ref (int Run, int Step) last = ref _last[step.Region];
            step.Other = last.Run == _run ? last.Step : -1;
            for (int i = step.Other; i >= 0; i = _steps[i].Other)
            {
                float apart = Vector3.Distance(_steps[i].At, step.At);
                if (_steps[i].Way + apart <= step.Way + Same) return;
                if (step.Way + apart <= _steps[i].Way) _steps[i].IsDone = true;
            }
            if (_count == _steps.Length) Array.Resize(ref _steps, _count * 2);
            last = (_run, _count);
            _steps[_count] = step;
            _queue.Enqueue(_count++, step.Way + (_searched > ThoroughSearch ? rest * Hurry : rest));
        }

        /// <summary>Where the shortest way from a corner to the goal passes a gate, as far as the gate is seen from there.</summary>
        private static Vector3 Cross(Vector3 a, Vector3 b, in Sight sight, Vector3 goal)
        {
            Vector2 gate = new(b.X - a.X, b.Z - a.Z);
            float width = MathF.Max(gate.LengthSquared(), 1e-9f);
            (float cornerAt, float cornerOff) = Locate(sight.Corner);
            (float goalAt, float goalOff) = Locate(goal);
            // A goal on the near side counts as if it lay behind the gate, as in a mirror.
            float share = cornerOff + goalOff > 1e-6f ? cornerOff / (cornerOff + goalOff) : 0;
            float first = SeenAt(sight.Left, 0), last = MathF.Max(first, SeenAt(sight.Right, 1));
            return Vector3.Lerp(a, b, Math.Clamp(float.Lerp(cornerAt, goalAt, share), first, last));

            (float Along, float Off) Locate(Vector3 p)
            {
                Vector2 from = new(p.X - a.X, p.Z - a.Z);
                return (Vector2.Dot(from, gate) / width, MathF.Abs(from.X * gate.Y - from.Y * gate.X));
            }

            // Where the look past a post meets the gate.
            float SeenAt(Vector3 post, float none)
            {
                (float at, float off) = Locate(post);
                return cornerOff - off > 1e-6f ? Math.Clamp(cornerAt + (at - cornerAt) * cornerOff / (cornerOff - off), 0, 1) : none;
            }
        }

        private void Trace(int end, Vector3 from, NavPath path)
        {
            _chain.Clear();
            for (int step = end; step >= 0; step = _steps[step].Parent) _chain.Add(step);
            path.Points.Add(from);
            _gates.Clear();
            for (int i = _chain.Count - 2; i >= 0; i--)
            {
                ref Step step = ref _steps[_chain[i]];
                if (!step.IsJump)
                {
                    _gates.Add((step.A, step.B));
                    continue;
                }
                PullTaut(step.A, path.Points);
                path.AddJump(step.B, step.JumpLength);
            }
            PullTaut(_goal, path.Points);
        }

        /// <summary>Adds the corners of the shortest way from the last corner through the gates to a point.</summary>
        private void PullTaut(Vector3 end, List<Vector3> corners)
        {
            _gates.Add((end, end));
            Vector3 apex = corners[^1], left = apex, right = apex;
            int leftAt = -1, rightAt = -1;
            for (int i = 0; i < _gates.Count; i++)
            {
                (Vector3 a, Vector3 b) = _gates[i];
                if (Turn(apex, right, b) >= 0)
                {
                    if (!IsSame(apex, right) && Turn(apex, left, b) >= 0)
                    {
                        AddCorner(left, corners);       // the right side has crossed the left one
                        (apex, right, i, rightAt) = (left, left, leftAt, leftAt);
                        continue;
                    }
                    (right, rightAt) = (b, i);
                }
                if (Turn(apex, left, a) > 0) continue;
                if (!IsSame(apex, left) && Turn(apex, right, a) <= 0)
                {
                    AddCorner(right, corners);
                    (apex, left, i, leftAt) = (right, right, rightAt, rightAt);
                    continue;
                }
                (left, leftAt) = (a, i);
            }
            AddCorner(end, corners);
            _gates.Clear();
        }

        private static float Turn(Vector3 o, Vector3 p, Vector3 q) => (q.X - o.X) * (p.Z - o.Z) - (p.X - o.X) * (q.Z - o.Z);
        private static bool IsSame(Vector3 p, Vector3 q) => (p.X - q.X) * (p.X - q.X) + (p.Z - q.Z) * (p.Z - q.Z) < 1e-8f;

        private static void AddCorner(Vector3 corner, List<Vector3> corners)
        {
            if (!IsSame(corners[^1], corner) || MathF.Abs(corners[^1].Y - corner.Y) > 0.5f) corners.Add(corner);
        }

        /// <summary>
        /// The way through the found regions may still bend where nothing stands. Each corner moves towards the straight line
        /// between its neighbours as far as the way stays free, or goes when nothing blocks it.
        /// </summary>
        private void Smooth(NavPath path, int mask)
        {
            List<Vector3> corners = path.Points;
            for (int round = 0; round < 2; round++)
                for (int i = 1; i + 1 < corners.Count; i++)
                {
                    if (path.IsJump(i - 1) || path.IsJump(i)) continue;
                    Vector3 before = corners[i - 1], after = corners[i + 1];
                    if (IsFree(before, after, mask) && !IsSlower(before, corners[i], after))
                    {
                        path.Drop(i--);
                        continue;
                    }
                    Vector3 straight = Convex.ClosestOnSegment(corners[i], before, after);
                    for (float t = 0.5f; t > 0.1f; t *= 0.5f)
                        if (grid.Move(corners[i], Vector3.Lerp(corners[i], straight, t), mask, out Vector3 p)
                            && IsFree(before, p, mask)
                            && IsFree(p, after, mask)
                            && !IsDearer(before, p, corners[i], after))
                            corners[i] = p;
                }
        }

        /// <summary>Whether the straight way is the longer one, since ground flows against it.</summary>
        private static bool IsSlower(Vector3 before, Vector3 corner, Vector3 after) =>
            NavCurrent.IsAnyFelt
            && NavCurrent.LengthOf(before, after) > NavCurrent.LengthOf(before, corner) + NavCurrent.LengthOf(corner, after) + 0.1f;

        /// <summary>Whether ground that flows makes the way over a point longer than that over the present corner.</summary>
        private static bool IsDearer(Vector3 before, Vector3 point, Vector3 corner, Vector3 after) =>
            NavCurrent.IsAnyFelt
            && NavCurrent.LengthOf(before, point) + NavCurrent.LengthOf(point, after)
                > NavCurrent.LengthOf(before, corner) + NavCurrent.LengthOf(corner, after);

        private bool IsFree(Vector3 a, Vector3 b, int mask) =>
            grid.Move(a, b, mask, out Vector3 end) && MathF.Abs(end.Y - b.Y) <= grid._step;
    }

    /// <summary>The point of a region nearest to p.</summary>
    private Vector3 Inside(int region, Vector3 p)
    {
        ref Region r = ref _regions[region];
        float x = Within(p.X, _origin.X, r.X0, r.X1), z = Within(p.Z, _origin.Y, r.Z0, r.Z1);
        int column = Math.Clamp(Column(z, _origin.Y), r.Z0, r.Z1 - 1) * _width + Math.Clamp(Column(x, _origin.X), r.X0, r.X1 - 1);
        for (int i = _columns[column]; i < _columns[column + 1]; i++)
            if (_regionOf[i] == region) return new Vector3(x, _heights[i], z);
        return new Vector3(x, _heights[r.First], z);
    }
}
