using System.Numerics;
using Network.WebSocket;

namespace Servers.Tests.Clients;

/// <summary>A part of an arena on which a move could go otherwise than on plain ground.</summary>
/// <param name="Kind">"race", "current", "ice", "hole", "kiln", "wall", "cloth", "giant", "jet", "fence", or "plain" for what all are held against</param>
/// <param name="Across">the way over it, from one side to the other; at a fence the way out</param>
/// <param name="Reach">from its middle to its sides</param>
/// <param name="Prepare">brings it into the state in which it is tried</param>
public sealed record SpecialGround(string Kind, Vector3 Middle, Vector3 Across, float Reach, Action? Prepare = null)
{
    public const string Plain = "plain", Fence = "fence";

    private const float Width = 62, Grid = 3, Chest = 1, Room = 14, Girth = 0.7f, Body = 0.35f, NearFence = 0.8f, NearKey = 5, Seconds = 30;
    private const float Step = 0.5f;

    /// <summary>What walks about takes its ground along.</summary>
    public Transform? Carrier { get; init; }

    private bool IsBarrier => Kind is "wall" or "giant";

    private Vector3 Center => Carrier != null ? Carrier.Position with { Y = Middle.Y } : Middle;

    /// <summary>All that the arena of the running battle has, but for its fences one of each kind.</summary>
    public static List<SpecialGround> Find(IReadOnlyList<KyStageLand> lands)
    {
        List<SpecialGround> found = [.. Belts(), .. Kilns(), .. Floors(), .. Walls(lands), .. Giants(), .. Fences(lands)];
        if (PlainLine(lands) is not { } plain) return found;
        // It spouts when its own turn has come, the last one, and until plain ground is tried again.
        SceneObject jet = NewJet(plain.Place + plain.Way * (Room / 2));
        jet.SetActive(false);
        found.Insert(0, new SpecialGround(Plain, plain.Place, plain.Way, 0, () => jet.SetActive(false)));
        found.Add(new SpecialGround("jet", jet.Transform.Position, plain.Way, 1, () => jet.SetActive(true)));
        return found;
    }

    /// <summary>Where the hero and its enemy are put, so far apart: upon it, off it, across it, and the same from the other side.</summary>
    public IEnumerable<(string How, Vector3 Hero, Vector3 Foe)> Places(float distance)
    {
        string last = "none";
        foreach ((string how, Vector3 hero, Vector3 foe) in Lines(distance))
        {
            if (how == last || Turned(hero, foe) is not { } found) continue;
            yield return (last = how, found.Hero, found.Foe);
        }
    }

    private IEnumerable<(string How, Vector3 Hero, Vector3 Foe)> Lines(float distance)
    {
        if (Kind == Plain)
        {
            yield return ("", Middle, Middle + Across * distance);
            yield break;
        }
        if (Kind == Fence)
        {
            Vector3 along = new(Across.Z, 0, -Across.X), foot = Middle - Across * NearFence;
            yield return ("toward", foot - Across * distance, foot);
            yield return ("from", foot, foot - Across * distance);
            yield return ("along", foot + along * (distance / 2), foot - along * (distance / 2));     // so the hero's friend stands inside
            yield break;
        }
        foreach ((string side, Vector3 way) in ((string, Vector3)[])[("", Across), (" back", -Across)])
        {
            if (Kind is "race" or "current" or "ice" || (Kind == "jet" && distance > Reach + Girth))
                yield return ("onto" + side, Center - way * distance, Center);
            if (Kind is "race" or "current" or "ice") yield return ("off" + side, Middle, Center + way * distance);       // who is in a jet cannot act
            // Where there is no room on one side, it may lie nearer to that.
            foreach (float share in (float[])[0.5f, 0.3f, 0.7f])
                if (distance * MathF.Min(share, 1 - share) > Reach + 0.3f)
                    yield return ("across" + side, Center - way * (distance * share), Center + way * (distance * (1 - share)));
        }
    }

    /// <summary>The line, or one that is turned about the ground's middle, whose ends are on its level and see each other.</summary>
    private (Vector3 Hero, Vector3 Foe)? Turned(Vector3 hero, Vector3 foe)
    {
        const int Turn = 10, Widest = 50;
        for (int yaw = 0; yaw <= (Kind == Fence ? 0 : Widest); yaw = yaw > 0 ? -yaw : Turn - yaw)
        {
            Quaternion turn = Maths.Euler(0, yaw, 0);
            Vector3 from = Center + Vector3.Transform(hero - Center, turn), to = Center + Vector3.Transform(foe - Center, turn);
            if (Standing(from) is not { } a || Standing(to) is not { } b || MathF.Abs(a.Y - b.Y) >= Step) continue;
            if (!IsInFence(a) && !IsInFence(b) && (IsBarrier || IsInSight(a, b))) return (a, b);
        }
        return null;
    }

