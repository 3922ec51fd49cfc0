using static Vandrix.KyBattleHeroControl;

namespace Vandrix;

/// <summary>
/// How a copy follows its owner: it moves by itself, and is drawn to where its owner says it is; when that is too far, it is put there.
/// </summary>
public sealed class HeroCopy(KyBattleHeroControl control) : HeroTopic(control)
{
    private const float WarpGap = 12, WarpGapInWall = 5, RemoteTurnTime = 0.3f, RemoteTurnRate = 5, RemoteYawTolerance = 10;

    /// <summary>An owner that is slower than this stands. So near to it a copy no longer walks.</summary>
    private const float StandingSpeed = 0.1f, OwnerReach = 0.25f;

    /// <summary>
    /// A copy that comes no nearer to its standing owner for so many seconds, by so many metres a second, is held up: by a railing, or
    /// on a roof.
    /// </summary>
    private const float LongestStray = 1, StraySpeed = 0.05f;

    /// <summary>Above who has left the floor there is none either, so far down.</summary>
    private const float UnderFloorReach = 100;

    private Vector3 m_remotePosOriginal, m_remoteSpeed;

    /// <summary>The received place, moved on by the copy's own steps: where it ought to be by now.</summary>
    private Vector3 m_remotePos;
    private float m_remoteRotY, m_receivedRemoteRotY, m_currentRemoteRotYSpeed, m_remoteElapsedTime;
    private float m_strayTime, m_strayDistance;
    private bool m_isSyncPosSlide, m_syncCatchWall, m_isRemoteJump, ignorePositionSync, ignorePositionSyncWarp;

    /// <summary>The place that the owner has told last, and how fast it was going.</summary>
    public Vector3 ToldPlace => m_remotePosOriginal;
    public Vector3 RemoteSpeed => m_remoteSpeed;
    public float RemoteElapsedTime => m_remoteElapsedTime;

    /// <summary>Where the owner ought to be by now.</summary>
    public Vector3 ExpectedPlace => m_remotePos;

    /// <summary>The copy goes its own way, or is at least not put anywhere.</summary>
    public bool IgnorePositionSync => ignorePositionSync;
    public bool IgnorePositionSyncWarp => ignorePositionSyncWarp;
    public bool IgnoreSpeedSync { get; private set; }

    /// <summary>The hero has left the stage below its floor.</summary>
    public bool IsUnderFloor { get; private set; }

    /// <summary>In this step the copy is being drawn to its owner's place.</summary>
    public bool IsDrawn => m_isSyncPosSlide;

    public bool IsRemoteJump => m_isRemoteJump || Hero.IsHeroActionAfter() || Hero.IsHide();

    /// <summary>
    /// Who stands can aim at somebody all the same. A copy that set out for that target would be drawn back over and over.
    /// </summary>
    public bool IsOwnerStanding =>
        m_remoteElapsedTime >= 0 && Flat(m_remoteSpeed).LengthSquared() < StandingSpeed * StandingSpeed && !Control.IsLocalPlayer;

    /// <summary>Whether the copy still has to walk to where its owner stands.</summary>
    public bool IsAwayFromOwner => Flat(m_remotePos - Position).LengthSquared() > OwnerReach * OwnerReach;

    private bool IsCorrectionSuspended => ignorePositionSyncWarp && !KyBattleController.CheckEnteredWarpArea(Hero);
    private bool IsCarriedBySpecial => Rule.SpecialCarries && Hero.IsSpecialAttaking();

    public override void Start()
    {
        m_remotePosOriginal = m_remotePos = Position;
        m_remoteRotY = Transform.EulerAngles.Y;
    }

    /// <param name="remoteElapsedTime">below 0 when no speed came with the place</param>
    public void SetRemotePos(Vector3 aPos, Vector3 aSpeed, float remoteElapsedTime)
    {
        if (!IsFinite(aPos) || !IsFinite(aSpeed) || !float.IsFinite(remoteElapsedTime)) return;
        if (!Control.IsLocalPlayer) WarpIfFarFrom(aPos);
        m_remotePosOriginal = m_remotePos = aPos;
        m_remoteElapsedTime = remoteElapsedTime;
        m_remoteSpeed = aSpeed;
        if (remoteElapsedTime < 0 || Control.IsLocalPlayer || IgnoreSpeedSync) return;
        bool takesRise = Rule.SyncsLeap && BattleParam.BATTLE_YUSYA_JUMPATTACK_FIX && Hero.IsDashSkillJumping();
        Hero.SetSpeed(ref aSpeed, isNotSetYSpeed: !takesRise);
    }

