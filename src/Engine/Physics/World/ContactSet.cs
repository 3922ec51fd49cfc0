namespace Engine;

/// <summary>A place where a moving body touches something, or soon will. The normal points to the body.</summary>
internal struct Contact
{
    public CollisionShape Self, Other;
    public Vector3 Point, Normal;
    public float Separation;

    /// <summary>On a flat side, not on an edge or a corner.</summary>
    public bool IsFace;

    /// <summary>The change of speed for an impulse of 1 along the normal.</summary>
    public float Ease;

    /// <summary>The impulses so far, against the surface and along it, and the speed with which the body shall leave it.</summary>
    public float Push, Rub, Bounce;

    public readonly bool IsTouching => Separation <= ContactSet.Skin || Push > 0;
}

/// <summary>The contacts of one body in one part of its step.</summary>
internal sealed partial class ContactSet
{
    /// <summary>Contacts are kept up to this distance, so that a resting body touches its ground in every step.</summary>
    public const float Skin = 0.01f;

    private const int Most = 48;
    private readonly CollisionWorld _world;
    private readonly Contact[] _contacts = new Contact[Most];

    public ContactSet(CollisionWorld world) => _world = world;

    public int Count { get; private set; }
    public Span<Contact> Touching => _contacts.AsSpan(0, Count);

    /// <param name="step">where the body is about to go</param>
    /// <param name="reach">half of its thinnest shape</param>
    public void Collect(CollisionBody body, Vector3 step, float reach)
    {
        Count = 0;
        // Looking ahead, the body arrives at a wall instead of entering it.
        float margin = Skin + MathF.Min(step.Length(), reach);
        foreach (CollisionShape shape in body.Shapes)
        {
            if (!shape.IsSolid) continue;
            var finder = new Finder { Set = this, Self = shape, Margin = margin, Middle = shape.Middle, Area = new Sweep(shape.Box.Grow(margin)) };
            _world.Tree.Visit(finder.Area, ref finder);
        }
        DropSeams();
        if (body.StepHeight > 0 && body.IsUpright)
            for (int i = 0; i < Count; i++) StepUp(body, step, ref _contacts[i]);
    }

    /// <summary>
    /// Where two flat pieces meet, the edge of the neighbour must not act as a bump: an edge contact that lies in the plane of
    /// a touched face is dropped.
    /// </summary>
    private void DropSeams()
    {
        for (int i = 0; i < Count; i++)
            if (!_contacts[i].IsFace && IsSeam(_contacts[i])) _contacts[i--] = _contacts[--Count];
    }

    private bool IsSeam(in Contact edge)
    {
        foreach (ref readonly Contact face in Touching)
        {
            if (!face.IsFace || face.Self != edge.Self || face.Separation > edge.Separation + 0.02f) continue;
            if (MathF.Abs(Vector3.Dot(edge.Point - face.Point, face.Normal)) <= 0.01f && Vector3.Dot(edge.Normal, face.Normal) >= 0)
                return true;
        }
        return false;
    }

    /// <summary>
    /// A low edge in the way of a walking capsule lifts it, a higher one stops it like a wall. Neither throws it up, as the round
    /// end alone would do.
    /// </summary>
    private static void StepUp(CollisionBody body, Vector3 step, ref Contact c)
    {
        if (c.IsFace || c.Self.Kind != ShapeKind.Capsule || c.Normal.Y <= 0 || c.Normal.X * step.X + c.Normal.Z * step.Z > -1e-4f) return;
        Vector3 low = c.Self.Core[0].Y < c.Self.Core[1].Y ? c.Self.Core[0] : c.Self.Core[1];
        float round = c.Self.Round, rise = c.Point.Y - (low.Y - round);
        if (rise <= 0 || rise >= round) return;
        if (rise <= body.StepHeight)
        {
            float x = low.X + step.X - c.Point.X, z = low.Z + step.Z - c.Point.Z;       // where the step will bring it
            c.Separation = low.Y - c.Point.Y - MathF.Sqrt(MathF.Max(0, round * round - x * x - z * z));
            c.Normal = Vector3.UnitY;
            return;
        }
        Vector3 away = new(low.X - c.Point.X, 0, low.Z - c.Point.Z);
        c.Normal = away.Normalized();
        c.Separation = away.Length() - MathF.Sqrt(rise * (2 * round - rise));
    }

    private void Add(in Contact contact)
    {
        if (Count < Most)
        {
            _contacts[Count++] = contact;
            return;
        }
        int farthest = 0;
        for (int i = 1; i < Most; i++)
            if (_contacts[i].Separation > _contacts[farthest].Separation) farthest = i;
        if (contact.Separation < _contacts[farthest].Separation) _contacts[farthest] = contact;
    }

    /// <summary>Measures one shape of the body against all that is near.</summary>
    private struct Finder : IShapeVisitor, ITriangleVisitor
    {
        public ContactSet Set;
        public CollisionShape Self;
        public float Margin;
        public Vector3 Middle;
        public Sweep Area;
        private CollisionShape _other;
        private bool _byCorners;

