/*
 * Slides the lower band in and out and keeps the reasons for being out as flags in m_slideOutType.
 * GoAway adds a flag and ComeBack removes one; the band returns only when no flag is left. Both go
 * through Slide, which remembers each tween group's side in m_slideoutStates, while m_slideState
 * tells how far the band as a whole has got. FrameStep turns the deck owner's stun into such a
 * reason and applies the bottom offset while the band is not out.
 */
namespace Vandrix;

/// <summary>The lower band of the battle's interface: cards, hero and score. It stays away while anybody has a reason for that.</summary>
public sealed class KyBattleGuiFooter : HudBand<KyBattleGuiFooter>
{
    public Transform m_transHeroScore = null!, m_transHeroInfo = null!, m_transCardRoot = null!, m_transDeckLock = null!;
    public float m_heroScorePosX_Default = -401, m_heroScorePosX_Reverse = 401;
    public float m_heroInfoPosX_Default = 115, m_heroInfoPosX_Reverse = -115;
    public float m_cardRootPosX_Default, m_cardRootPosX_Reverse = -230;
    public float m_deckLockPosX_Default, m_deckLockPosX_Reverse = 230;

    private readonly EdgeOffsets m_offsets = new();
    /// <summary>
    /// True stands for out, one entry per group; TakeStartPose sets them all to true, so the first
    /// slide in moves both groups.
    /// </summary>
    private readonly bool[] m_slideoutStates = new bool[(int)SLIDE_GROUPID.MAX];
    private SLIDE_OUT_TYPE m_slideOutType;
    private ESlideState m_slideState;

    [Flags]
    public enum SLIDE_OUT_TYPE
    {
        SLIDE_OUT_TYPE_NONE = 0, SLIDE_OUT_TYPE_SCENE = 2, SLIDE_OUT_TYPE_CAMERA = 4, SLIDE_OUT_TYPE_STUN = 8,
        SLIDE_OUT_TYPE_SURPRISE_BOX = 16, SLIDE_OUT_TYPE_MC00_HA = 32, SLIDE_OUT_TYPE_RANDOM_TACTICS = 64,
    }

    /// <summary>
    /// ALL is -1, so the groups count from 0 and MAX comes out as 2, the length of
    /// m_slideoutStates. ALL is no index: GoAway turns it into SlideAll.
    /// </summary>
    public enum SLIDE_GROUPID { ALL = -1, ID00_HERO_CARD, ID01_HERO_SCORE, MAX }

    private enum ESlideState { None, SlideIn, CompleteSlideIn, SlideOut, CompleteSlideOut }

    /// <summary>The hero whose deck it shows.</summary>
    public KyBattleHeroControl? DeckOwner { get; set; }

    private bool IsOut => m_slideState is ESlideState.SlideOut or ESlideState.CompleteSlideOut;

    public static bool IsSlideOut() => IsValid && Instance.IsOut;

    /// <summary>Withdraws a reason; the band comes back when it was the last.</summary>
    public static bool SlideIn(SLIDE_OUT_TYPE sildeOutType) => IsValid && Instance.ComeBack(sildeOutType);

    /// <summary>The reason counts also when the band does not move now.</summary>
    /// <param name="aIsSkipAiCheck">the stick is hidden, whoever steers</param>
    public static bool SlideOut(bool aIsSkipAiCheck, SLIDE_OUT_TYPE sildeOutType, SLIDE_GROUPID groupId = SLIDE_GROUPID.ALL) =>
        IsValid && Instance.GoAway(aIsSkipAiCheck, sildeOutType, groupId);

    public static void SetDeckOwner(KyBattleHeroControl? deckOwner)
    {
        if (IsValid) Instance.DeckOwner = deckOwner;
    }

    public void AddSlideOutType(SLIDE_OUT_TYPE aType) => m_slideOutType |= aType;
    /// <summary>
    /// Clears only the given bits: with scene and stun set, 2 | 8 = 10, removing scene leaves 8 and
    /// the band stays away.
    /// </summary>
    public void RemoveSlideOutType(SLIDE_OUT_TYPE aType) => m_slideOutType &= ~aType;
    public bool IsSlideOutType(SLIDE_OUT_TYPE aType) => (m_slideOutType & aType) != 0;
    public bool IsSlideOutTypeAllClear() => m_slideOutType == SLIDE_OUT_TYPE.SLIDE_OUT_TYPE_NONE;

