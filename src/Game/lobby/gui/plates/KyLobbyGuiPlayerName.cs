using System.Collections;
using common;
using Main.CacheData;

namespace Vandrix;

/// <summary>
/// The plate over a hero of the lounge: who it is, at which gate he waits, and for a moment what he has just said.
/// </summary>
public sealed partial class KyLobbyGuiPlayerName : KyBattleGuiNameBase
{
    /// <summary>The whole plate, and what follows the hero in it.</summary>
    public CanvasGroup m_rootCanvasGroup = null!;
    public SceneObject m_goContentsRoot = null!;

    /// <summary>Forwards it hides the name.</summary>
    public Tweener m_twAlpha = null!;
    public TextLabel m_txtName = null!, m_txtGuildShortName = null!;
    public Image m_imgPlayerIcon = null!, m_imgRankIcon = null!;
    public SceneObject m_goPlayerNameRoot = null!, m_goPlayerInfoRoot = null!;

    public SceneObject m_goAdapterInfoRoot = null!;

    /// <summary>Take the colour of what the player does at the gate.</summary>
    public Image[] m_imgAdapterBase = [];
    public Image m_imgAdapterBattle = null!, m_imgAdapterAudience = null!, m_imgAdapterLounge = null!;
    public Color m_colAdapterBattleBlue, m_colAdapterBattleRed, m_colAdapterAudience, m_colAdapterLounge;

    private KyLobbyPlayer? m_battlePlayerLink;
    private KyBattlePlayer? m_ownerBattlePlayerLink;
    private bool m_isShow = true, currentShouldPlayerNameVisible, isDirty;
    private LobbyAdapterJoinType m_adapterInfoType;
    private ERunningState m_runningState;
    private EBattleStartWaitState m_battleStartWaitState;

    public enum ERunningState { Wait, Setupping, Running, Dead }
    public enum EBattleStartWaitState { Waiting, Complete }

    /// <summary>0 without a player.</summary>
    public int UserId => m_battlePlayerLink?.m_id ?? 0;

    public bool SetupBattlePlayer(KyLobbyPlayer? aBattlePlayer, float aMinScale, float aScalingThreshold, float aInvisibleAll,
        Vector3 aPosOffsetOverhead, Vector3 aScaleOverhead, Camera? aBattleCamera)
    {
        if (aBattlePlayer is null) return false;
        m_battlePlayerLink = aBattlePlayer;
        m_minScale = aMinScale;
        m_scalingThreshold = aScalingThreshold;
        m_invisibleAll = aInvisibleAll;
        m_battleCameraLink = aBattleCamera;
        m_runningState = ERunningState.Setupping;
        m_posOffsetPlayer = aBattlePlayer.m_heroControlLink.HeroParam.m_guiNamePosOffset;
        LoadIcons(aBattlePlayer.m_playerInfoLink?.user);
        m_txtGuildShortName.Text = aBattlePlayer.LobbyPlayerLink?.guildShortName ?? "";
        NoteArrowAngles();
        StartRoutine(Setup());
        return true;
    }

    public void Show() => SetIsShow(true);
    public void Hide() => SetIsShow(false);

    public void SetIsShow(bool aIsShow)
    {
        isDirty |= aIsShow != m_isShow;
        m_isShow = aIsShow;
    }

    public void StartVisible()
    {
        if (m_battlePlayerLink is not null) m_battleStartWaitState = EBattleStartWaitState.Complete;
    }

    public void RefreshName() => m_txtName.Text = m_txtNameInChat.Text = m_txtNameInStamp.Text = m_battlePlayerLink?.GetName() ?? "";
    public void ShowPlayerName() => SetIsNamed(true);
    public void HidePlayerName() => SetIsNamed(false);

    /// <summary>A balloon tells the name itself.</summary>
    public void UpdateNameVisibility()
    {
        m_twAlpha.Enabled = true;
        m_twAlpha.PlayFromStart(!(m_isShow && currentShouldPlayerNameVisible && m_dispType == EDispType.Info));
    }