        public float Visit(CollisionShape other, float limit)
        {
            if (other.IsTrigger || !Set._world.Meet(Self, other)) return limit;
            _other = other;
            int before = Set.Count;
            _byCorners = Self.Kind is ShapeKind.Box or ShapeKind.Hull;      // such a body stands on its corners
            Touch();
            if (!_byCorners || Set.Count != before) return limit;
            _byCorners = false;                                             // edge on edge, or lying on something small
            Touch();
            return limit;
        }

        public float Visit(in Triangle t, float limit)
        {
            // Solid from the front only; and most triangles of a fine mesh are out of reach of the lowest point.
            if (Vector3.Dot(Middle - t.A, t.Normal) > 0
                && Vector3.Dot(Convex.Farthest(Self.Core, -t.Normal) - t.A, t.Normal) - Self.Round <= Margin)
                Touch([t.A, t.B, t.C], 0, t.Normal);
            return limit;
        }

        private void Touch()
        {
            if (_other.Kind == ShapeKind.Mesh) _other.Mesh!.Visit(_other.Position, _other.Rotation, Area, ref this, 0);
            else Touch(_other.Core, _other.Round, null);
        }

        private readonly void Touch(ReadOnlySpan<Vector3> other, float otherRound, Vector3? face)
        {
            if (!_byCorners)
            {
                Measure(Self.Core, Self.Round, other, otherRound, face);
                return;
            }
            for (int i = 0; i < Self.Core.Length; i++)
            {
                if (face is { } front && Vector3.Dot(Self.Core[i] - other[0], front) > Margin) continue;
                Measure(Self.Core.AsSpan(i, 1), 0, other, otherRound, face);
            }
            // A ball inside the box keeps ridges and posts out of its sides.
            if (Self.Kind == ShapeKind.Box) Measure([Middle], Self.Thickness, other, otherRound, face);
        }

        private readonly void Measure(ReadOnlySpan<Vector3> core, float round, ReadOnlySpan<Vector3> other, float otherRound, Vector3? face)
        {
            bool isBox = _other.Kind == ShapeKind.Box;
            if (!isBox || core.Length > 2 || !Convex.AlignedToBox(core, _other, out float gap, out Vector3 on, out Vector3 at))
                gap = Convex.Distance(core, other, out on, out at);
            if (gap - round - otherRound > Margin) return;
            var c = new Contact { Self = Self, Other = _other };
            if (face is { } front)
            {
                if (!OnTriangle(ref c, core, round, other[0], front, gap, on, at)) return;
            }
            else if (gap > Convex.Touch)
            {
                c.Normal = (on - at) / gap;
                c.Separation = gap - round - otherRound;
                c.Point = at + c.Normal * otherRound;
                c.IsFace = !isBox || IsSideOf(_other, c.Normal);
            }
            else
            {
                c.Separation = WayOut(core, out c.Normal) - round - otherRound;
                c.Point = at;
                c.IsFace = true;
            }
            Set.Add(c);
        }

        /// <summary>False when the body is past the triangle, beside its face.</summary>
        private static bool OnTriangle(ref Contact c, ReadOnlySpan<Vector3> core, float round, Vector3 corner, Vector3 front, float gap,
            Vector3 on, Vector3 at)
        {
            float depth = Vector3.Dot(Convex.Farthest(core, -front) - corner, front);
            c.Point = at;
            if (gap > Convex.Touch && depth >= -Convex.Touch) (c.Normal, c.Separation) = ((on - at) / gap, gap - round);
            else if (gap <= Convex.Touch || Vector3.Cross(on - at, front).LengthSquared() < 1e-6f)
                (c.Normal, c.Separation) = (front, depth - round);
            else return false;
            c.IsFace = Vector3.Dot(c.Normal, front) > 0.9995f;
            if (c.IsFace) c.Normal = front;
            return true;
        }

        private static bool IsSideOf(CollisionShape box, Vector3 normal)
        {
            Vector3 own = Vector3.Abs(Vector3.Transform(normal, Quaternion.Conjugate(box.Rotation)));
            return MathF.Max(own.X, MathF.Max(own.Y, own.Z)) > 0.9995f;
        }

        /// <summary>Out of a shape whose core is entered: through the nearest side of a box, else away from the middle.</summary>
        private readonly float WayOut(ReadOnlySpan<Vector3> core, out Vector3 normal)
        {
            Vector3 center = _other.Middle;
            normal = Vector3.UnitY;
            if (_other.Kind != ShapeKind.Box)
            {
                Vector3 away = Middle - center;
                if (away.LengthSquared() > 1e-8f) normal = away.Normalized();
                return Vector3.Dot(Convex.Farthest(core, -normal) - Convex.Farthest(_other.Core, normal), normal);
            }
            float best = float.MinValue;
            for (int i = 0; i < 6; i++)
            {
                Vector3 side = default;
                side[i >> 1] = (i & 1) == 0 ? 1 : -1;
                side = Vector3.Transform(side, _other.Rotation);
                float depth = Vector3.Dot(Convex.Farthest(core, -side) - center, side) - _other.Half[i >> 1];
                if (depth > best) (best, normal) = (depth, side);
            }
            return best;
        }
    }
}
