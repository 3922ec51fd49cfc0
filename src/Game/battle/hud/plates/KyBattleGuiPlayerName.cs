/*
 * Runs a hero's plate from setup to the end of the battle. SetupBattlePlayer links the player and
 * starts the Setup routine; AfterFrameStep waits until WaitForStart or StartVisible completes the
 * waiting state, then follows visibility, rank, place and life in turn. A changed card slot or
 * hero level begins a new setup. BeginSetup puts m_runningState to Setupping, and FollowLife moves
 * it on to Running or Dead. The sorter reads Rank and the depth that UpdateTransform stores.
 */
using System.Collections;
using System.Globalization;
using Main.CacheData;

namespace Vandrix;

/// <summary>
/// The plate over a hero: name, life, level and attribute. While the teams make their entrance it shows the player's icon and rank.
/// </summary>
public sealed partial class KyBattleGuiPlayerName : KyBattleGuiNameBase
{
    /// <summary>A new attribute shows when its sign has flown here from the card.</summary>
    private const float EquipDelay = 0.8f;
    public const int OwnRank = 2, TargetRank = 1;

    /// <summary>The layouts for the battle and for the entrance.</summary>
    public SceneObject m_containtsRoot = null!, m_containtsRoot2 = null!;
    public TextLabel m_txtName = null!, m_txtName2 = null!, m_txtStarCount = null!;
    public Image m_imgNameBase = null!, m_imgNameBase2 = null!;
    public Image m_imgAttributeType = null!, m_imgHp = null!, m_imgPlayerIcon = null!, m_imgRankIcon = null!;
    public Tweener m_twScale = null!;

    /// <summary>Forwards it hides the plate.</summary>
    public Tweener m_twAlpha = null!;
    public SceneObject[] m_goListLive = [], m_goListDeath = [];
    public SceneObject? m_goSuspendPenaltyDeath;
    public Image? m_imageSuspendPenaltyDeath;

    /// <summary>The marks of a rival.</summary>
    public SceneObject m_goDeamonIconRoot = null!, m_goDeamonIcon2UpperRoot = null!, m_goDeamonIcon2BottomRoot = null!;
    public Image m_imgDeamonIcon = null!, m_imgDeamonIcon2Upper = null!, m_imgDeamonIcon2Bottom = null!;

    /// <summary>What tells the sides apart beside the bar's colour, for blue and red: the bar's ends and the name's tone.</summary>
    public Image m_imgHpWindow = null!;
    public Sprite[] m_hpWindowSprites = [];
    public Color[] m_nameColors = [];

    private KyBattlePlayer? m_battlePlayerLink, m_ownerBattlePlayerLink;
    /// <summary>
    /// isDirty is set when Show or Hide changes m_isShow, so that FollowVisibility plays the tween
    /// even if the hero's own visibility stayed the same.
    /// </summary>
    private bool currentShouldPlayerNameVisible, isDirty, m_isShow = true;
    /// <summary>
    /// What the latest setup was begun for; AfterFrameStep compares them with the player's present
    /// values.
    /// </summary>
    private int m_lastEquipCardSlotNo, m_lastHeroLevel;
    private ERunningState m_runningState;
    private EBattleStartWaitState m_battleStartWaitState;
    private EDispMode m_dispMode;
    private bool m_isStagingPosUpper;
    private int m_rank;

    private enum ERunningState { Wait, Setupping, Running, Dead }
    private enum EBattleStartWaitState { Waiting, Complete }
    private enum EDispMode { InBattle, InStagingUpper, InStagingBottom }

    public KyBattlePlayer? BattlePlayerLink => m_battlePlayerLink;

    /// <summary>The plate of the hero whom the player steers or watches, and his target's, lie over all others.</summary>
    public override int Rank => m_rank;

    /// <summary>
    /// The countdown already ends the staging, so the battle layout appears before the fight
    /// starts.
    /// </summary>
    private static bool IsStaging =>
        !KyBattleController.IsARReplay() && KyBattleController.IsTeamAppearance && !KyBattleController.IsCountdown;
    private EDispMode StagingMode => m_isStagingPosUpper ? EDispMode.InStagingUpper : EDispMode.InStagingBottom;

