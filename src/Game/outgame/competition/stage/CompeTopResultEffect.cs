/*
 * Shows who has won a competition, either as a timed show or at once in its final state. Play
 * waits for the cover and hands over to Begin, which stores the result, sets counts and camera to
 * their start and runs two timers that end in the winner's trigger on the animator. The animator's
 * clips then call PlayEffectKeyWinLose and PlayEffectTextWinLose, and the latter arms Finish, by
 * button and by timer. SetPlayed skips all this and puts the final picture up directly. Both ways
 * share the stored points and teams, which have to be set before any effect is chosen.
 */
using common;
using Main.Common;
using Main.Community.UserGuild;
using Main.Util;
using Main.Windows;

namespace Main.Competition;

/// <summary>The show of a competition's result: the lands of both teams are counted up, and the winners are cheered.</summary>
public sealed partial class CompeTopResultEffect : Component
{
    /// <summary>
    /// Names of the animator's triggers; they have to match its controller, as CallWinner sets them
    /// by name.
    /// </summary>
    private const string BlueTeamWin = "BlueTeamWin", RedTeamWin = "RedTeamWin";

    /// <summary>In seconds: both counts go up to the smaller one, then the winner's goes on.</summary>
    public float m_increaseDurationFirst = 2, m_increaseDurationSecond = 1;

    /// <summary>In seconds, from the cheers to the end of the show: for who has played, and for all others.</summary>
    public float m_waitDispPrizeWinners = 3, m_waitDispPrizeWinnersNotJoin = 2;

    /// <summary>In seconds: before the cover goes, and from then to the winner's moment.</summary>
    public float m_waitAfterFadeOut = 0.5f, m_waitAfterFadeIn = 1;
    public Color m_blueTeamColor = Color.White, m_redTeamColor = Color.White;
    public SceneObject[] m_goContents = [];
    public CompeTopEnvironment m_compeEnvironment = null!;

    /// <summary>Its clips call the steps of the show.</summary>
    public Animator m_animator = null!;
    public CompeTopBtnExpansion m_btnExpansion = null!;
    public CompeTopTopPlayer m_topPlayer = null!;
    public Image m_imgBg = null!;
    public CanvasGroup m_btnCloseRoot = null!;
    public Button m_btnClose = null!;
    /// <summary>
    /// Run forward it covers the room, and its duration is how long Play waits before Begin. Begin
    /// runs it backward to uncover the room.
    /// </summary>
    public AlphaTween m_twFadeAlpha = null!;
    public SceneObject m_goImageWin = null!, m_goImageLose = null!;
    public SceneObject m_goGuildIcon = null!;
    public GuildMiniIconComponent m_blueTeamGuildIcon = null!, m_redTeamGuildIcon = null!;

    private int m_blueTeamPoint, m_redTeamPoint;
    private CompetitionTeam m_winTeam, m_myTeam;
    /// <summary>
    /// Null until Init. ShowGuilds takes that as no guild battle.
    /// </summary>
    private CompeTopState? m_state;
    /// <summary>
    /// True from Begin to the first Finish, so that of the tap and the timer only the first one
    /// ends the show.
    /// </summary>
    private bool isPlaying;

    public CompetitionTeam MyTeam => m_myTeam;

    private static CompeEffectManager Effects => CompeEffectManager.Instance;
    /// <summary>
    /// False for an onlooker, whose team is neither blue nor red. The win and lose texts and the
    /// longer wait depend on it.
    /// </summary>
    private bool HasPlayed => m_myTeam is CompetitionTeam.TEAM_BLUE or CompetitionTeam.TEAM_RED;

    public void Init(CompeTopState aState)
    {
        // Back to the blank state before a result: no counts, no images, no close button. With
        // isPlaying false, a Finish that is still pending does nothing.
        m_state = aState;
        isPlaying = false;
        m_imgBg.Enabled = false;
        ShowCloseButton(false);
        StandStill(m_twPointBlue, 0);
        StandStill(m_twPointRed, 0);
        SceneObject.SetActive(false);
        m_goImageWin.SetActive(false);
        m_goImageLose.SetActive(false);
        m_goGuildIcon.SetActive(false);
    }

