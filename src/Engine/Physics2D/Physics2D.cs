/*
 * Keeps the boxes and bodies in static lists, which they join and leave through Add and Remove,
 * and steps them in Simulate. A step moves the kinematic bodies, reads each box's place, slides
 * the other bodies out of solid boxes, and last collects the touching pairs and tells both sides.
 * While sliding it works on the boxes' cached Center, not on their transforms, and on each body's
 * Way, the distance gone in this step.
 */
namespace Engine;

/// <summary>
/// Boxes and bodies in the plane, for small games on the interface. A body moves first up or down, then sideways, so that it never
/// sticks at the joint of two boxes.
/// </summary>
public static class Physics2D
{
    /// <summary>
    /// Solid boxes up to this far apart still count as touching. In Slide an overlap across the
    /// movement of no more than this does not block, so the floor under a resting body does not
    /// stop it sideways.
    /// </summary>
    private const float Skin = 0.05f;

    private static readonly List<BoxCollider2D> s_boxes = [];
    private static readonly List<RigidBody2D> s_bodies = [];
    private static readonly List<Pair> s_met = [];
    private static HashSet<(int, int)> s_now = [], s_before = [];
    private static int s_lastNumber;

    /// <summary>In world units a second, each second.</summary>
    public static Vector2 Gravity { get; set; } = new(0, -9.81f);

    private readonly record struct Pair(BoxCollider2D A, BoxCollider2D B, Vector2 Normal);

    internal static int Add(BoxCollider2D box)
    {
        s_boxes.Add(box);
        // Reset does not restart the numbers, so a box added again forms new pairs and its
        // triggers are told anew.
        return ++s_lastNumber;
    }

    internal static void Add(RigidBody2D body) => s_bodies.Add(body);
    internal static void Remove(BoxCollider2D box) => s_boxes.Remove(box);
    internal static void Remove(RigidBody2D body) => s_bodies.Remove(body);

    internal static int FindOverlaps(BoxCollider2D box, BoxCollider2D[] found)
    {
        int count = 0;
        box.TakePlace();
        foreach (BoxCollider2D other in s_boxes)
        {
            if (count == found.Length) break;
            if (ReferenceEquals(other, box)) continue;
            other.TakePlace();
            Vector2 gap = Vector2.Abs(other.Center - box.Center) - box.Half - other.Half;
            // Boxes that only share an edge have a gap of 0 and are left out; boxes of the same
            // body are not.
            if (gap.X < 0 && gap.Y < 0) found[count++] = other;
        }
        return count;
    }

    internal static void Reset()
    {
        s_boxes.Clear();
        s_bodies.Clear();
        // Clearing this one is enough: the next Report swaps it into s_before and empties the
        // other set.
        s_now.Clear();
    }

    internal static void Simulate(float seconds)
    {
        if (seconds <= 0 || s_boxes.Count == 0) return;
        // Must come before TakePlace, so that the boxes of kinematic bodies are read at their new
        // places.
        foreach (RigidBody2D body in s_bodies) MoveByCode(body, seconds);
        foreach (BoxCollider2D box in s_boxes) box.TakePlace();
        foreach (RigidBody2D body in s_bodies)
        {
            if (body.IsKinematic) continue;
            body.Velocity += Gravity * (body.GravityScale * seconds);
            Vector2 start = body.Position, place = start;
            Slide(body, ref place, 1, seconds);
            Slide(body, ref place, 0, seconds);
            body.Way = place - start;
            body.Position = place;
        }
        FindTouching();
        Report();
    }

    private static void MoveByCode(RigidBody2D body, float seconds)
    {
        // Also for bodies that Simulate moves later: until their turn comes, others see them as
        // standing still.
        body.Way = default;
        if (!body.IsKinematic) return;
        Vector2 start = body.Position, end = body.Target ?? start + body.Velocity * seconds;
        // A target 5 units away with a step of 0.02 seconds gives a velocity of 250.
        if (body.Target is not null) body.Velocity = (end - start) / seconds;
        body.Target = null;
        body.Way = end - start;
        if (end != start) body.Position = end;
    }

