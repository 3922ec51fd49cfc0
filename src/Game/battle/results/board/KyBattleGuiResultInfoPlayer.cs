namespace Vandrix;

/// <summary>One player's row on the score board.</summary>
public sealed class KyBattleGuiResultInfoPlayer : YbComponent
{
    private const int GoodMark = 0, BadMark = 1, FollowMark = 2;
    private const string Nobody = "-", NobodysIcon = "nodata";
    private static readonly Color s_switchedOff = new(0.2f, 0.2f, 0.2f);
    private static readonly Color s_firstPlace = new(1, 0.77f, 0.25f);

    public TextLabel m_txtName = null!, m_txtKillScore = null!, m_txtResultPoint = null!;
    public Image m_imgHeroIcon = null!;
    public Image? m_imgAiIcon;

    /// <summary>The place within the team.</summary>
    public TextLabel m_txtPlace = null!;

    /// <summary>Holds the buttons, by <see cref="EHonorButtonIndex"/>: each with its button and its picture.</summary>
    public SceneObject m_goResultButtonListRoot = null!;
    public KyUguiWidgetList[] m_honorButtonList = [];
    public KyUguiTweenGroup m_twgrpResultPointClose = new(), m_twgrpResultButtonOpen = new();

    /// <summary>The marks for good, bad and follow, each with a sprite for off and one for on.</summary>
    public KyUguiImageSwitch[] m_imgSwitchList = [];

    /// <summary>Plays on the player's own row.</summary>
    public Tweener m_twHighlight = null!;

    private KyBattlePlayer? m_battlePlayerLink;
    private bool m_isPushedFollow, m_isPushedGood, m_isPushedBad;
    private long m_battlePoint;
    private int m_killCount, m_playerIndex;

    /// <summary>Nobody to follow: the player's own row, the computer's, or that of somebody who is followed or cannot be.</summary>
    private bool m_isFollow;
    private bool m_isDispAiIcon;

    public enum EHonorButtonIndex { Follow, Good, Bad }

    /// <summary>None in an empty row.</summary>
    public KyBattlePlayer? BattlePlayerLink => m_battlePlayerLink;
    public bool IsPushedFollow => m_isPushedFollow;
    public bool IsPushedGood => m_isPushedGood;
    public bool IsPushedBad => m_isPushedBad;

    internal bool IsOwn => m_battlePlayerLink is { } player
        && (KyBattleController.IsReplayOrSpectate() ? player.m_id == KyGameStatus.Instance.userId : player.IsOwner());

    /// <summary>Somebody else, who is not known to be the computer.</summary>
    internal bool CanBeHonored => m_battlePlayerLink?.m_playerInfoLink?.user is not null && !IsOwn && !IsDispAiIcon();

    internal bool CanBeFollowed => CanBeHonored && !m_isFollow;

    public long GetBattlePoint() => m_battlePoint;
    public int GetKillCount() => m_killCount;
    public int GetPlayerIndex() => m_playerIndex;
    public bool IsValid() => m_battlePlayerLink is not null;
    public bool IsDispAiIcon() => m_isDispAiIcon && m_battlePlayerLink?.m_playerInfoLink is { isBot: true };

    /// <summary>A row keeps the first player that it gets.</summary>
    public bool Setup(KyBattlePlayer? aBattlePlayer, bool aIsFollow, bool aIsDispAiIcon)
    {
        if (IsValid()) return true;
        m_battlePlayerLink = aBattlePlayer;
        m_isFollow = aIsFollow || IsOwn || IsComputer(aBattlePlayer);
        m_isDispAiIcon = aIsDispAiIcon;
        if (IsOwn) m_twHighlight.PlayFromStart();
        if (aBattlePlayer is null) Clear();
        else m_txtName.Text = aBattlePlayer.GetName();

        if (!CanBeHonored) Array.ForEach(m_honorButtonList, SwitchOff);
        else if (m_isFollow) SwitchOff(m_honorButtonList[(int)EHonorButtonIndex.Follow]);
        return true;
    }