    /// <summary>Puts its parts on the sides that the player's settings ask for.</summary>
    public void UpdateLayoutLR()
    {
        Place(m_transHeroScore, m_heroScorePosX_Default, m_heroScorePosX_Reverse);
        Place(m_transHeroInfo, m_heroInfoPosX_Default, m_heroInfoPosX_Reverse);
        Place(m_transCardRoot, m_cardRootPosX_Default, m_cardRootPosX_Reverse);
        Place(m_transDeckLock, m_deckLockPosX_Default, m_deckLockPosX_Reverse);

        static void Place(Transform part, float x, float reversedX) =>
            part.LocalPosition = part.LocalPosition with { X = KyConfigParam.IsBottomMenuLayoutReverse ? reversedX : x };
    }

    protected override void StartStep()
    {
        UpdateLayoutLR();
        base.StartStep();
        // Only the card group reports the end of its slide, and OnSlid takes that as the end for
        // the whole band.
        m_twGroupList.TweenGroupList![(int)SLIDE_GROUPID.ID00_HERO_CARD].RegistTweenListEndCallback(OnSlid);
        if (KyBattleController.IsReplayOrSpectate()) SceneObject.SetActive(false);
    }

    protected override void TakeStartPose()
    {
        base.TakeStartPose();
        Array.Fill(m_slideoutStates, true);
        m_slideState = ESlideState.None;
    }

    /// <summary>
    /// Goes through ComeBack, so the first slide in does not happen while another reason, such as a
    /// stun, is already noted.
    /// </summary>
    protected override void SlideInFirst() => ComeBack(SLIDE_OUT_TYPE.SLIDE_OUT_TYPE_SCENE);

    protected override void FrameStep()
    {
        if (!EdgeOffsets.AreParametersReady) return;
        if (DeckOwner != null) FollowStun(DeckOwner.Hero.IsStanDebuff);
        // IsOut is asked first, so no offset is taken while the band is away.
        if (!IsOut && m_offsets.TryTakeBottom(out float up)) SetRestingHeight(up, IsReady);
    }

    private void FollowStun(bool isStunned)
    {
        // The stun flag serves as memory: nothing happens until the hero's stun and the flag
        // differ, so the band is told once per change and not in each frame.
        if (isStunned == IsSlideOutType(SLIDE_OUT_TYPE.SLIDE_OUT_TYPE_STUN)) return;
        if (isStunned) GoAway(true, SLIDE_OUT_TYPE.SLIDE_OUT_TYPE_STUN, SLIDE_GROUPID.ALL);
        else ComeBack(SLIDE_OUT_TYPE.SLIDE_OUT_TYPE_STUN);
    }

    private bool ComeBack(SLIDE_OUT_TYPE reason)
    {
        // Comes before the checks, so the reason is gone even when the band cannot move now and
        // false is returned.
        RemoveSlideOutType(reason);
        if (!IsSlideOutTypeAllClear() || !IsReady || m_slideState is ESlideState.SlideIn or ESlideState.CompleteSlideIn) return false;
        if (KyBattleGuiController.IsResultSequenceRunning() || KyBattleController.IsReplayOrSpectate()) return false;
        m_slideState = ESlideState.SlideIn;
        SlideAll(isOut: false);
        KyBattleUtility.UpdateInputStickVisibleForAi();
        return true;
    }

    private bool GoAway(bool isSkipAiCheck, SLIDE_OUT_TYPE reason, SLIDE_GROUPID group)
    {
        AddSlideOutType(reason);
        // One group may be out alone: IsOut is then true but the other entry is false, so a later
        // call for ALL still gets through and moves the rest.
        bool isAllOut = IsOut && !m_slideoutStates.Contains(false);
        if (!IsReady || isAllOut || KyBattleController.IsReplayOrSpectate()) return false;
        KyBattleDeckCardManager.CancelCardAll();
        m_slideState = ESlideState.SlideOut;
        if (group == SLIDE_GROUPID.ALL) SlideAll(isOut: true);
        else Slide((int)group, isOut: true);
        if (isSkipAiCheck) KyBattleController.HideInputStick();
        else KyBattleUtility.UpdateInputStickVisibleForAi();
        return true;
    }

    private void SlideAll(bool isOut)
    {
        for (int group = 0; group < m_slideoutStates.Length; group++) Slide(group, isOut);
    }

    private void Slide(int group, bool isOut)
    {
        // A group already on the asked side is left alone, so its tween does not start again.
        if (m_slideoutStates[group] == isOut) return;
        m_slideoutStates[group] = isOut;
        m_twGroupList.Play(group, !isOut);
    }

    private void OnSlid()
    {
        if (m_slideState == ESlideState.SlideIn) m_slideState = ESlideState.CompleteSlideIn;
        else if (m_slideState == ESlideState.SlideOut) m_slideState = ESlideState.CompleteSlideOut;
    }
}
