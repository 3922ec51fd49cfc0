/*
 * Shrinks an unguarded land while heroes work at its key, and hands it over at its smallest size.
 * Shrink runs once a frame from UpdateSize: ListCapturers gathers the heroes, WeighCapturers sums
 * their hands, and ShrinkSpeed turns the sums into metres a second. Each client shrinks the land,
 * but only the host calls NotifyCompleteCapture. CaptureLand sets owner, size and flags at once,
 * while m_completeGroupId follows later, when UpdateCaptureAnimation sees that the key has turned.
 * ResetCaptureLand makes the land free again.
 */
using battle;

namespace Vandrix;

// How it is taken.
public sealed partial class KyStageLand
{
    /// <summary>Those who worked at the key in the last frame, or stood ready to.</summary>
    internal List<KyBattleHeroControl> m_capturingHeroList = [];

    /// <summary>
    /// Last frame's list. ListCapturers swaps the two, so neither is allocated anew, and what is
    /// left here after its first loop are heroes that have gone from the capture area.
    /// </summary>
    private List<KyBattleHeroControl> m_formerCapturers = [];
    private bool m_isCaptureAnimationRunning;

    /// <summary>The key of a land that was free turns when its hero has finished.</summary>
    private bool m_isCaptureAnimationDelay;

    /// <summary>Metres a second, in this frame.</summary>
    private float m_areaSubSpeed;

    /// <summary>Metres a second, for hardly any hands and for many.</summary>
    public float MinAreaDownSpeed { get; set; } = 1;
    public float MaxAreaDownSpeed { get; set; } = 1;
    /// <summary>
    /// How many normal hands one fast hand is worth. ShrinkSpeed divides by three times this less
    /// 1, so it must not be a third.
    /// </summary>
    public float FastCaptureRate { get; set; } = 1.5f;

    /// <summary>
    /// The list behind this changes with each ListCapturers, so a kept reference would show the
    /// former capturers a frame later.
    /// </summary>
    public List<KyBattleHeroControl> CapturingHeroList => m_capturingHeroList;
    public bool IsCaptureAnimationRunning => m_isCaptureAnimationRunning;

    public bool CanHeroCapture(KyBattleHeroControl aHero) => aHero != null && aHero.CanLandCapture(this, true);

    /// <summary>
    /// Asks the heroes in the capture area, of whatever group, and not those in
    /// m_capturingHeroList.
    /// </summary>
    public bool IsFastCaptured()
    {
        foreach (KyBattleHeroControl hero in m_enterCaptureObjectList)
            if (hero != null && hero.Hero.IsLandCaptureFastLooping()) return true;
        return false;
    }

    /// <summary>Seconds until it is taken, if things go on as they do.</summary>
    public float RestCaptureTime()
    {
        // m_areaSubSpeed is 0 while nobody makes progress. The guess then counts each listed hero
        // as a fast one, and at least one. From 11 m down to 5 m at 1 m a second gives 6 seconds.
        float speed = m_areaSubSpeed > 0 ? m_areaSubSpeed : ShrinkSpeed(0, Math.Max(m_capturingHeroList.Count, 1));
        return MathF.Max((m_areaSize - m_minAreaSize) / speed, 0);
    }

    public void CaptureLand(KyBattleHeroControl aHero)
    {
        // Set first, because Reward puts a hero here only if there is none.
        m_lastCapturedHeroLink = aHero;
        CaptureLand(aHero.Hero.GroupId);
    }

    /// <summary>It is the group's now, at its smallest and guarded.</summary>
    public void CaptureLand(int aGroupId)
    {
        // Reads the old guard state, so it must come before m_isGuarding is set. RestartRecord
        // copies both flags and must come after them.
        m_isCapturing = m_isGuarding;
        m_isGuarding = true;
        m_isUpdateEnterList = true;
        UpdateGuardingCount();
        RestartRecord(aGroupId);

        // m_GroupId is still the former owner's here, so the heroes are told before the land
        // changes hands. The dead get neither word.
        foreach (KyBattleHeroControl hero in m_capturingHeroList)
        {
            if (hero == null || hero.Hero.Hp <= 0) continue;
            if (hero.Hero.GroupId == aGroupId) Reward(hero);
            else hero.FailedCaptureLand(this);
        }
        m_capturingHeroList.Clear();

        if (animator != null && aGroupId != m_GroupId)
        {
            if (m_GroupId == Free) m_isCaptureAnimationDelay = true;
            else trg_capture();
        }
        m_lastGroupId = m_GroupId;
        m_GroupId = aGroupId;
        m_countDownTimer = 0;
        m_areaSize = m_minAreaSize;
        m_isCaptureAnimationRunning = true;
    }

    /// <summary>It is free again, as for a lesson that begins anew.</summary>
    public void ResetCaptureLand()
    {
        // Cleared before RestartRecord, which copies the flags into the host's record; otherwise
        // UpdateSync would bring the old ones back.
        m_isCapturing = m_isGuarding = false;
        m_lastCapturedHeroLink = null;
        RestartRecord(Free);
        m_lastGroupId = m_completeGroupId = m_GroupId = Free;
        m_countDownTimer = 0;
        m_areaSize = m_minAreaSize;
        UpdateAreaSize();
        m_enterCaptureObjectList.Clear();
        m_enterListCheckingFrame = 0;
        m_isCaptureAnimationRunning = m_isCaptureAnimationDelay = false;
    }

