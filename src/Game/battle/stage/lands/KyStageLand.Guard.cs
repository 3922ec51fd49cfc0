/*
 * Decides on the host whether owners guard the land and others contest it, and makes it grow while
 * only its owners hold it. onUpdate calls CheckCapture, which compares LookAround's answer with
 * the two flags and acts only on a change. Losing the guard starts m_countDownTimer, and until
 * that has run out no owner can guard. Grow runs on each client from UpdateSize, adds to the size
 * and pays the growth out through Credit as whole seconds of score.
 */
namespace Vandrix;

// Who guards it, and how it grows.
public sealed partial class KyStageLand
{
    private const string GrowthSound = "se_game_key_area_add00", FullSound = "se_game_key_area_max00";
    private const double GrowthFadeSeconds = 0.1;

    /// <summary>
    /// Filled and used within one Credit call; a field only to spare a new list each frame.
    /// </summary>
    private readonly List<KyBattlePlayer> expandingPlayers = [];
    private bool m_isPlayIncreaseAreaSe;
    private int m_growthSoundId;

    /// <summary>Metres a second. It always grows at the higher one.</summary>
    public float MinAreaUpSpeed { get; set; } = 0.1f;
    public float MaxAreaUpSpeed { get; set; } = 0.1f;

    /// <summary>Whether somebody counts who stands on a land. What is no hero always does.</summary>
    public static bool CanHeroGuard(int aUserId)
    {
        // Leaves before m_heroLink is read, so the tests below run only for a player whose
        // controller is linked.
        if (KyBattlePlayerManager.GetBattlePlayerByUserId(aUserId) is not { } player || !player.IsHeroControllerLinked()) return true;
        KyBattleHero body = player.m_heroLink;
        bool isRunningHome = player.m_battleHeroReal.HeroActionParamGrowth.SkillParamLink?.id == (int)MASTER_CARD_ID.HR_ACTION04
            && body.SceneObject.ActiveInHierarchy && body.IsHeroActionAfter();
        bool isCarriedOff = body.IsVuvudiruStun() || body.HasBuffDebuffByEffectId(MASTER_CARD_ID.SKILL_BALLOON_FLY_DEAD);
        return !isRunningHome && !isCarriedOff && !player.m_heroControlLink.IsSuperHuge && !body.IsBM00HS;
    }

    /// <summary>At least 1: the actions of some heroes make it grow faster.</summary>
    public float GetExpansionRatio()
    {
        // The highest ratio wins and they do not multiply: 1.2 and 1.5 together give 1.5.
        float ratio = 1;
        foreach (KyBattleObject inside in m_enterObjectList)
            ratio = MathF.Max(ratio, KyHeroActionWork.GetRatioForLandExpansion(inside.m_heroActionWorks));
        return ratio;
    }

    public float GetExpansionSpeed() => MaxAreaUpSpeed * GetExpansionRatio();

    public void UpdateGuardingCount()
    {
        // Raised in the host's record too, because UpdateSync copies that count over this one each
        // frame.
        m_guardingCount++;
        m_syncParam?.guardingCount += 1;
    }

    /// <summary>
    /// onUpdate calls this while anybody is inside, and once more after the last has left, so that
    /// an empty land loses its guard.
    /// </summary>
    private void CheckCapture()
    {
        if (!KyBattleController.IsHost()) return;
        (bool isGuarded, bool isContested) = LookAround();
        if (isGuarded == m_isGuarding && isContested == m_isCapturing) return;

        // Must be worked out before the next statement overwrites m_isGuarding.
        bool hasGuardChanged = isGuarded != m_isGuarding;
        (m_isGuarding, m_isCapturing) = (isGuarded, isContested);
        KyBattleController.NotifyChangeCaptureState(this);
        if (!hasGuardChanged)
        {
            // The guard is as it was and nobody contests any more, so local heroes at the key must
            // stop.
            if (!isContested) FailLocalCapturers();
        }
        else if (isGuarded)
        {
            FailLocalCapturers();
            UpdateGuardingCount();
        }
        else if (m_countDownTimer <= 0) m_countDownTimer = KyBattleParam.Instance.CAPTURE_BARRIER_COOLDOWN_TIME;
    }