    /// <summary>Moves along one axis, and out of what is solid there.</summary>
    private static void Slide(RigidBody2D body, ref Vector2 place, int axis, float seconds)
    {
        float way = body.Velocity[axis] * seconds;
        place[axis] += way;
        Shift(body, axis, way);
        foreach (BoxCollider2D own in s_boxes)
        {
            if (own.Body != body || own.IsTrigger) continue;
            foreach (BoxCollider2D other in s_boxes)
            {
                if (other.IsTrigger || other.Body == body) continue;
                Vector2 pushed = other.Body == null ? default : other.Body!.Way, at = other.Center;
                // Up and down comes first: sideways the others still stand where they were.
                if (axis == 1) at.X -= pushed.X;
                Vector2 apart = own.Center - at, reach = own.Half + other.Half;
                if (MathF.Abs(apart[1 - axis]) >= reach[1 - axis] - Skin || MathF.Abs(apart[axis]) >= reach[axis]) continue;
                // Taking back both movements gives the side on which this box stood before. With a
                // reach of 10, a way of -3 and a resting other, apart is now 8 and was 11: side is
                // 1 and the box goes back by 2, until it just touches.
                float side = apart[axis] - way + pushed[axis] < 0 ? -1 : 1, out_ = side * reach[axis] - apart[axis];
                place[axis] += out_;
                Shift(body, axis, out_);
                float speed = pushed[axis] / seconds;
                // Who already moves away from the other keeps its velocity; else it takes the
                // other's speed on this axis, which is 0 for a wall.
                if ((body.Velocity[axis] - speed) * side >= 0) continue;
                Vector2 velocity = body.Velocity;
                velocity[axis] = speed;
                body.Velocity = velocity;
            }
        }
    }

    /// <summary>
    /// Triggers move along too, since FindTouching compares the centers without reading the
    /// transforms again.
    /// </summary>
    private static void Shift(RigidBody2D body, int axis, float way)
    {
        foreach (BoxCollider2D own in s_boxes)
        {
            if (own.Body != body) continue;
            Vector2 center = own.Center;
            center[axis] += way;
            own.Center = center;
        }
    }

    private static void FindTouching()
    {
        s_met.Clear();
        for (int i = 0; i < s_boxes.Count; i++)
            for (int k = i + 1; k < s_boxes.Count; k++)
            {
                BoxCollider2D a = s_boxes[i], b = s_boxes[k];
                Vector2 apart = a.Center - b.Center, gap = Vector2.Abs(apart) - a.Half - b.Half;
                bool isNoticed = a.IsTrigger || b.IsTrigger;
                if (MathF.Max(gap.X, gap.Y) > (isNoticed ? 0 : Skin)) continue;
                // Two boxes without a body count as having the same one, so a trigger without a
                // body does not notice a plain wall.
                if (ReferenceEquals(a.Body, b.Body) || (!isNoticed && !CanBePushed(a) && !CanBePushed(b))) continue;
                // The axis with the larger gap is the one of least overlap; the normal points from
                // B to A.
                Vector2 normal = gap.X > gap.Y ? new Vector2(MathF.Sign(apart.X), 0) : new Vector2(0, MathF.Sign(apart.Y));
                s_met.Add(new Pair(a, b, normal));
            }
    }

    private static bool CanBePushed(BoxCollider2D box) => box.Body != null && !box.Body!.IsKinematic;

    /// <summary>A handler may hide boxes: what they would have heard is dropped.</summary>
    private static void Report()
    {
        (s_now, s_before) = (s_before, s_now);
        s_now.Clear();
        // The key needs no sorting: boxes stand in the list by rising number, so A has the lower
        // one in every step.
        foreach (Pair pair in s_met) s_now.Add((pair.A.Number, pair.B.Number));
        foreach (Pair pair in s_met)
        {
            bool isNoticed = pair.A.IsTrigger || pair.B.IsTrigger;
            // A trigger pair is told only in the step in which it begins, a solid contact in each
            // step it lasts.
            if (isNoticed && s_before.Contains((pair.A.Number, pair.B.Number))) continue;
            Tell(pair.A, pair.B, pair.Normal, isNoticed);
            Tell(pair.B, pair.A, -pair.Normal, isNoticed);
        }
    }

    private static void Tell(BoxCollider2D self, BoxCollider2D other, Vector2 normal, bool isNoticed)
    {
        SceneObject own = self.SceneObject;
        Tell(own, self, other, normal, isNoticed);
        if (self.Body != null && self.Body!.SceneObject != own) Tell(self.Body.SceneObject, self, other, normal, isNoticed);
    }

    private static void Tell(SceneObject target, BoxCollider2D self, BoxCollider2D other, Vector2 normal, bool isNoticed)
    {
        for (int i = 0; i < target.ComponentCount; i++)
        {
            // Asked again for each component, as the one before may have disabled a box.
            if (!self.IsActiveAndEnabled || !other.IsActiveAndEnabled) return;
            if (target.GetComponentAt(i) is not { Enabled: true } component) continue;
            try
            {
                if (isNoticed) (component as ITrigger2D)?.OnTriggerEnter2D(other);
                else (component as IContact2D)?.OnContact2D(other, normal);
            }
            catch (Exception e) { Log.Uncaught(e, component); }
        }
    }
}