    /// <summary>
    /// Without a linked player the left side is null, which equals no id, so the answer is false.
    /// </summary>
    public bool IsTargetHero(int aHeroId) => m_battlePlayerLink?.GetHeroId() == aHeroId;
    public bool IsTargetUser(int userID) => m_battlePlayerLink?.m_id == userID;
    public bool IsOwner() => m_battlePlayerLink?.IsOwner() == true;
    public Transform GetAttributeIconTransform() => m_imgAttributeType.Transform;
    public RectTransform GetAttributeIconRectTransform() => m_imgAttributeType.RectTransform;
    public Transform GetContaintsRootTransform() => m_containtsRoot.Transform;
    /// <summary>
    /// Makes the next comparison differ from any real slot, so a living hero's plate is set up
    /// again after the equip delay.
    /// </summary>
    public void ClearLastEquipCardSlotNo() => m_lastEquipCardSlotNo = -1;
    public void Show() => SetShown(true);
    public void Hide() => SetShown(false);
    public void RefreshName() => m_txtName.Text = m_txtName2.Text = m_battlePlayerLink?.GetName() ?? "";
    /// <summary>
    /// The plate shows only if both flags agree; otherwise the tween is played forwards, which
    /// hides it.
    /// </summary>
    public void UpdateNameVisibility() => m_twAlpha.Play(!(m_isShow && currentShouldPlayerNameVisible));

    public void StartVisible()
    {
        // Without a linked player the plate stays in the waiting state.
        if (m_battlePlayerLink is null) return;
        m_battleStartWaitState = EBattleStartWaitState.Complete;
        m_dispMode = StagingMode;
    }

    /// <param name="aPosOffsetPlayer">not used: each hero tells where its plate hangs</param>
    public bool SetupBattlePlayer(KyBattlePlayer? aBattlePlayer, int aOwnerGroupId, int aOwnerCardTotalLevel, float aMinScale,
        float aScalingThreshold, float aInvisibleAll, Vector3 aPosOffsetPlayer, Vector3 aPosOffsetOverhead, Vector3 aScaleOverhead,
        Camera? aBattleCamera)
    {
        if (aBattlePlayer is null) return false;
        m_battlePlayerLink = aBattlePlayer;
        m_minScale = aMinScale;
        m_scalingThreshold = aScalingThreshold;
        m_invisibleAll = aInvisibleAll;
        m_posOffsetOverhead = aPosOffsetOverhead;
        m_scaleOverhead = aScaleOverhead;
        m_battleCameraLink = aBattleCamera;
        m_isStagingPosUpper = true;
        // A missing parameter counts as a lead of 0. The comparison below is strict: with a lead
        // of 10 and an owner's total of 40, an enemy with 50 gets no mark and one with 51 does.
        int rivalLead = (int)(KyMasterDataAll.GetById(vdx_Param_All_ID.BATTLE_RIVAL_CARD_LV)?.param1 ?? 0);
        // Watchers have no enemies here, so a replay never shows the rival's mark.
        bool isEnemy = !KyBattleController.IsReplayOrSpectate() && !aBattlePlayer.IsGroupId(aOwnerGroupId);
        ShowRivalMark(isEnemy && aBattlePlayer.GetCardLevelTotal() - aOwnerCardTotalLevel > rivalLead);
        LoadIcons(aBattlePlayer.m_playerInfoLink?.user);
        // Reads m_battlePlayerLink, so the link has to be set before this.
        BeginSetup(0);
        return true;
    }

    protected override void _onAwake()
    {
        base._onAwake();
        m_twScale.Enabled = false;
        ShowLayout(false);
    }

