using System.Runtime.InteropServices;

namespace Engine;

internal enum ContactPhase : byte { Exit, Enter, Stay }

/// <summary>Hears who touches whom. Each pair is told twice, once from either side.</summary>
internal interface IContactListener
{
    void Trigger(ContactPhase phase, CollisionShape self, CollisionShape other);
    void Collision(ContactPhase phase, CollisionShape self, CollisionShape other, ReadOnlySpan<ContactPoint> points);
}

/// <summary>The pairs that touched in the last two steps, and what is to be told of them.</summary>
internal sealed class PairReports
{
    private static readonly Comparison<Pair> s_byKey = static (a, b) => a.Key.CompareTo(b.Key);
    private readonly List<ContactPoint> _points = [], _turned = [];
    private List<Pair> _now = [], _before = [];

    /// <summary>A is the older shape. Triggers have no points.</summary>
    private readonly record struct Pair(ulong Key, CollisionShape A, CollisionShape B, int Departures, bool IsTrigger, int First, int Count)
    {
        public bool IsSame(in Pair other) => Key == other.Key && Departures == other.Departures && IsTrigger == other.IsTrigger;
    }

    public void Begin()
    {
        (_now, _before) = (_before, _now);
        _now.Clear();
        _points.Clear();
    }

    public void Sort() => _now.Sort(s_byKey);

    public void AddTrigger(CollisionShape a, CollisionShape b) => Add(a, b, isTrigger: true, 0);

    /// <summary>Keeps what touches, once for each pair and step.</summary>
    public void Add(ReadOnlySpan<Contact> contacts)
    {
        for (int i = 0; i < contacts.Length; i++)
        {
            ref readonly Contact c = ref contacts[i];
            if (!c.IsTouching || IsKnown(CollisionWorld.PairKey(c.Self, c.Other))) continue;
            int first = _points.Count;
            bool isOlder = c.Self.Id < c.Other.Id;
            foreach (ref readonly Contact p in contacts[i..])
                if (p.Other == c.Other && p.Self == c.Self && p.IsTouching)
                    _points.Add(new ContactPoint(p.Point, isOlder ? p.Normal : -p.Normal, p.Separation));
            Add(c.Self, c.Other, isTrigger: false, first);
        }
    }

    /// <summary>All exits, all enters, all stays, each by the age of the shapes; stay follows enter in the same step.</summary>
    public void Tell(IContactListener listener)
    {
        TellMissing(listener, ContactPhase.Exit, _before, _now);
        TellMissing(listener, ContactPhase.Enter, _now, _before);
        foreach (Pair pair in _now) Tell(listener, ContactPhase.Stay, pair);
    }

    /// <summary>Tells of the pairs in one list that are not in the other; both are sorted.</summary>
    private void TellMissing(IContactListener listener, ContactPhase phase, List<Pair> list, List<Pair> other)
    {
        int at = 0;
        foreach (Pair pair in list)
        {
            while (at < other.Count && other[at].Key < pair.Key) at++;
            if (at == other.Count || !pair.IsSame(other[at])) Tell(listener, phase, pair);
        }
    }

    private void Tell(IContactListener listener, ContactPhase phase, in Pair pair)
    {
        // Who has left the world meanwhile, also because of an earlier report of this step, hears nothing and is not heard of.
        if (!IsWhole(pair)) return;
        if (pair.IsTrigger)
        {
            listener.Trigger(phase, pair.A, pair.B);
            if (IsWhole(pair)) listener.Trigger(phase, pair.B, pair.A);
            return;
        }
        Span<ContactPoint> points = phase == ContactPhase.Exit ? default : CollectionsMarshal.AsSpan(_points).Slice(pair.First, pair.Count);
        listener.Collision(phase, pair.A, pair.B, points);
        if (!IsWhole(pair)) return;
        _turned.Clear();
        foreach (ContactPoint p in points) _turned.Add(p with { Normal = -p.Normal });
        listener.Collision(phase, pair.B, pair.A, CollectionsMarshal.AsSpan(_turned));
    }

    private static bool IsWhole(in Pair pair) =>
        pair.A.World is not null && pair.B.World is not null && pair.A.Departures + pair.B.Departures == pair.Departures;

    private void Add(CollisionShape a, CollisionShape b, bool isTrigger, int first)
    {
        if (a.Id > b.Id) (a, b) = (b, a);
        _now.Add(new Pair(CollisionWorld.PairKey(a, b), a, b, a.Departures + b.Departures, isTrigger, first, _points.Count - first));
    }

    private bool IsKnown(ulong key)
    {
        foreach (ref readonly Pair pair in CollectionsMarshal.AsSpan(_now))
            if (pair.Key == key) return true;
        return false;
    }
}