    /// <param name="aIsSkipFade">the room is only opening, behind a cover of its own</param>
    public void Play(int aBlueTeamPoint, int aRedTeamPoint, CompetitionTeam aWinTeam, CompetitionTeam aMyTeam, bool aIsSkipFade)
    {
        // Hidden until Begin, so nothing of the result is seen while the cover is still closing.
        SceneObject.SetActive(false);
        WindowsManager.Instance.CloseWindow();
        if (!aIsSkipFade) m_twFadeAlpha.PlayFromStart();
        // With the fade skipped the wait is 0, but the way still leads through the timer to Begin.
        Streams.Timer(aIsSkipFade ? 0 : m_twFadeAlpha.Duration)
            .Subscribe(_ => Begin(aBlueTeamPoint, aRedTeamPoint, aWinTeam, aMyTeam, aIsSkipFade))
            .BindTo(this);
    }

    /// <summary>What is left of the show for who has seen it.</summary>
    public void SetPlayed(int aBlueTeamPoint, int aRedTeamPoint, CompetitionTeam aWinTeam, CompetitionTeam aMyTeam)
    {
        SceneObject.SetActive(true);
        // The animator stays off, so its clips cannot call the steps of the show on top of the
        // final picture.
        m_animator.Enabled = false;
        Store(aBlueTeamPoint, aRedTeamPoint, aWinTeam, aMyTeam);
        StandStill(m_twPointBlue, 0);
        StandStill(m_twPointRed, 0);
        StandStill(m_twPointBlue, aBlueTeamPoint);
        StandStill(m_twPointRed, aRedTeamPoint);
        ShowContents();
        // Comparing the teams alone would not do: an onlooker with TEAM_NONE would count as a
        // winner if the winning team were TEAM_NONE as well. For onlookers both images stay hidden
        // here.
        bool hasWon = HasPlayed && m_winTeam == m_myTeam;
        if (hasWon) PlaySnowstorm();
        if (m_winTeam == CompetitionTeam.TEAM_BLUE)
        {
            Effects.PlayEffectKeyBlueWinPlayed();
            Effects.PlayEffectKeyRedLosePlayed(m_myTeam);
        }
        else
        {
            Effects.PlayEffectKeyRedWinPlayed();
            Effects.PlayEffectKeyBlueLosePlayed(m_myTeam);
        }
        // Here the mark of the player's own team is only for winners, while Begin plays it for
        // whoever belongs to a team.
        if (hasWon) PlayYourTeam();
        m_goImageWin.SetActive(hasWon);
        m_goImageLose.SetActive(HasPlayed && !hasWon);
        ShowGuilds();
        m_compeEnvironment.PlayCameraLoop(m_winTeam);
    }

    /// <summary>A step of the show.</summary>
    public void PlayEffectKeyWinLose()
    {
        // Reads the team that Store has kept, so Begin must have run. The losing side's effect
        // also takes the player's team.
        if (m_winTeam == CompetitionTeam.TEAM_BLUE)
        {
            Effects.PlayEffectKeyBlueWin();
            Effects.PlayEffectKeyRedLose(m_myTeam);
        }
        else
        {
            Effects.PlayEffectKeyRedWin();
            Effects.PlayEffectKeyBlueLose(m_myTeam);
        }
    }

    /// <summary>The last step of the show.</summary>
    public void PlayEffectTextWinLose()
    {
        if (HasPlayed && m_winTeam == m_myTeam) Effects.PlayEffectTextWin();
        else if (HasPlayed) Effects.PlayEffectTextLose();
        ShowGuilds();
        ShowCloseButton(true);
        // With the default times the show ends by itself 3 seconds later for a player and 2 for an
        // onlooker. A tap on the button shown just before ends it sooner, and the timer then finds
        // isPlaying false.
        Streams.Timer(HasPlayed ? m_waitDispPrizeWinners : m_waitDispPrizeWinnersNotJoin).Subscribe(_ => Finish()).BindTo(this);
    }

    protected override void CreationStep()
    {
        m_btnClose.Click.Add(Finish);
        // The figures follow the tweens: each change of a tween's value is passed on to ShowPoints
        // with the team it belongs to.
        m_twPointBlue.Changed.Add(value => ShowPoints(CompetitionTeam.TEAM_BLUE, value));
        m_twPointRed.Changed.Add(value => ShowPoints(CompetitionTeam.TEAM_RED, value));
    }