    protected override void AfterFrameStep()
    {
        if (m_battleStartWaitState == EBattleStartWaitState.Waiting)
        {
            WaitForStart();
            // Even when the wait has just ended, the plate is first placed in the next frame.
            return;
        }
        m_dispMode = IsStaging ? StagingMode : EDispMode.InBattle;
        // Asked for again each frame until an owner exists, then kept.
        m_ownerBattlePlayerLink ??= KyBattlePlayerManager.GetBattlePlayerOwner();
        if (m_battlePlayerLink is not { } player || !player.IsHeroControllerLinked() || m_ownerBattlePlayerLink is null)
        {
            ShowLayout(false);
            return;
        }
        FollowVisibility(player);
        FollowRank(player);
        // Also refreshes m_lastCameraMode, on which the attribute's sign below depends.
        UpdateTransform(player);
        FollowLife(player);
        // FollowLife has just replaced Setupping by Running or Dead, so this stops only the dead.
        // A card changed meanwhile is noticed once the hero lives again.
        if (m_runningState != ERunningState.Running) return;
        // If slot and level change together, the delayed setup covers both. A level change during
        // that delay replaces the pending setup and shows everything at once.
        if (player.GetCurrentEquipCardSlotNo() != m_lastEquipCardSlotNo) BeginSetup(EquipDelay);
        else if (player.GetHeroLevel() != m_lastHeroLevel) BeginSetup(0);
        if (m_lastCameraMode == EBattleCameraMode.Player) m_imgAttributeType.SceneObject.SetActive(ShowsAttribute(player));
    }

    /// <summary>That of the hero whom the player steers or watches, and of his target.</summary>
    private static bool ShowsAttribute(KyBattlePlayer player) => IsFollowed(player) || IsOwnersTarget(player);

    /// <summary>
    /// A watcher follows the hero that owns the camera; a player follows his own.
    /// </summary>
    private static bool IsFollowed(KyBattlePlayer player) => KyBattleController.IsReplayOrSpectate()
        ? KyBattleController.IsPlayerCameraOwner(player.m_heroControlLink)
        : player.IsOwner();

    private static bool IsOwnersTarget(KyBattlePlayer player) =>
        KyBattlePlayerManager.GetBattlePlayerOwner()?.GetTargetBattleObject() == player.m_heroLink;

    private void SetShown(bool isShown)
    {
        // Gathers changes until FollowVisibility clears the flag: a Hide and a Show in one frame
        // leave it set, and the tween is played once for the final state.
        isDirty |= isShown != m_isShow;
        m_isShow = isShown;
    }

    private void WaitForStart()
    {
        bool isOpen = !KySceneManager.Instance.IsClosed();
        bool isEntrance = !KyBattleController.IsARReplay() && KyBattleController.IsTeamAppearance && isOpen;
        // Any one of three ends the wait: a running battle, an entrance with the scene open, or a
        // countdown.
        if (!KyBattleUtility.IsBattleRunning() && !isEntrance && !KyBattleController.IsCountdown) return;
        m_battleStartWaitState = EBattleStartWaitState.Complete;
        // Before the battle this cancels an earlier Hide; a plate whose wait ends in a running
        // battle keeps its state.
        if (!KyBattleUtility.IsBattleRunning()) Show();
    }

    private void FollowRank(KyBattlePlayer player)
    {
        int rank = IsFollowed(player) ? OwnRank : IsOwnersTarget(player) ? TargetRank : 0;
        // Without this return the sorter's timer would be filled every frame, and it would sort
        // every frame.
        if (rank == m_rank) return;
        m_rank = rank;
        KyBattleGuiNameSorter.ForceSort();
    }

    private void FollowVisibility(KyBattlePlayer player)
    {
        // The hero's own state and the rule for invisible enemies must both allow the plate, so it
        // gives away no more than the minimap does.
        bool isVisible = player.m_heroControlLink.isShowGuiPlayerNameStatus()
            && !KyBattleMinimapIconHero.IsHiddenFromPlayer(player.m_heroLink);
        if (isVisible == currentShouldPlayerNameVisible && !isDirty) return;
        currentShouldPlayerNameVisible = isVisible;
        isDirty = false;
        UpdateNameVisibility();
    }

    private void FollowLife(KyBattlePlayer player)
    {
        float life = m_imgHp.FillAmount = player.m_heroLink.GetRatioHp();
        ERunningState state = life > 0 ? ERunningState.Running : ERunningState.Dead;
        // Comes before the early return because the penalty can change while the hero stays dead.
        if (m_goSuspendPenaltyDeath != null) m_goSuspendPenaltyDeath.SetActive(life <= 0 && KyBattleGuiCutInDeath.IsSuspendDeath(player));
        // The lists are switched only on a change of state. BeginSetup's Setupping always differs,
        // so they are also set afresh after each setup.
        if (state == m_runningState) return;
        m_runningState = state;
        m_goListLive.SetActive(life > 0);
        m_goListDeath.SetActive(life <= 0);
    }

