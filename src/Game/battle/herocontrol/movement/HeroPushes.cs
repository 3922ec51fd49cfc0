using static Vandrix.KyBattleHeroControl;

namespace Vandrix;

/// <summary>What moves a hero against its will: pushes, pulls and slides.</summary>
public sealed class HeroPushes(KyBattleHeroControl control) : HeroTopic(control)
{
    private const float PullArrival = 0.1f, PullTimeLimit = 5, DefaultOverWallHeight = 0.5f;

    /// <summary>In metres a step, and in seconds.</summary>
    private const float PullStandstill = 0.003f, LongestHoldUp = 0.3f;

    private readonly List<PushWork> m_pushList = [];
    private readonly List<Vector3> m_overWritePushList = [];
    private readonly List<MoveSlideInfo> m_MoveSlideInfos = [];
    private readonly Collider[] m_touchedWalls = new Collider[16];
    private bool m_isPulling, m_ignorePullAndPushOneFrameOnWarp, m_isTransportDamage;
    private Vector3 m_pullPos;
    private float m_guardPushRate = 1, m_pullTimer, m_pullInterRatio = 1;
    private PULL_PRIORITY m_pullPriority;

    /// <summary>Where the last step of a pull began, and for how long the hero has not got on.</summary>
    private Vector3 m_pulledFrom;
    private float m_pullHeldTime;

    /// <summary>Told of each blow that pushes the hero, and whether it has guarded.</summary>
    public Action<bool>? OnPushFromDamageCallback { get; private set; }

    public bool CanPull => Control.State.Row is { can_pull: true } && !m_ignorePullAndPushOneFrameOnWarp;
    public bool CanPush => Control.State.Row is { can_push: true };

    /// <summary>A blow carries the hero along.</summary>
    public bool IsTransported => m_isTransportDamage;

    public bool IsPulling => m_isPulling;

    /// <summary>In metres a second, of all slides together.</summary>
    public Vector3 SlideSpeed
    {
        get
        {
            Vector3 sum = Vector3.Zero;
            foreach (MoveSlideInfo slide in m_MoveSlideInfos) sum += slide.speed;
            return sum;
        }
    }

    /// <summary>How fast the hero rises, and will by the blows that wait for the next step.</summary>
    public float RisingSpeed
    {
        get
        {
            float speed = Hero.Speed.Y;
            foreach (PushWork push in m_pushList)
                if (push.timer == 0) speed += push.push_vec.Y;
            return MathF.Max(0, speed);
        }
    }

    /// <summary>Whether a running pull is stronger than a belt.</summary>
    public bool Outpulls(KyBeltConveyor belt) => m_isPulling && belt.m_priority < m_pullPriority;

    public override void Start()
    {
        if (KyMasterDataAll.GetById(vdx_Param_All_ID.HR_BRAKE_POWER) is { } brake) m_guardPushRate = brake.param1;
    }

    public void Push(in PushWork push) => m_pushList.Add(push);

    public void PushFromDamage(in PushWork push)
    {
        if (m_ignorePullAndPushOneFrameOnWarp) return;
        OnPushFromDamageCallback?.Invoke(push.isGuarded);
        m_pushList.Add(push);
    }

    public void TellOfBlows(Action<bool>? listener) => OnPushFromDamageCallback = listener;
    public void Slide(MoveSlideInfo slide) => m_MoveSlideInfos.Add(slide);

    /// <summary>Ends the slides that somebody has laid on the hero.</summary>
    public void EndSlidesOf(object owner)
    {
        for (int i = m_MoveSlideInfos.Count - 1; i >= 0; i--)
            if (m_MoveSlideInfos[i].owner == owner) m_MoveSlideInfos.RemoveAt(i);
    }

    /// <summary>Gives the hero a velocity in the next step, whatever else moves it.</summary>
    public void OverWritePush(Vector3 velocity)
    {
        m_overWritePushList.Add(velocity);
        m_isTransportDamage = true;
    }

    public void EndTransport() => m_isTransportDamage = false;

    /// <summary>The hero stands, free of pushes and pulls.</summary>
    public void Stop()
    {
        m_pushList.Clear();
        Hero.SetMove(Vector3.Zero);
        CancelPull(ignorePush: true);
    }

    public void SetPushSpeedOverride(Vector3 speed)
    {
        Hero.SetMove(speed);
        RemoveCancelableSlides();
    }

