using static Vandrix.KyBattleHeroControl;

namespace Vandrix;

/// <summary>The walls and floors that the body touches, how it slides along them, and how it gets out of them again.</summary>
public sealed class HeroWalls(KyBattleHeroControl control) : HeroTopic(control)
{
    /// <summary>What is steeper than 30 degrees counts as a wall.</summary>
    private const float WallNormalY = 0.8660254f;

    /// <summary>A wall that is met at less than 60 degrees from straight on stops the hero.</summary>
    private const float HeadOn = 0.49999997f;

    private const float FirstRescueTime = 3, NextRescueTime = 1;

    /// <summary>The normals of what the body has touched in the last physics step.</summary>
    private readonly List<Vector3> m_wallList = [], m_floorList = [];

    /// <summary>The last places outside of any wall, the newest first.</summary>
    private readonly Vector3[] m_safePositionList = new Vector3[3];

    private bool m_isInWall, m_isWarpOutWall, m_isCatchWall;
    private float m_inWallTime, timeAfterLastWallCollision;

    /// <summary>A wall stops the hero.</summary>
    public bool IsCatchWall => m_isCatchWall;

    public bool IsTouching => m_wallList.Count > 0;
    public bool IsTouchingFloor => m_floorList.Count > 0;

    public override void Forget(Moment moment)
    {
        if (moment != Moment.Step) return;
        if (!m_isInWall) RememberSafePosition();
        m_floorList.Clear();
        m_wallList.Clear();
        m_isInWall = false;
    }

    /// <summary>The hero stands on the stage for the first time.</summary>
    public void Settle() => Array.Fill(m_safePositionList, Position);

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

    public void Touch(Collision collision)
    {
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
        ProcessWallCollisionEffect(collision);
    }

    /// <returns>whether the hero sticks in a wall</returns>
    public bool Follow(ref Vector3 move, float dt)
    {
        Vector3 heading = Flat(move).Normalized();
        m_isCatchWall = MoveWallSlide(ref move, dt, out Vector3 normal) && Vector3.Dot(heading, normal) < -HeadOn;
        bool isInWall = m_isInWall && !Hero.IsVuvudiruStun();
        if (!Control.IsLocalPlayer) return isInWall;
        Control.SetSyncCatchWall(m_isCatchWall);
        if (isInWall) WaitForRescue();
        else
        {
            m_inWallTime = 0;
            m_isWarpOutWall = false;
        }
        return isInWall;
    }

    /// <summary>Where a hero that sticks in the stage was before; if that was no help, towards the nearest land.</summary>
    public Vector3 FindWayOut(bool isSecond) => isSecond ? RescuePoint() : m_safePositionList[^1];

    public void UpdateWallCollisionEffectDelay(float deltaTime) =>
        timeAfterLastWallCollision = MathF.Max(0, timeAfterLastWallCollision - deltaTime);

    private void WaitForRescue()
    {
        m_inWallTime += KyGameTimer.System.unscaledDeltaTime;
        if (m_inWallTime <= (m_isWarpOutWall ? NextRescueTime : FirstRescueTime)) return;
        m_isWarpOutWall = Control.onInWall(m_isWarpOutWall);
        m_inWallTime = 0;
    }

    private void RememberSafePosition()
    {
        Array.Copy(m_safePositionList, 0, m_safePositionList, 1, m_safePositionList.Length - 1);
        m_safePositionList[0] = Position;
    }

    private bool MoveWallSlide(ref Vector3 move, float dt, out Vector3 wallNormal)
    {
        wallNormal = Vector3.Zero;
        foreach (Vector3 wall in m_wallList)
            if (Vector3.Dot(wall, move) < 0) wallNormal += wall;
        if (wallNormal == Vector3.Zero) return false;
        wallNormal = wallNormal.Normalized();
        Vector3 correction = -wallNormal * Vector3.Dot(move, wallNormal);
        if (!Hero.IsGround()) correction.Y = 0;
        move += correction;
        Control.Agent.Move(correction * dt);
        return true;
    }

    private Vector3 RescuePoint()
    {
        KyStageLand? land = KyBattleUtility.GetStageLandNearest(KyBattleController.GetAllLandPoint(), Position);
        if (land == null)
        {
            Transform? home = KyBattleController.GetRespawnPoint(Hero.GroupId, Control.RespawnPointId);
            return home != null ? home.Position : Position;
        }
        Vector3 middle = (land.Transform.Position + Position) / 2;
        float reach = Hero.Height * 2;
        return Control.HitsStage(middle + Vector3.UnitY * reach, -Vector3.UnitY, out RayHit floor, reach) ? floor.Point : middle;
    }

    /// <summary>The unseen wall around the stage shows itself to who flies against it.</summary>
    private void ProcessWallCollisionEffect(Collision collision)
    {
        if (collision.SceneObject.Layer != LAYER_ID_BG || timeAfterLastWallCollision > 0 || Hero.IsGround()) return;
        if (collision.Contacts is not [var contact, ..]) return;
        KyBattleFactory.CreateEffect("fx_outside_barrier", contact.Point, Maths.FromTo(Vector3.UnitZ, contact.Normal), Vector3.One);
        timeAfterLastWallCollision = 1;
    }
}