    public void ShowAdapterIcon(LobbyAdapterJoinType aType)
    {
        if (aType != m_adapterInfoType)
        {
            m_adapterInfoType = aType;
            (Image? sign, Color colour) = aType switch
            {
                LobbyAdapterJoinType.LOBBY_ADAPTER_JOIN_TYPE_BLUE => (m_imgAdapterBattle, m_colAdapterBattleBlue),
                LobbyAdapterJoinType.LOBBY_ADAPTER_JOIN_TYPE_RED => (m_imgAdapterBattle, m_colAdapterBattleRed),
                LobbyAdapterJoinType.LOBBY_ADAPTER_JOIN_TYPE_AUDIENCE => (m_imgAdapterAudience, m_colAdapterAudience),
                LobbyAdapterJoinType.LOBBY_ADAPTER_JOIN_TYPE_LOUNGE => (m_imgAdapterLounge, m_colAdapterLounge),
                _ => (null, Color.White),
            };
            m_imgAdapterBattle.Enabled = m_imgAdapterBattle == sign;
            m_imgAdapterAudience.Enabled = m_imgAdapterAudience == sign;
            m_imgAdapterLounge.Enabled = m_imgAdapterLounge == sign;
            foreach (Image plate in m_imgAdapterBase) plate.Color = colour;
        }
        m_goAdapterInfoRoot.SetActive(true);
    }

    public void HideAdapterIcon()
    {
        m_goAdapterInfoRoot.SetActive(false);
        m_adapterInfoType = LobbyAdapterJoinType.LOBBY_ADAPTER_JOIN_TYPE_NONE;
    }

    protected override void _onAwake()
    {
        base._onAwake();
        m_runningState = ERunningState.Wait;
        HideAdapterIcon();
    }

    protected override void _onDestroy()
    {
        m_runningState = ERunningState.Dead;
        m_battlePlayerLink = null;
        m_ownerBattlePlayerLink = null;
        m_disposableBalloon.Dispose();
    }

    protected override void AfterFrameStep()
    {
        if (m_battleStartWaitState == EBattleStartWaitState.Waiting)
        {
            WaitForStart();
            return;
        }
        KyBattleHeroControl? own = KyBattleController.GetManualPlayer();
        if (m_battlePlayerLink is not { } player || !player.IsHeroControllerLinked() || own == null || own.Hero == null)
        {
            SetIsSeen(false);
            return;
        }
        m_ownerBattlePlayerLink ??= KyBattlePlayerManager.GetBattlePlayerOwner();
        if (m_ownerBattlePlayerLink is null) return;
        FollowVisibility(player.m_heroLink, own.Hero);
        if (m_runningState != ERunningState.Running) return;
        Place(player.m_heroLink, own.Hero);
        if (m_dispType != EDispType.Info) PointArrow();
    }

    /// <summary>The name is known a frame later.</summary>
    private IEnumerator Setup()
    {
        yield return null;
        if (m_battlePlayerLink is null) yield break;
        RefreshName();
        m_runningState = ERunningState.Running;
    }

    private void LoadIcons(structure.User? user)
    {
        KyBattleGuiResourceHolder.GetIcon(user.IconPath(), icon =>
        {
            m_imgPlayerIcon.ShowSprite(icon);
            m_imgPlayerIconInChat.ShowSprite(icon);
            m_imgPlayerIconInStamp.ShowSprite(icon);
        });
        if (user is not null) KyBattleGuiResourceHolder.GetIcon(user.battleRank.RankPath(), m_imgRankIcon.ShowSprite);
    }

    private void SetIsNamed(bool isNamed)
    {
        m_goPlayerNameRoot.SetActive(isNamed);
        m_goPlayerInfoRoot.SetActive(isNamed);
    }

    private void WaitForStart()
    {
        if (KyBattleUtility.IsBattleRunning())
        {
            m_battleStartWaitState = EBattleStartWaitState.Complete;
            SetIsSeen(false);
            return;
        }
        bool isOpen = KySceneManager.Instance.IsOpened(), isClosed = KySceneManager.Instance.IsClosed();
        if ((KyBattleController.IsTeamAppearance && isOpen) || (KyBattleController.IsCountdown && isClosed))
        {
            m_battleStartWaitState = EBattleStartWaitState.Complete;
            SetIsSeen(true);
        }
        else if (!KyBattleController.IsCountdown) SetIsSeen(false);
    }

    /// <summary>Who cannot be seen by the other side is not betrayed by his name either.</summary>
    private void FollowVisibility(KyBattleHero hero, KyBattleHero own)
    {
        bool isVisible = !(hero.IsInvisible() && own.GroupId != hero.GroupId);
        isDirty |= isVisible != currentShouldPlayerNameVisible;
        currentShouldPlayerNameVisible = isVisible;
        if (!isDirty) return;
        isDirty = false;
        UpdateNameVisibility();
    }
}