    private static bool IsInSight(Vector3 from, Vector3 to) => !Physics.RayCast(
        from + Vector3.UnitY * Chest, (to - from).Normalized(), out _, Vector3.Distance(from, to), LayerFlag.Default, TriggerHits.Ignore);

    private static bool IsInFence(Vector3 place) =>
        Physics.OverlapSphere(place + Vector3.UnitY * Chest, Body, new Collider[1], LayerFlag.StageCollider) > 0;

    /// <summary>The floor at a place, if somebody can stand on it.</summary>
    public static Vector3? Standing(Vector3 place)
    {
        bool isGround = Physics.RayCast(place + Vector3.UnitY * 1.5f, -Vector3.UnitY, out RayHit floor, 3, LayerFlag.Default, TriggerHits.Ignore);
        return isGround && floor.Normal.Y > 0.9f ? floor.Point : null;
    }

    /// <summary>Once as it is, and once with still water, on which a move does the same as on dry ground.</summary>
    private static IEnumerable<SpecialGround> Belts()
    {
        foreach (KyBeltConveyor belt in SceneObject.FindAll<KyBeltConveyor>())
        {
            if (!belt.SceneObject.TryGetComponent(out BoxCollider? water)) continue;
            float speed = belt.m_moveSpeed;
            foreach ((string kind, float flow) in ((string, float)[])[("race", 0), ("current", speed)])
                yield return new SpecialGround(kind, belt.Transform.Position, belt.Transform.Right, water.Size.X / 2, () => belt.m_moveSpeed = flow);
        }
    }

    /// <summary>One of a lounge's fountain, which spouts for as long as it is there.</summary>
    private static SceneObject NewJet(Vector3 place)
    {
        var fountain = new SceneObject("Fountain") { Transform = { Position = place } };
        SceneObject made = EngineObject.Copy(Resources.Load<SceneObject>("battle/lounge/SmallJet")!);
        made.Transform.SetParent(fountain.Transform, keepWorldPlacement: false);
        KyStageJetSmall jet = made.GetComponentInChildren<KyStageJetSmall>()!;
        (jet.m_jetFxName, jet.m_jetSe) = ("", null);
        jet.m_keepTime = float.MaxValue;
        fountain.AddComponent<KyStageJetManager>().InitRoomDateTime(ServerDateTime.Now());
        return fountain;
    }

    /// <summary>Behind and beside it a kiln is a wall, so the way leads past its mouth, and nobody begins within its reach.</summary>
    private static IEnumerable<SpecialGround> Kilns() => SceneObject.FindAll<KyStageWarpArea>()
        .Select(static kiln => new SpecialGround("kiln", kiln.Transform.Position + kiln.Transform.Forward, kiln.Transform.Right, 0.9f));

    private static IEnumerable<SpecialGround> Floors()
    {
        foreach (KyStageLandFallingFloor floor in SceneObject.FindAll<KyStageLandFallingFloor>())
        {
            Vector3[] pieces = floor.fallingFloorBluePosList;
            if (pieces.Length < 2 || floor.blueFloorCollider == null) continue;
            Vector3 middle = pieces[pieces.Length / 2], across = floor.blueFloorCollider.Right;
            float reach = floor.blueFloorCollider.GetComponent<BoxCollider>()!.Size.X / 2;
            yield return new SpecialGround("ice", middle, across, reach, () => Turn("CloseLoop", 0));
            yield return new SpecialGround("hole", middle, across, reach, () => Turn("OpenLoop", pieces.Length));

            void Turn(string state, int fallen) => floor.SyncFallingFloor(Animator.StringToHash(state), 0.1f, fallen, Seconds);
        }
    }

    private static IEnumerable<SpecialGround> Walls(IReadOnlyList<KyStageLand> lands)
    {
        foreach (KyStageLandGimmickWall walls in SceneObject.FindAll<KyStageLandGimmickWall>())
            foreach ((EGroupId owner, string kind) in ((EGroupId, string)[])[(EGroupId.Blue, "wall"), (EGroupId.Red, "cloth")])
                if (walls.gimmickWallBlueList is [{ } wall, ..] && walls.stageLand != null)
                    yield return new SpecialGround(kind, wall.Transform.Position, wall.Transform.Forward, 0.6f, () => walls.SetGimmickWall((int)owner));
    }

