namespace Vandrix;

// What the body touches, how it slides along it, and how it gets out of it again.
public partial class KyBattleHeroControl
{
    /// <summary>What is steeper than 30 degrees counts as a wall.</summary>
    private const float WallNormalY = 0.8660254f;

    /// <summary>A wall that is met at less than 60 degrees from straight on stops the hero.</summary>
    private const float HeadOn = 0.49999997f;

    private const float FirstRescueTime = 3, NextRescueTime = 1;

    public bool GetWallNormal(out Vector3 normal)
    {
        normal = Vector3.Zero;
        foreach (Vector3 wall in m_wallList) normal += wall;
        normal = normal.Normalized();
        return m_wallList.Count > 0;
    }

    /// <summary>Whether a wall is right ahead.</summary>
    public bool CheckWallHit()
    {
        foreach (Vector3 wall in m_wallList)
            if (Vector3.Dot(wall, -Transform.Forward) > HeadOn) return true;
        return false;
    }

    protected override void CollisionStayStep(Collision collision)
    {
        SceneObject other = collision.SceneObject;
        if (other.Tag.Contains("MovableObject", StringComparison.Ordinal) || !m_hero.IsReady()) return;
        Vector3? wall = null, floor = null;
        float wallUp = WallNormalY, floorUp = WallNormalY;
        foreach (ContactPoint contact in collision.Contacts)
        {
            if (contact.Separation < BattleParam.IN_WALL_THRESHOLD) m_isInWall = true;
            float up = MathF.Abs(contact.Normal.Y);
            if (up <= wallUp) (wall, wallUp) = (contact.Normal, up);
            else if (up <= floorUp) (floor, floorUp) = (contact.Normal, up);
        }
        if (wall is not null) m_wallList.Add(wall.Value);
        if (floor is not null) m_floorList.Add(floor.Value);
        AddBeltConveyorList(other);
        ProcessWallCollisionEffect(collision);
    }

    /// <summary>Takes a hero that sticks in the stage back to where it was; if that is no help, towards the nearest land.</summary>
    protected virtual void onInWall()
    {
        m_inWallTime += KyGameTimer.System.unscaledDeltaTime;
        if (m_inWallTime <= (m_isWarpOutWall ? NextRescueTime : FirstRescueTime)) return;
        Warp(m_isWarpOutWall ? RescuePoint() : m_safePositionList[^1], updateTargetPosition: false, isResetMove: true);
        m_inWallTime = 0;
        m_isWarpOutWall = true;
    }

    /// <returns>whether the hero sticks in a wall</returns>
    private bool FollowWalls(ref Vector3 move, float dt)
    {
        Vector3 heading = Flat(move).Normalized();
        m_isCatchWall = MoveWallSlide(ref move, dt, out Vector3 normal) && Vector3.Dot(heading, normal) < -HeadOn;
        bool isInWall = m_isInWall && !m_hero.IsVuvudiruStun();
        if (!IsLocalPlayer) return isInWall;
        m_syncCatchWall = m_isCatchWall;
        if (isInWall) onInWall();
        else
        {
            m_inWallTime = 0;
            m_isWarpOutWall = false;
        }
        return isInWall;
    }

    private bool MoveWallSlide(ref Vector3 move, float dt, out Vector3 wallNormal)
    {
        wallNormal = Vector3.Zero;
        foreach (Vector3 wall in m_wallList)
            if (Vector3.Dot(wall, move) < 0) wallNormal += wall;
        if (wallNormal == Vector3.Zero) return false;
        wallNormal = wallNormal.Normalized();
        Vector3 correction = -wallNormal * Vector3.Dot(move, wallNormal);
        if (!m_hero.IsGround()) correction.Y = 0;
        move += correction;
        MoveAgent(correction * dt);
        return true;
    }

    private Vector3 RescuePoint()
    {
        KyStageLand? land = KyBattleUtility.GetStageLandNearest(KyBattleController.GetAllLandPoint(), Position);
        if (land == null)
        {
            Transform? home = KyBattleController.GetRespawnPoint(m_hero.GroupId, RespawnPointId);
            return home != null ? home.Position : Position;
        }
        Vector3 middle = (land.Transform.Position + Position) / 2;
        float reach = m_hero.Height * 2;
        return HitsStage(middle + Vector3.UnitY * reach, -Vector3.UnitY, out RayHit floor, reach) ? floor.Point : middle;
    }

    /// <summary>The unseen wall around the stage shows itself to who flies against it.</summary>
    private void ProcessWallCollisionEffect(Collision collision)
    {
        if (collision.SceneObject.Layer != LAYER_ID_BG || timeAfterLastWallCollision > 0 || m_hero.IsGround()) return;
        if (collision.Contacts is not [var contact, ..]) return;
        KyBattleFactory.CreateEffect("fx_outside_barrier", contact.Point, Maths.FromTo(Vector3.UnitZ, contact.Normal), Vector3.One);
        timeAfterLastWallCollision = 1;
    }

    protected void UpdateWallCollisionEffectDelay(float deltaTime) =>
        timeAfterLastWallCollision = MathF.Max(0, timeAfterLastWallCollision - deltaTime);
}