    public void SetRemoteRot(float aRotY)
    {
        if (!float.IsFinite(aRotY)) return;
        m_currentRemoteRotYSpeed = Maths.DeltaAngle(m_receivedRemoteRotY, aRotY) / RemoteTurnTime;
        m_remoteRotY = m_receivedRemoteRotY = aRotY;
    }

    public void ResetRemoteRotYDelta()
    {
        m_remoteRotY = m_receivedRemoteRotY = Transform.EulerAngles.Y;
        m_currentRemoteRotYSpeed = 0;
    }

    public void SetSyncCatchWall(bool aIsCatchWall) => m_syncCatchWall = aIsCatchWall;
    public void SyncJump(bool isJumping) => m_isRemoteJump = isJumping;

    /// <param name="isFree">false draws it to its owner again</param>
    public void GoOwnWay(bool isFree) => ignorePositionSync = isFree;

    /// <summary>Whether the copy stays where it is when it is far from its owner.</summary>
    public void RefuseWarps(bool isRefusing) => ignorePositionSyncWarp = isRefusing;

    /// <summary>The special carries the copy along, as it does its owner.</summary>
    public void BeginSpecial()
    {
        ignorePositionSyncWarp |= Rule.SpecialCarries;
        IgnoreSpeedSync |= Rule.SpecialFlies;
    }

    public void EndSpecial()
    {
        if (Rule.SpecialCarries) ignorePositionSyncWarp = IgnoreSpeedSync = false;
    }

    /// <summary>When only one of owner and copy has left the floor, the copy may be put right again.</summary>
    public void SyncUnderFloor(bool aIsUnderFloor)
    {
        if (aIsUnderFloor != IsUnderFloor) ignorePositionSyncWarp = false;
    }

    /// <summary>Whatever the owner has told: this is where it is.</summary>
    public void Expect(Vector3 place) => m_remotePosOriginal = m_remotePos = place;

    /// <summary>The owner has gone the same way as the copy.</summary>
    public void Advance(Vector3 way) => m_remotePos += way;

    /// <summary>Keeps the place where the copy ought to be from running on through floors and walls.</summary>
    /// <param name="start">where it was before this step</param>
    public void StopAtStage(Vector3 start)
    {
        Vector3 way = m_remotePos - start;
        float radius = Hero.Radius - 0.001f, height = Hero.Height;
        Vector3 centre = start + Vector3.UnitY * (height / 2) - way * Hero.Radius;
        float reach = way.Length() + Hero.Radius;
        if (!Physics.SphereCast(centre, radius, way.Normalized(), out RayHit hit, reach, LAYER_MASK_BG, TriggerHits.Ignore))
            return;
        bool isFloor = hit.Normal.Y >= MathF.Cos(BattleParam.GROUND_LIMIT_ANGLE * Maths.DegreesToRadians);
        float aboveFeet = hit.Normal.Y < 0 ? height - Hero.Radius : isFloor ? radius : height / 2;
        m_remotePos = hit.Point - Vector3.UnitY * aboveFeet;
    }

    /// <summary>A slide takes the owner's place along, though not through a floor.</summary>
    public void Slide(Vector3 slide)
    {
        m_remotePos += slide;
        if (slide.Y < 0 && Control.HitsStage(m_remotePos + Vector3.UnitY * Hero.Height, -Vector3.UnitY, out RayHit floor, Hero.Height))
            m_remotePos = floor.Point;
    }