    private static IEnumerable<SpecialGround> Giants() => SceneObject.FindAll<KyStageTitan>()
        .Select(static giant => new SpecialGround("giant", giant.Transform.Position with { Y = 0 }, Vector3.UnitX, 3) { Carrier = giant.Transform });

    /// <summary>Four of them, one for each direction, that have room before them and on both sides.</summary>
    private static IEnumerable<SpecialGround> Fences(IReadOnlyList<KyStageLand> lands)
    {
        foreach (Vector3 way in (Vector3[])[Vector3.UnitX, -Vector3.UnitX, Vector3.UnitZ, -Vector3.UnitZ])
        {
            foreach (Vector3 ground in Grounds(lands))
            {
                if (!Physics.RayCast(ground + Vector3.UnitY * Chest, way, out RayHit fence, Grid, LayerFlag.DefaultAndStageCollider, TriggerHits.Ignore)) continue;
                Vector3 foot = fence.Point with { Y = ground.Y }, along = new(way.Z, 0, -way.X);
                if (fence.SceneObject.Layer != LayerId.StageCollider || -Vector3.Dot(fence.Normal, way) < 0.99f) continue;
                bool hasRoom = Enumerable.Range(-2, 5).All(aside => IsFree(foot - way * NearFence + along * aside, -way, Room));
                if (!hasRoom || !IsFree(foot - way * NearFence - along * (Room / 2), along, Room)) continue;
                yield return new SpecialGround(Fence, foot, way, 0);
                break;
            }
        }
    }

    private static (Vector3 Place, Vector3 Way)? PlainLine(IReadOnlyList<KyStageLand> lands)
    {
        foreach (Vector3 ground in Grounds(lands))
            foreach (Vector3 way in (Vector3[])[Vector3.UnitX, -Vector3.UnitX, Vector3.UnitZ, -Vector3.UnitZ])
            {
                Vector3 aside = new(way.Z * 2, 0, -way.X * 2);
                if (IsFree(ground - way * 2, way, Room + 2) && IsFree(ground + aside, way, Room) && IsFree(ground - aside, way, Room)) return (ground, way);
            }
        return null;
    }

    /// <summary>Level ground without anything special, away from the lands' keys.</summary>
    private static IEnumerable<Vector3> Grounds(IReadOnlyList<KyStageLand> lands)
    {
        for (float z = -Width; z <= Width; z += Grid)
            for (float x = -Width; x <= Width; x += Grid)
                if (Physics.RayCast(new Vector3(x, 8, z), -Vector3.UnitY, out RayHit floor, 12, LayerFlag.Default, TriggerHits.Ignore) && floor.Normal.Y > 0.999f
                    && lands.All(land => Vector3.Distance(land.Transform.Position, floor.Point) > NearKey)) yield return floor.Point;
    }

    /// <summary>Whether one could walk that way on one level, and nothing special lies on it.</summary>
    private static bool IsFree(Vector3 from, Vector3 way, float length)
    {
        Vector3 chest = from + Vector3.UnitY * Chest;
        if (Physics.SphereCast(chest, Girth, way, out _, length, LayerFlag.DefaultAndStageCollider, TriggerHits.Ignore)) return false;
        for (float done = 0; done <= length; done += 1)
        {
            Vector3 place = from + way * done;
            if (Standing(place) is not { } ground || MathF.Abs(ground.Y - from.Y) > 0.2f || IsSpecial(ground)) return false;
        }
        return true;
    }

    /// <summary>Nor where a team appears: nothing harms its heroes there.</summary>
    private static bool IsSpecial(Vector3 place) =>
        Physics.OverlapSphere(place, Girth, new Collider[1], 1 << LayerMask.NameToLayer("HideArea")) > 0
        || SceneObject.FindAll<KyBeltConveyor>().Exists(belt => Vector3.Distance(belt.GetComponent<Collider>()!.ClosestPoint(place), place) < 1.5f)
        || SceneObject.FindAll<KyStageWarpArea>().Exists(kiln => Vector3.Distance(kiln.Transform.Position, place) < 3)
        || SceneObject.FindAll<KyStageLandFallingFloor>().Exists(floor => floor.fallingFloorBluePosList.Concat(floor.fallingFloorRedPosList).Any(piece => Vector3.Distance(piece, place) < 6))
        || SceneObject.FindAll<KyStageTitan>().Exists(giant => Vector3.Distance(giant.Transform.Position with { Y = place.Y }, place) < 9);
}
