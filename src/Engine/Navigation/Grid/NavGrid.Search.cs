namespace Engine;

internal sealed partial class NavGrid
{
    private readonly NavSearch _search;

    /// <summary>
    /// A way between two points. Invalid, and false, when one of them is off the ground; partial when the end cannot be reached.
    /// </summary>
    /// <param name="reach">how far the end may lie from the ground</param>
    public bool FindPath(Vector3 from, Vector3 to, int mask, NavPath path, float reach = 1)
    {
        Refresh();
        return _search.Run(from, to, mask, path, reach);
    }

    /// <summary>Searches over the regions and pulls the way taut.</summary>
    private sealed class NavSearch(NavGrid grid)
    {
        /// <summary>Regions to look at when the end cannot be reached: the way only has to lead in the right direction.</summary>
        private const int HopelessSearch = 300, BlindSearch = 4000;

        /// <summary>Where links lead further than they are long, nothing tells in which direction to look first.</summary>
        private const float ShortcutFactor = 0;

        private readonly PriorityQueue<int, float> _queue = new();
        private readonly List<int> _chain = [];
        private readonly List<(Vector3 A, Vector3 B)> _gates = [];
        private Step[] _steps = [];
        private Vector3 _goal;
        private float _leastFactor = 1;
        private int _run;

        /// <summary>The best way so far into a region: through the gate from A to B, or by a jump.</summary>
        private struct Step
        {
            public int Run, Parent;
            public float Cost;
            public Vector3 At, A, B;
            public bool IsJump, IsDone;
        }

        public bool Run(Vector3 from, Vector3 to, int mask, NavPath path, float reach)
        {
            path.Clear(PathStatus.Invalid);
            Spot first = grid.Nearest(from, 1, mask, out from), last = grid.Nearest(to, reach, mask, out _goal);
            if (first.IsNone || last.IsNone) return false;
            int start = grid._regionOf[first.Place], goal = grid._regionOf[last.Place], end = Search(start, from, goal, mask);
            path.Status = end == goal && Vector3.Distance(to, _goal) <= 1 ? PathStatus.Complete : PathStatus.Partial;
            if (end != goal) _goal = grid.Inside(end, _goal);
            Trace(end, from, path);
            if (!path.HasJumps) Smooth(path.Points, mask);
            return true;
        }

        /// <summary>Gives the goal, or the region nearest to it that can be reached.</summary>
        private int Search(int start, Vector3 from, int goal, int mask)
        {
            if (_steps.Length < grid._regions.Length) _steps = new Step[grid._regions.Length];
            _run++;
            _leastFactor = grid._hasShortcuts ? ShortcutFactor : NavCurrent.LeastFactor();
            _queue.Clear();
            _steps[start] = new Step { Run = _run, Parent = -1, At = from };
            _queue.Enqueue(start, 0);
            int nearest = start, left = grid.IsHopeless(start, goal) ? HopelessSearch : grid.AreIslandsKnown ? int.MaxValue : BlindSearch;
            float nearestWay = float.MaxValue;
            while (left > 0 && _queue.TryDequeue(out int region, out _))
            {
                if (_steps[region].IsDone) continue;
                _steps[region].IsDone = true;
                left--;
                if (region == goal) return goal;
                float way = Vector3.Distance(grid.Inside(region, _goal), _goal);
                if (way < nearestWay) (nearestWay, nearest) = (way, region);
                Leave(region, mask);
            }
            return nearest;
        }