    public void Follow(float dt, bool isInWall, ref Vector3 move, ref Vector3 slide)
    {
        IsUnderFloor = IsCarriedBySpecial
            && !Control.HitsStage(Position + Vector3.UnitY * Hero.Height, -Vector3.UnitY, out _, UnderFloorReach);
        m_isSyncPosSlide = false;
        if (Control.IsLocalPlayer || ignorePositionSync || IsCorrectionSuspended) return;
        if (Hero.IsHeroAction()) m_remoteRotY += m_currentRemoteRotYSpeed * dt;
        AdjustToRemotePos(dt, isInWall, ref move, ref slide);
    }

    private void WarpIfFarFrom(Vector3 place)
    {
        Vector3 gap = place - Position;
        float rise = MathF.Abs(gap.Y);
        if (rise > Hero.Height) ignorePositionSyncWarp = false;
        if (IsCorrectionSuspended) return;
        bool isExact = Hero.IsGround() || IsCarriedBySpecial;
        if (Flat(gap).Length() > WarpGap || rise > Hero.Height * (isExact ? 1 : 3)) JumpToOwner(place);
    }

    /// <summary>A pull that still runs here would drag the copy away again.</summary>
    private void JumpToOwner(Vector3 place)
    {
        Control.CancelPull(ignorePush: false);
        Control.PlaceBodyAndAgent(place);
        Hero.SetRotation(m_remoteRotY);
    }

    private void AdjustToRemotePos(float dt, bool isInWall, ref Vector3 move, ref Vector3 slide)
    {
        if (IsWalledOffFromOwner())
        {
            JumpToOwner(m_remotePosOriginal);
            Vector3 speed = m_remoteSpeed;
            Hero.SetSpeed(ref speed, isNotSetYSpeed: true);
            return;
        }
        if (IsAstray(dt))
        {
            JumpToOwner(m_remotePosOriginal);
            return;
        }
        Vector3 gap = m_remotePos - Position;
        float distance = Flat(gap).Length();
        if (distance > (isInWall ? WarpGapInWall : WarpGap) || (Hero.IsGround() && MathF.Abs(gap.Y) > Hero.Height + MathF.Abs(move.Y)))
        {
            JumpToOwner(m_remotePos);
            return;
        }
        if (distance > MathF.Max(0.01f, move.Length() * dt))
        {
            // The slide moves the goal along with the body, so its share is taken off beforehand.
            Vector3 share = Flat(gap) * MathF.Min(1, dt);
            slide += share;
            m_remotePos -= share;
            m_isSyncPosSlide = true;
        }
        TurnAsOwner(dt);
    }

    /// <summary>One of the two is caught at a wall that the other has passed.</summary>
    private bool IsWalledOffFromOwner()
    {
        if (Control.IsCatchWall == m_syncCatchWall || !Hero.IsGround()) return false;
        float share = KyBattleController.IsLobby() ? 0.5f : 1;
        Vector3 way = m_remotePosOriginal - Position, from = Position + Vector3.UnitY * (Hero.Height / 2 * share);
        return way.Length() > 2 * share && Control.HitsStage(from, way.Normalized(), out _, way.Length());
    }

    private bool IsAstray(float dt)
    {
        float distance = Vector3.Distance(m_remotePosOriginal, Position);
        bool isHeldUp = IsOwnerStanding && MathF.Abs(m_remoteSpeed.Y) < StandingSpeed
            && distance > OwnerReach && m_strayDistance - distance < StraySpeed * dt;
        m_strayDistance = distance;
        m_strayTime = isHeldUp ? m_strayTime + dt : 0;
        return m_strayTime > LongestStray;
    }

    private void TurnAsOwner(float dt)
    {
        bool hasTarget = Control.TargetObj != null;
        if (!hasTarget || MathF.Abs(Maths.DeltaAngle(Hero.TargetRotY, m_remoteRotY)) > RemoteYawTolerance)
            Hero.MoveRotation(m_remoteRotY);
        if (hasTarget || MathF.Abs(Hero.InterRotY) >= float.Epsilon) return;
        if (Hero.IsSpecialAttaking() && Control.Special.SkillParamLink is { reset_rotate_flg: true }) return;
        Hero.SetRotation(Maths.LerpAngle(Hero.RotY, m_remoteRotY, RemoteTurnRate * dt));
    }
}