    private void Begin(int bluePoints, int redPoints, CompetitionTeam winner, CompetitionTeam own, bool isFadeSkipped)
    {
        // The cover is closed now, or the room's own one is there, so the scene can be switched on
        // and rearranged unseen.
        SceneObject.SetActive(true);
        isPlaying = true;
        Store(bluePoints, redPoints, winner, own);
        m_btnExpansion.Expand(false, true);
        m_topPlayer.Init();
        m_imgBg.Enabled = true;
        // Only the opacity goes to 0; the background keeps its red, green and blue.
        m_imgBg.Color = m_imgBg.Color with { A = 0 };
        StandStill(m_twPointBlue, 0);
        StandStill(m_twPointRed, 0);
        ShowContents();
        if (winner == CompetitionTeam.TEAM_BLUE) m_compeEnvironment.PlayCameraWinBlue();
        else m_compeEnvironment.PlayCameraWinRed();
        PlayYourTeam();
        // Switched on only after the result is stored and the counts are at 0, because the clips
        // call steps that read these fields.
        m_animator.Enabled = true;
        // The second timer starts when the first one fires, so the waits add up: with the defaults
        // the winner is called 0.5 + 1 = 1.5 seconds after Begin. If the fade was skipped, Play
        // never closed the cover, so there is none to open, but the wait stays the same.
        Streams.Timer(m_waitAfterFadeOut).Subscribe(_ =>
        {
            if (!isFadeSkipped) m_twFadeAlpha.Play(forward: false);
            Streams.Timer(m_waitAfterFadeIn).Subscribe(_ => CallWinner()).BindTo(this);
        }).BindTo(this);
    }

    private void Store(int bluePoints, int redPoints, CompetitionTeam winner, CompetitionTeam own)
    {
        // The rings are coloured last, when points and teams are all in place.
        m_blueTeamPoint = bluePoints;
        m_redTeamPoint = redPoints;
        m_winTeam = winner;
        m_myTeam = own;
        ColourRings();
    }

    private void CallWinner()
    {
        if (m_winTeam == CompetitionTeam.TEAM_RED) m_animator.SetTrigger(RedTeamWin);
        else if (m_winTeam == CompetitionTeam.TEAM_BLUE) m_animator.SetTrigger(BlueTeamWin);
    }

    /// <summary>After its time, or at a tap, whichever comes first.</summary>
    private void Finish()
    {
        if (!isPlaying) return;
        isPlaying = false;
        m_animator.Enabled = false;         // else the show would begin anew when the room comes back
        // Sets the counts to the stored results, whatever value the tweens have reached.
        StandStill(m_twPointBlue, m_blueTeamPoint);
        StandStill(m_twPointRed, m_redTeamPoint);
        m_imgBg.Enabled = false;
        ShowCloseButton(false);
        Effects.StopEffectTextWin();
        Effects.StopEffectTextLose();
        m_goImageWin.SetActive(m_winTeam == m_myTeam);
        m_goImageLose.SetActive(m_winTeam != m_myTeam);
        ShowContents();
        // Tells the top view that the show is over; then the camera goes into the winner's loop,
        // as it does in SetPlayed.
        CompeMenuManager.Instance.TopView.OnFinishResultEffect();
        m_compeEnvironment.PlayCameraLoop(m_winTeam);
    }

    private void PlayYourTeam()
    {
        if (m_myTeam == CompetitionTeam.TEAM_RED) Effects.PlayEffectYourTeamRed();
        else if (m_myTeam == CompetitionTeam.TEAM_BLUE) Effects.PlayEffectYourTeamBlue();
    }

    private void PlaySnowstorm()
    {
        // Called only for a player who has won, so a team that is not red is blue here.
        if (m_myTeam == CompetitionTeam.TEAM_RED) Effects.PlayEffectSnowstormRed();
        else Effects.PlayEffectSnowstormBlue();
    }

    private void ShowContents()
    {
        foreach (SceneObject content in m_goContents) content.SetActive(true);
    }

    private void ShowCloseButton(bool isShown)
    {
        m_btnCloseRoot.Alpha = isShown ? 1 : 0;
        m_btnCloseRoot.SceneObject.SetActive(isShown);
    }

    private void ShowGuilds()
    {
        // False without a state or without room info, so the icons are hidden and the guilds are
        // not touched. In a guild battle both guilds have to be there.
        bool isGuildBattle = m_state is { RoomInfo: not null } && m_state.IsGuildBattle();
        m_goGuildIcon.SetActive(isGuildBattle);
        if (!isGuildBattle) return;
        CompeTopGuild.Show(m_blueTeamGuildIcon, m_state!.BlueTeamGuild!);
        CompeTopGuild.Show(m_redTeamGuildIcon, m_state.RedTeamGuild!);
    }
}