        private void Leave(int region, int mask)
        {
            Vector3 at = _steps[region].At;
            float cost = _steps[region].Cost;
            foreach (ref readonly Opening opening in grid.OpeningsOf(region).AsSpan())
            {
                if ((mask >> grid._regions[opening.To].Area & 1) == 0) continue;
                Vector3 via = Cross(opening.A, opening.B, at, _goal);
                Enter(opening.To, region, via, cost + NavCurrent.LengthOf(at, via), opening.A, opening.B, isJump: false);
            }
            if (grid._jumpsFrom.Count == 0 || !grid._jumpsFrom.TryGetValue(region, out List<(NavJump Jump, bool IsBack)>? jumps)) return;
            foreach ((NavJump jump, bool isBack) in jumps)
            {
                if ((mask >> jump.Area & 1) == 0) continue;
                (Vector3 start, Vector3 end) = isBack ? (jump.End, jump.Start) : (jump.Start, jump.End);
                float way = Vector3.Distance(at, start) + (jump.Length < 0 ? Vector3.Distance(start, end) : jump.Length);
                Enter(isBack ? jump.From : jump.To, region, end, cost + way, start, end, isJump: true);
            }
        }

        private void Enter(int region, int parent, Vector3 at, float cost, Vector3 a, Vector3 b, bool isJump)
        {
            ref Step step = ref _steps[region];
            if (step.Run == _run && (step.IsDone || step.Cost <= cost)) return;
            step = new Step { Run = _run, Parent = parent, Cost = cost, At = at, A = a, B = b, IsJump = isJump };
            _queue.Enqueue(region, cost + Vector3.Distance(at, _goal) * _leastFactor);
        }

        /// <summary>Where the straight way from p to the goal passes a gate, kept between its posts.</summary>
        private static Vector3 Cross(Vector3 a, Vector3 b, Vector3 p, Vector3 goal)
        {
            Vector2 gate = new(b.X - a.X, b.Z - a.Z), way = new(goal.X - p.X, goal.Z - p.Z), from = new(p.X - a.X, p.Z - a.Z);
            float turn = gate.X * way.Y - gate.Y * way.X;
            float t = MathF.Abs(turn) < 1e-9f
                ? Vector2.Dot(from, gate) / MathF.Max(gate.LengthSquared(), 1e-9f)
                : (from.X * way.Y - from.Y * way.X) / turn;
            return Vector3.Lerp(a, b, Math.Clamp(t, 0, 1));
        }

        private void Trace(int end, Vector3 from, NavPath path)
        {
            _chain.Clear();
            for (int region = end; region >= 0; region = _steps[region].Parent) _chain.Add(region);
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
                path.AddJump(step.B);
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
        private void Smooth(List<Vector3> corners, int mask)
        {
            for (int round = 0; round < 2; round++)
                for (int i = 1; i + 1 < corners.Count; i++)
                {
                    Vector3 before = corners[i - 1], after = corners[i + 1];
                    if (IsFree(before, after, mask) && !IsSlower(before, corners[i], after))
                    {
                        corners.RemoveAt(i--);
                        continue;
                    }
                    Vector3 straight = Convex.ClosestOnSegment(corners[i], before, after);
                    for (float t = 0.5f; t > 0.1f; t *= 0.5f)
                        if (grid.Move(corners[i], Vector3.Lerp(corners[i], straight, t), mask, out Vector3 p) && IsFree(before, p, mask) && IsFree(p, after, mask)
                            && !IsDearer(before, p, corners[i], after))
                            corners[i] = p;
                }
        }

        /// <summary>Whether the straight way is the longer one, since ground flows against it.</summary>
        private static bool IsSlower(Vector3 before, Vector3 corner, Vector3 after) =>
            NavCurrent.IsAny
            && NavCurrent.LengthOf(before, after) > NavCurrent.LengthOf(before, corner) + NavCurrent.LengthOf(corner, after) + 0.1f;

        /// <summary>Whether ground that flows makes the way over a point longer than that over the present corner.</summary>
        private static bool IsDearer(Vector3 before, Vector3 point, Vector3 corner, Vector3 after) =>
            NavCurrent.IsAny
            && NavCurrent.LengthOf(before, point) + NavCurrent.LengthOf(point, after)
                > NavCurrent.LengthOf(before, corner) + NavCurrent.LengthOf(corner, after);

        private bool IsFree(Vector3 a, Vector3 b, int mask) => grid.Move(a, b, mask, out Vector3 end) && MathF.Abs(end.Y - b.Y) <= grid._step;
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
