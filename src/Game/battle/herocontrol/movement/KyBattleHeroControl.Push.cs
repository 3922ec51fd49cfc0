using static Vandrix.MASTER_HERO_ID;

namespace Vandrix;

// What moves a hero against its will: pushes, pulls and slides.
public partial class KyBattleHeroControl
{
    private const float PullArrival = 0.1f, PullTimeLimit = 5, DefaultOverWallHeight = 0.5f;

    /// <summary>In metres a step, and in seconds.</summary>
    private const float PullStandstill = 0.003f, LongestHoldUp = 0.3f;

    /// <summary>Slides look for walls so far above the feet.</summary>
    private static readonly Vector3 s_kneeHeight = new(0, 0.5f, 0);

    private readonly Collider[] m_touchedWalls = new Collider[16];

    public bool CanPull => m_curState is { can_pull: true } && !m_ignorePullAndPushOneFrameOnWarp;
    public bool CanPush => m_curState is { can_push: true };

    /// <inheritdoc cref="PushWork"/>
    public void Push(
        Vector3 aPush, float aPushTime, bool aIsGuarded = false, bool aIsIgnoreState = false, bool aIsOverride = false,
        bool aIsIgnorePushGuardBuff = false, Func<bool>? isResetTimer = null) =>
        m_pushList.Add(new PushWork(aPush, aPushTime, aIsIgnoreState, aIsGuarded, aIsOverride, aIsIgnorePushGuardBuff, isResetTimer));

    public void PushFromDamage(Vector3 aPush, float aPushTime, bool aIsGuarded, bool aIsIgnoreState)
    {
        if (m_ignorePullAndPushOneFrameOnWarp) return;
        OnPushFromDamageCallback?.Invoke(aIsGuarded);
        Push(aPush, aPushTime, aIsGuarded, aIsIgnoreState);
    }

    /// <summary>Gives the hero a velocity in the next step, whatever else moves it.</summary>
    public void OverWritePush(Vector3 velocity)
    {
        m_overWritePushList.Add(velocity);
        m_isTransportDamage = true;
    }

    public void SetPushSpeedOverride(Vector3 speed)
    {
        m_hero.SetMove(speed);
        RemoveCancelableSlides();
    }

    /// <summary>Draws the hero to a point, in place of any pull before.</summary>
    public void Pull(Vector3 aPull, PULL_PRIORITY aPriority, float interRatio = 1)
    {
        m_isPulling = true;
        m_pullPos = aPull;
        m_pullTimer = m_pullHeldTime = 0;
        m_pullPriority = aPriority;
        m_pullInterRatio = interRatio;
    }

    /// <param name="ignorePush">no hit of this frame pushes or pulls the hero</param>
    public void CancelPull(bool ignorePush)
    {
        m_isPulling = false;
        m_pullTimer = 0;
        m_pullPriority = PULL_PRIORITY.NONE;
        m_pullInterRatio = 1;
        m_ignorePullAndPushOneFrameOnWarp = ignorePush;
    }

    /// <summary>One hero's cards throw further.</summary>
    public void SetExtraPushPowerRate(int cardId, ref float pushPowerRate, ref float risePowerRate)
    {
        if (!Is(BG00) || cardId == 0) return;
        pushPowerRate *= HeroReal.HeroPassiveParamGrowth.Skill01Param01;
        risePowerRate *= HeroReal.HeroPassiveParamGrowth.Skill01Param02;
    }

    protected void UpdatePush(float dt)
    {
        if (m_pushList.Count == 0) return;
        var (free, held, overriding) = TakePushes(dt);
        if (overriding is not null) m_pushList.RemoveAll(static push => !push.isOverride);
        if (m_hero.Hp < 1 || (m_hero.IsLandCapturing() && !Reactions.IsThrown)) return;
        if (overriding is { } speed)
        {
            // The ground would hold a hero that may still walk in this step.
            if (speed.Y > 0) m_hero.DisableIsGround();
            SetPushSpeedOverride(speed);
            return;
        }
        bool ridesRecoil = Is(AR00) && GetSkillParamGrowth()?.SkillParamLink?.id == (int)MASTER_CARD_ID.CS_ROCKET_BAZOOKA_GIRL;
        Vector3 total = m_curState is null || CanPush || ridesRecoil ? free + held : free;
        if (total == Vector3.Zero) return;
        if (total.Y + MathF.Min(0, m_hero.Speed.Y) > 0.01f) m_hero.DisableIsGround();
        m_hero.AddForce(total);
        RemoveCancelableSlides();
    }