    public bool OpenResult()
    {
        if (m_imgAiIcon != null) m_imgAiIcon.SceneObject.SetActive(IsDispAiIcon());
        if (m_battlePlayerLink is not { } player)
        {
            m_txtName.Text = m_txtKillScore.Text = m_txtResultPoint.Text = Nobody;
            KyBattleGuiResourceHolder.GetHeroDeckIcon(NobodysIcon, m_imgHeroIcon.Show);
            return true;
        }
        m_battlePoint = player.m_battlePlayerScore.BattleScore();
        m_killCount = player.m_battlePlayerScore.KillCount;
        m_playerIndex = player.m_playerInfoLink?.playerIndex ?? 0;
        m_goResultButtonListRoot.SetActive(false);
        m_txtName.Text = player.GetName();
        m_txtKillScore.Text = $"{m_killCount}";
        m_txtResultPoint.Text = $"{m_battlePoint}pt";
        KyBattleGuiResourceHolder.GetHeroDeckIcon(HeroFaces.NameOf(player), m_imgHeroIcon.Show);
        return true;
    }

    /// <summary>In custom rooms, and in battles that were only watched, players can be followed but not judged.</summary>
    public bool OpenResultHonor()
    {
        m_twgrpResultPointClose.Play(true);
        m_twgrpResultButtonOpen.Play(true);
        m_goResultButtonListRoot.SetActive(IsValid());
        if (!KyGameUtility.IsCustomBattle() && !KyBattleController.IsReplayOrSpectate()) return true;
        m_honorButtonList[(int)EHonorButtonIndex.Good].TargetButtonList[0]!.SceneObject.SetActive(false);
        m_honorButtonList[(int)EHonorButtonIndex.Bad].TargetButtonList[0]!.SceneObject.SetActive(false);
        return true;
    }

    /// <param name="place">from 1 on</param>
    internal void ShowPlace(int place)
    {
        m_txtPlace.Text = $"{place}";
        m_txtPlace.Color = place == 1 ? s_firstPlace : Color.White;
    }

    public void OnButtonFollow()
    {
        if (m_isFollow) return;
        PushedFollow();
        KyBattleGuiResultInfo.CheckOverflowFollow();
    }

    public void PushedFollow() => MarkFollow(IsValid() && !m_isPushedFollow && !IsDispAiIcon());
    public void ClearPushedFollow() => MarkFollow(false);

    public void OnButtonGood()
    {
        if (CanBeHonored) Judge(isGood: !m_isPushedGood, isBad: false);
    }

    public void OnButtonBad()
    {
        if (CanBeHonored) Judge(isGood: false, isBad: !m_isPushedBad);
    }

    public void ClearPushedGood() => Judge(isGood: false, m_isPushedBad);

    protected override void _onAwake() => Clear();

    protected override void _onDestroy() => m_battlePlayerLink = null;

    /// <summary>Who was gone at the end counts as a bot, too, but has no level as the computer has.</summary>
    private static bool IsComputer(KyBattlePlayer? player) => player?.m_playerInfoLink is { isBot: true, cpuLevel: > 0 };

    private static void SwitchOff(KyUguiWidgetList button)
    {
        button.TargetImageList[0]!.Color = s_switchedOff;
        button.TargetButtonList[0]!.Interactable = false;
    }

    private void Clear()
    {
        m_txtName.Text = m_txtKillScore.Text = m_txtResultPoint.Text = "";
        m_goResultButtonListRoot.SetActive(false);
        m_twgrpResultPointClose.Initialize();
        m_twgrpResultButtonOpen.Initialize();
    }

    private void MarkFollow(bool isMarked)
    {
        m_isPushedFollow = isMarked;
        m_imgSwitchList[FollowMark].SetSprite(isMarked ? 1 : 0);
    }

    private void Judge(bool isGood, bool isBad)
    {
        m_isPushedGood = isGood;
        m_isPushedBad = isBad;
        m_imgSwitchList[GoodMark].SetSprite(isGood ? 1 : 0);
        m_imgSwitchList[BadMark].SetSprite(isBad ? 1 : 0);
    }
}