    /// <summary>
    /// A hero without a valid player counts as 1. A frozen one counts as 0: it stays listed but
    /// adds nothing.
    /// </summary>
    private static float CaptureRatioOf(KyBattleHeroControl hero)
    {
        KyBattleHero body = hero.Hero;
        if (body.HeroPlayer is not { } player || !player.IsValid()) return 1;
        if (body.IsFreezeDebuff(ignorePending: false)) return 0;
        float ratio = player.m_battleHeroReal.TotalCaptureSpeedRatio;
        return KyBattleUtility.CalcBuffDebuffParam(ratio, body.GetBuffDebuffList(), EBuffDebuffPotencyType.Capture);
    }

    private static bool IsAtKey(KyBattleHero body) =>
        body.IsLandCaptureStart() || body.IsLandCaptureLoopStart() || body.IsLandCaptureLooping() || body.IsLandCaptureFastLooping();

    private float ShrinkSpeed(float normal, float fast)
    {
        // At a rate of 1.5 the divisor is 3.5, so one fast and two normal hands give 3.5 / 3.5 *
        // 0.5 = 0.5, halfway between the two speeds.
        float hands = (FastCaptureRate * fast + normal) / (FastCaptureRate * 3 - 1) * 0.5f;
        return Maths.Lerp(MinAreaDownSpeed, MaxAreaDownSpeed, hands) * KyBattleController.GetLandCaptureRatio();
    }

    private void Shrink(float dt)
    {
        ListCapturers();
        (float normal, float fast, KyBattleHeroControl? first) = WeighCapturers();
        // Heroes can be listed and still add nothing; m_areaSubSpeed then stays 0 for this frame.
        if (normal <= 0 && fast <= 0) return;

        m_areaSubSpeed = ShrinkSpeed(normal, fast);
        AddSize(-dt * m_areaSubSpeed);
        if (m_areaSize <= m_minAreaSize)
        {
            m_areaSize = m_minAreaSize;
            // A sum above 0 means that somebody was counted, so first is not null. Other clients
            // stop at the smallest size until they are told of the new owner.
            if (KyBattleController.IsHost()) KyBattleController.NotifyCompleteCapture(this, first!);
        }
        m_isCapturingLand = true;
        UpdateAreaSize();
        EndSpreadLock();
    }

    /// <summary>All who can take it and are at the key, and those who have been pushed off it and go on.</summary>
    private void ListCapturers()
    {
        (m_formerCapturers, m_capturingHeroList) = (m_capturingHeroList, m_formerCapturers);
        m_capturingHeroList.Clear();
        foreach (KyBattleHeroControl hero in m_enterCaptureObjectList)
        {
            if (!CanHeroCapture(hero)) continue;
            if (hero.IsLocalPlayer && !hero.Hero.IsLandCapturing()) hero.CaptureLand(this);
            m_capturingHeroList.Add(hero);
            // Taken out so that the second loop cannot list the hero twice.
            m_formerCapturers.Remove(hero);
        }
        foreach (KyBattleHeroControl hero in m_formerCapturers)
            if (CanHeroCapture(hero) && hero.Hero.IsLandCapturing()) m_capturingHeroList.Add(hero);
    }

    /// <summary>At a free land a hero counts from its first move, elsewhere once it is at work.</summary>
    private (float Normal, float Fast, KyBattleHeroControl? First) WeighCapturers()
    {
        float normal = 0, fast = 0;
        KyBattleHeroControl? first = null;
        foreach (KyBattleHeroControl hero in m_capturingHeroList)
        {
            KyBattleHero body = hero.Hero;
            if (body.IsLandCaptureFastLooping()) fast += CaptureRatioOf(hero);
            else if (body.IsLandCaptureLooping() || (m_GroupId == Free && body.IsLandCapturing())) normal += CaptureRatioOf(hero);
            else continue;
            if (first == null) first = hero;
        }
        return (normal, fast, first);
    }

    private void Reward(KyBattleHeroControl hero)
    {
        hero.SuccessCaptureLand(this);
        KyBattleHero body = hero.Hero;
        // Read before ResetDamage, so that OnDamage gets the health from before the reward.
        int before = body.Hp;
        body.ResetDamage();
        var heal = new AttackParam
        {
            owner = this,
            sender = this,
            from_pos = Transform.Position,
            to_pos = body.Transform.Position,
            power = body.MaxHp,
            attr = ATK_ATTR.HEAL,
        };
        body.HeroPlayer?.OnDamage(heal, body.MaxHp, aIsWeak: false, before);
        if (m_lastCapturedHeroLink == null) m_lastCapturedHeroLink = hero;
    }

    private void UpdateCaptureAnimation()
    {
        if (!m_isCaptureAnimationRunning || animator == null) return;

        // A trigger that is still set has not begun its animation.
        if (KeyState == CaptureSucsessHash || KeyState == CaptureWaitHash || animator.GetBool(trg_captureHash)) return;
        // A free land takes two passes: the trigger is set once the last capturer is off the key,
        // and the owner is completed once that animation is over. An owned land needs only the
        // second, as CaptureLand has set its trigger.
        if (!m_isCaptureAnimationDelay)
        {
            m_isCaptureAnimationRunning = false;
            m_completeGroupId = m_GroupId;
        }
        else if (m_lastCapturedHeroLink == null || !IsAtKey(m_lastCapturedHeroLink.Hero))
        {
            trg_capture();
            m_isCaptureAnimationDelay = false;
        }
    }
}