    /// <summary>This step's share of all pushes: those that work in any state, the others, and those that replace the velocity.</summary>
    private (Vector3 Free, Vector3 Held, Vector3? Overriding) TakePushes(float dt)
    {
        bool standsFirm = StandsFirm;
        Vector3 free = Vector3.Zero, held = Vector3.Zero;
        Vector3? overriding = null;
        for (int i = m_pushList.Count - 1; i >= 0; i--)
        {
            PushWork push = m_pushList[i];
            Vector3 whole = push.isGuarded ? push.push_vec * m_guardPushRate : push.push_vec;
            Vector3 share = push.timer > float.Epsilon ? whole * dt : whole;
            if (push.isIgnoreState) free += share;
            else if (push.isIgnorePushGuardBuff || !standsFirm) held += share;
            if (push.isOverride) overriding = (overriding ?? Vector3.Zero) + whole;

            float left = push.timer - dt;
            if (left < float.Epsilon || push.isResetTimer?.Invoke() == true) m_pushList.RemoveAt(i);
            else m_pushList[i] = push with { timer = left };
        }
        return (free, held, overriding);
    }

    private void RemoveCancelableSlides() => m_MoveSlideInfos.RemoveAll(static slide => slide.cancelable);

    /// <summary>A state that refuses pulls ends one, and so does a belt of a higher priority.</summary>
    private bool KeepsPulling()
    {
        if (!m_isPulling) return false;
        if (m_curState is { can_pull: false }) m_isPulling = false;
        foreach (KyBeltConveyor belt in m_beltConveyorList)
            if (m_pullPriority < belt.m_priority) m_isPulling = false;
        if (m_isPulling) RemoveCancelableSlides();
        return m_isPulling;
    }

    /// <summary>Who is held up on the way is let go, rather than tugged on the spot until the time is over.</summary>
    private Vector3 UpdateMovePulling(float dt)
    {
        m_pullTimer += dt;
        m_pullHeldTime = Vector3.Distance(Position, m_pulledFrom) < PullStandstill ? m_pullHeldTime + dt : 0;
        m_pulledFrom = Position;
        Vector3 next = KyGameUtility.CalcInterpolation(Position, m_pullPos, BattleParam.HERO_PULL_POS_INTER * m_pullInterRatio, dt, 0);
        bool isOver = Vector3.Distance(next, m_pullPos) < PullArrival || m_pullTimer > PullTimeLimit || m_pullHeldTime > LongestHoldUp;
        if (isOver) m_isPulling = false;
        return next - Position;
    }

    private bool MoveSlide(ref Vector3 slide, float dt)
    {
        if (IsDead || TakeSlides(dt) is not { } speed) return false;
        Vector3 from = Position + slide + s_kneeHeight, way = speed * dt;
        bool hugsWalls = Is(TT00) || (Is(TT01) && m_hero.IsHeroAction()) || (Is(DK00) && m_hero.IsHeroActionAfter());
        if (hugsWalls) way = SlideAlongWalls(from, way);
        else if (HitsStage(from, way.Normalized(), out RayHit wall, way.Length() + m_hero.Radius))
        {
            if (wall.Distance < m_hero.Radius) return false;
            way = way.Normalized() * (wall.Distance - m_hero.Radius);
        }
        slide += way;
        return true;
    }

    /// <summary>The sum of the speeds of all slides; none when no slide runs.</summary>
    private Vector3? TakeSlides(float dt)
    {
        Vector3? sum = null;
        for (int i = m_MoveSlideInfos.Count - 1; i >= 0; i--)
        {
            MoveSlideInfo slide = m_MoveSlideInfos[i];
            if (slide.useTimer && (slide.timer -= dt) <= 0)
            {
                m_MoveSlideInfos.RemoveAt(i);
                continue;
            }
            sum = (sum ?? Vector3.Zero) + slide.speed;
            slide.onUpdate?.Invoke(slide, dt);
        }
        return sum;
    }

    /// <summary>Turns a way along the walls that it meets, and up the steps.</summary>
    private Vector3 SlideAlongWalls(Vector3 from, Vector3 way)
    {
        float lowWall = KyMasterDataAll.GetById(vdx_Param_All_ID.BATTLE_DK_13_HA_OVER_WALL_HEIGHT)?.param1 ?? DefaultOverWallHeight;
        int count = Physics.OverlapSphere(from, m_hero.Radius, m_touchedWalls, LAYER_MASK_BG, TriggerHits.Ignore);
        foreach (Collider wall in m_touchedWalls.AsSpan(0, count))
        {
            if (wall is BoxCollider && wall.Bounds.Max.Y - Position.Y > lowWall)
                way = Deflect(way, (Position - wall.ClosestPoint(Position)).Normalized());
        }
        for (int pass = 0; pass < 2; pass++)
        {
            float length = way.Length() + 0.01f;
            if (!Physics.SphereCast(from, m_hero.Radius, way.Normalized(), out RayHit hit, length, LAYER_MASK_BG, TriggerHits.Ignore))
                break;
            way = Deflect(way, hit.Normal);
        }
        if (way.LengthSquared() < 0.1f) way = Vector3.Zero;
        if (HitsStage(from + way, -Vector3.UnitY, out RayHit floor, 1)) way.Y += MathF.Max(0, floor.Point.Y - Position.Y);
        return way;

        static Vector3 Deflect(Vector3 way, Vector3 normal) => way - normal * (Vector3.Dot(normal, way) * 1.001f);
    }
}