    private void ShowRivalMark(bool isRival)
    {
        m_goDeamonIconRoot.SetActive(isRival);
        // Only one of the two entrance marks is used, by the plate's staging position, so
        // m_isStagingPosUpper must be set before this call.
        m_goDeamonIcon2UpperRoot.SetActive(isRival && m_isStagingPosUpper);
        m_goDeamonIcon2BottomRoot.SetActive(isRival && !m_isStagingPosUpper);
        if (!isRival) return;
        foreach (Image mark in (Image[])[m_imgDeamonIcon, m_imgDeamonIcon2Upper, m_imgDeamonIcon2Bottom])
        {
            mark.Color = KyColorDefine.GetTeamSideColorIcon((EGroupId)m_battlePlayerLink!.m_groupId);
            KyBattleGuiResourceHolder.GetDeamonIcon("ui_icon_DemonMark", mark.ShowSprite);
        }
    }

    private void LoadIcons(structure.User? user)
    {
        KyBattleGuiResourceHolder.GetIcon(user.IconPath(), m_imgPlayerIcon.ShowSprite);
        // The rank is read from the user, so without one the rank icon is left as it is.
        if (user is not null) KyBattleGuiResourceHolder.GetIcon(user.battleRank.RankPath(), m_imgRankIcon.ShowSprite);
        if (m_imageSuspendPenaltyDeath != null)
            KyBattleGuiResourceHolder.GetIcon(KyBattleGuiCutInDeath.SuspendDeathIcon, m_imageSuspendPenaltyDeath.ShowSprite);
    }

    private void BeginSetup(float delay)
    {
        m_runningState = ERunningState.Setupping;
        // Noted before the delay and not after it; otherwise the next frame would see the same
        // change and restart the setup, which would never finish.
        m_lastEquipCardSlotNo = m_battlePlayerLink!.GetCurrentEquipCardSlotNo();
        m_lastHeroLevel = m_battlePlayerLink.GetHeroLevel();
        // A setup still waiting is dropped, so two can't write to the plate in turn.
        StopAllRoutines();
        StartRoutine(Setup(m_battlePlayerLink, delay));
    }

    private IEnumerator Setup(KyBattlePlayer player, float delay)
    {
        // Level and attribute are read after the wait, so the plate shows what holds then.
        yield return new WaitSeconds(delay);
        RefreshName();
        // Every group but blue takes index 1, so both arrays need two entries.
        int side = player.IsGroupId((int)EGroupId.Blue) ? 0 : 1;
        m_imgHp.Color = KyBattleUtility.GetTeamColor(player.m_groupId);
        m_imgHpWindow.Sprite = m_hpWindowSprites[side];
        m_txtName.Color = m_nameColors[side];
        m_imgNameBase.Color = m_imgNameBase2.Color = KyBattleUtility.GetTeamUINameColor(player.m_groupId);
        // Without an equipped card the level, the attribute's sign, the scale tween and the sound
        // are all left out; name and colours are already set.
        if (player.m_battleHeroReal.EquipCardRealLink is null) yield break;
        m_txtStarCount.Text = player.GetHeroLevel().ToString(CultureInfo.InvariantCulture);
        KyBattleGuiResourceHolder.GetCardAtrributeSprite(player.GetCurrentEquipAttribute(), m_imgAttributeType.ShowSprite);
        m_twScale.PlayFromStart();
        if (!KyBattleUtility.IsBattleRunning()) yield break;
        // Only the player's own change and his target's are heard, each with its own sound; other
        // heroes' plates change silently.
        if (player.IsOwner()) KyAudioManager.PlaySe("se_common/se_ui_card_change00", 0, 0, false, false);
        else if (IsOwnersTarget(player)) KyAudioManager.PlaySe("se_common/se_ui_card_change01", 0, 0, false, false);
    }
}