    private (bool IsGuarded, bool IsContested) LookAround()
    {
        // While the barrier is down owners inside do not guard, but others still contest. With one
        // of each inside the answer is guarded and contested when it is up, and only contested
        // when it is down.
        bool isBarrierDown = m_countDownTimer > 0, isGuarded = false, isContested = false;
        foreach (KyBattleObject inside in m_enterObjectList)
        {
            if (inside == null || inside.Hp <= 0) continue;
            // What a skill placed there has a number of its own, which can be a player's as well.
            if (!isBarrierDown && inside is KyBattleHero && !CanHeroGuard(inside.m_Id)) continue;
            if (inside.m_GroupId == m_GroupId) isGuarded = !isBarrierDown;
            else
            {
                isContested = true;
                m_capturingGroupId = inside.m_GroupId;
            }
            // Neither answer can change any more. m_capturingGroupId keeps the last other group
            // met, also after that group has left.
            if (isContested && (isGuarded || isBarrierDown)) break;
        }
        return (isGuarded, isContested);
    }

    private void FailLocalCapturers()
    {
        foreach (KyBattleHeroControl hero in m_enterCaptureObjectList)
            if (hero != null && hero.IsLocalPlayer) hero.FailedCaptureLand(this);
    }

    private void Grow(float dt)
    {
        // The loop starts once and plays on over the frames; UpdateSize stops it as soon as the
        // land no longer grows.
        if (!m_isPlayIncreaseAreaSe) m_growthSoundId = KyAudioManager.PlaySe3D(GrowthSound, Transform.Position, isLoop: true);
        m_isPlayIncreaseAreaSe = true;
        float growth = dt * GetExpansionSpeed() * KyBattleController.GetLandCaptureRatio();
        AddSize(growth);
        // Heard once for each time it fills up, since UpdateSize does not call Grow at full size.
        if (IsAreaSizeMax)
        {
            m_areaSize = MaxAreaSize;
            KyAudioManager.PlaySe3D(FullSound, Transform.Position);
        }
        UpdateAreaSize();
        if (growth > 0) Credit(growth);
    }

    /// <summary>By its id: other lands play a sound of the same name.</summary>
    private void StopGrowthSound()
    {
        if (m_isPlayIncreaseAreaSe) KyAudioManager.StopSeById(m_growthSoundId, GrowthFadeSeconds);
        m_isPlayIncreaseAreaSe = false;
    }

    /// <summary>All who stand on it get the seconds that this growth takes at the usual speed, in whole ones.</summary>
    private void Credit(float growth)
    {
        // Divided by the speed without the ratio, so faster growth earns more: half a second at
        // 0.1 m a second and a ratio of 1.5 grows 0.075 m and is worth 0.75 seconds.
        float seconds = growth / MaxAreaUpSpeed;
        expandingPlayers.Clear();
        foreach (KyBattleObject inside in m_enterObjectList)
        {
            if (inside.HeroPlayer is { } player)
            {
                // Noted so that an object this player has placed, if it comes later in the list,
                // does not pay the same player again.
                expandingPlayers.Add(player);
                KyBattlePlayerScore score = player.m_battlePlayerScore;
                score.ExpandingAreaTimeSecondsTemp = PayWholeSeconds(score, score.ExpandingAreaTimeSecondsTemp + seconds);
                KyBattleController.AddLandExpand(inside, growth);
            }
            else if (inside is KyBattleSkillRange placed && OwnerOfStandIn(placed) is { } owner && !expandingPlayers.Contains(owner))
                placed.ExpandingAreaTimeSecondsTemp =
                    PayWholeSeconds(owner.m_battlePlayerScore, placed.ExpandingAreaTimeSecondsTemp + seconds);
        }
    }

    /// <summary>None unless the object was placed to stand on a land.</summary>
    private static KyBattlePlayer? OwnerOfStandIn(KyBattleSkillRange placed) =>
        placed.GetSkillType() == (int)MASTER_CARD_ID.SKILL_SET_LANDPOINT_ON && placed.HeroControl != null
        ? placed.HeroControl.Hero.HeroPlayer : null;

    /// <returns>the rest</returns>
    private static float PayWholeSeconds(KyBattlePlayerScore score, float seconds)
    {
        // With 2.75 it pays 1 twice and returns 0.75. The callers keep that rest for the next
        // frame, so short frames add up.
        for (; seconds >= 1; seconds--) score.AddExpandingAreaTimeSeconds(1);
        return seconds;
    }
}