    /// <summary>Draws the hero to a point, in place of any pull before.</summary>
    public void Pull(Vector3 aPull, PULL_PRIORITY aPriority, float interRatio)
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
        if (!Rule.PassiveThrows || cardId == 0) return;
        KySkillParamGrowth passive = Control.HeroReal.HeroPassiveParamGrowth;
        pushPowerRate *= passive.Skill01Param01;
        risePowerRate *= passive.Skill01Param02;
    }

    public override void Forget(Moment moment)
    {
        if (moment == Moment.Frame) m_ignorePullAndPushOneFrameOnWarp = false;
    }

    public void UpdatePush(float dt)
    {
        if (m_pushList.Count == 0) return;
        var (free, held, overriding) = TakePushes(dt);
        if (overriding is not null) m_pushList.RemoveAll(static push => !push.isOverride);
        if (Hero.Hp < 1 || (Hero.IsLandCapturing() && !Control.Reactions.IsThrown)) return;
        if (overriding is { } speed)
        {
            // The ground would hold a hero that may still walk in this step.
            if (speed.Y > 0) Hero.DisableIsGround();
            SetPushSpeedOverride(speed);
            return;
        }
        bool ridesRecoil = Rule.RidesRecoilOf != 0 && Control.GetSkillParamGrowth()?.SkillParamLink?.id == (int)Rule.RidesRecoilOf;
        Vector3 total = Control.State.Row is null || CanPush || ridesRecoil ? free + held : free;
        if (total == Vector3.Zero) return;
        if (total.Y + MathF.Min(0, Hero.Speed.Y) > 0.01f) Hero.DisableIsGround();
        Hero.AddForce(total);
        RemoveCancelableSlides();
    }

    /// <summary>This step's share of all pushes: those that work in any state, the others, and those that replace the velocity.</summary>
    private (Vector3 Free, Vector3 Held, Vector3? Overriding) TakePushes(float dt)
    {
        bool standsFirm = Control.StandsFirm;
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
    public bool KeepsPulling()
    {
        if (!m_isPulling) return false;
        if (Control.State.Row is { can_pull: false } || Control.Belts.HasStrongerThan(m_pullPriority)) m_isPulling = false;
        if (m_isPulling) RemoveCancelableSlides();
        return m_isPulling;
    }

    /// <summary>Who is held up on the way is let go, rather than tugged on the spot until the time is over.</summary>
    public Vector3 UpdateMovePulling(float dt)
    {
        m_pullTimer += dt;
        m_pullHeldTime = Vector3.Distance(Position, m_pulledFrom) < PullStandstill ? m_pullHeldTime + dt : 0;
        m_pulledFrom = Position;
        Vector3 next = KyGameUtility.CalcInterpolation(Position, m_pullPos, BattleParam.HERO_PULL_POS_INTER * m_pullInterRatio, dt, 0);
        bool isOver = Vector3.Distance(next, m_pullPos) < PullArrival || m_pullTimer > PullTimeLimit || m_pullHeldTime > LongestHoldUp;
        if (isOver) m_isPulling = false;
        return next - Position;
    }

    /// <summary>Lays the velocity on the body that something has given it for this step.</summary>
    public void ApplyOverwritten()
    {
        if (m_overWritePushList.Count > 0) Hero.m_Rigidbody.Velocity = m_overWritePushList[^1];
        m_overWritePushList.Clear();
    }

    public bool MoveSlide(ref Vector3 slide, float dt)
    {
        if (Control.IsDead || TakeSlides(dt) is not { } speed) return false;
        Vector3 from = Position + slide + KneeHeight, way = speed * dt;
        if (Rule.IsIn(Rule.HugsWalls)) way = SlideAlongWalls(from, way);
        else if (Control.HitsStage(from, way.Normalized(), out RayHit wall, way.Length() + Hero.Radius))
        {
            if (wall.Distance < Hero.Radius) return false;
            way = way.Normalized() * (wall.Distance - Hero.Radius);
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
        int count = Physics.OverlapSphere(from, Hero.Radius, m_touchedWalls, LAYER_MASK_BG, TriggerHits.Ignore);
        foreach (Collider wall in m_touchedWalls.AsSpan(0, count))
        {
            if (wall is BoxCollider && wall.Bounds.Max.Y - Position.Y > lowWall)
                way = Deflect(way, (Position - wall.ClosestPoint(Position)).Normalized());
        }
        for (int pass = 0; pass < 2; pass++)
        {
            float length = way.Length() + 0.01f;
            if (!Physics.SphereCast(from, Hero.Radius, way.Normalized(), out RayHit hit, length, LAYER_MASK_BG, TriggerHits.Ignore))
                break;
            way = Deflect(way, hit.Normal);
        }
        if (way.LengthSquared() < 0.1f) way = Vector3.Zero;
        if (Control.HitsStage(from + way, -Vector3.UnitY, out RayHit floor, 1)) way.Y += MathF.Max(0, floor.Point.Y - Position.Y);
        return way;

        static Vector3 Deflect(Vector3 way, Vector3 normal) => way - normal * (Vector3.Dot(normal, way) * 1.001f);
    }
}
