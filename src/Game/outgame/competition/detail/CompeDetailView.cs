/*
 * Fills a screen with one competition's head, terms, comment, prizes and guilds. Ready must hand
 * over the state first, because everything else reads the room and the guilds from it.
 * BeforeDisplay then loads the master tables and the texts, and fills the screen from top to
 * bottom once all of them are there. Prizes turns the room's chosen rewards into titled rows,
 * while StartStep connects the two buttons.
 */
using common;
using Main.Battle;
using Main.Common;
using Main.Community;
using Main.Community.UserGuild;
using Main.Windows;
using static Main.CacheData.ObservableMasterData;
using static Vandrix.KyMasterDataText;
using static Vandrix.TEXT_ID_MAIN;

namespace Main.Competition;

/// <summary>All terms and prizes of a competition. Its organiser changes the comment here.</summary>
public sealed partial class CompeDetailView : MainContentView
{
    public ScrollView m_scroll = null!;

    /// <summary>The heads of the operators' competitions and of the players', who are shown there.</summary>
    public SceneObject m_rectTopOfficial = null!, m_rectTopUnofficial = null!;
    public TextLabel m_txtNameOfficial = null!, m_txtIdOfficial = null!, m_txtNameUnofficial = null!, m_txtIdUnofficial = null!;
    public ProfileComponent m_ownerProfile = null!;

    /// <summary>Only for a competition between two guilds.</summary>
    public SceneObject m_goGuild = null!;
    public TextLabel m_txtBlueTeamGuildName = null!, m_txtRedTeamGuildName = null!;
    public GuildIconComponent m_blueTeamGuildIcon = null!, m_redTeamGuildIcon = null!;
    public Image m_imgBlueTeamKey = null!, m_imgRedTeamKey = null!;

    public TextLabel m_txtJoinOwner = null!, m_txtCompeTime = null!, m_txtEntryTime = null!, m_txtTeamDivision = null!;
    public TextLabel m_txtCustomOnOff = null!, m_txtRank = null!, m_txtCapacity = null!, m_txtExplain = null!;
    public Button m_btnCustom = null!;
    public CompePrizeList m_prizeList = null!;

    private CompeTopState m_state = null!;
    private CompetitionRoom m_targetCompe = null!;

    /// <summary>
    /// The state must already have its RoomInfo, since the null check is switched off here and
    /// ShowHead reads the room at once.
    /// </summary>
    public void Ready(CompeTopState aState) => (m_state, m_targetCompe) = (aState, aState.RoomInfo!);

    /// <summary>
    /// The tables come before the filling because Prizes looks up reward records and the labels
    /// need the loaded texts.
    /// </summary>
    public override IObservable<bool> BeforeDisplay(MainContentView? preview) => Streams
        .WhenAll(
            Load<KyMasterDataCompeReward>(),
            Load<KyMasterDataCustomRule>(),
            Load<KyMasterDataExItemGuildIcon>(),
            LoadText(TEXT_GROUP_INDEX.MAIN))
        .ThenShow(_ =>
        {
            MainViewArgs.Instance.CompeNeedReconnect = true;
            // 1 is the top of the scroll area, so a view that was scrolled down before starts at
            // its head again.
            m_scroll.VerticalNormalizedPosition = 1;
            ShowHead();
            ShowTerms();
            ShowComment();
            List<CompePrizeItem> prizes = Prizes();
            m_prizeList.SetData(prizes);
            // The explanation belongs to the prizes, so it goes when no row is left, even if the
            // room lists rewards that the table lacks.
            m_txtExplain.SceneObject.SetActive(prizes.Count > 0);
            ShowGuilds();
        });

    protected override void StartStep()
    {
        base.StartStep();
        m_btnComment.Click.Add(EditComment);
        // The room is read at the click and not when the handler is added, so the button follows
        // the latest call of Ready.
        m_btnCustom.Click.Add(() => BattleRegulationConfirm.Show(m_targetCompe.regulationList.ToStructure(), [], isCompe: true));
    }

    private static void ShowGuild(CompeGuildInfo guild, GuildIconComponent icon, TextLabel name)
    {
        icon.SetData(new GuildIconItem(guild.iconId, false, guild.rankGrade, null));
        // Guild names are written by players, so they pass the word filter before they are shown.
        name.Text = guild.name.ApplyNgword();
    }

    private void ShowHead()
    {
        bool isOfficial = m_targetCompe.isOfficial;
        m_rectTopOfficial.SetActive(isOfficial);
        m_rectTopUnofficial.SetActive(!isOfficial);
        (isOfficial ? m_txtNameOfficial : m_txtNameUnofficial).Text = m_targetCompe.Name();
        (isOfficial ? m_txtIdOfficial : m_txtIdUnofficial).Text = string.Format(GetText(TX_COMPE_INFO_ID), m_targetCompe.searchId);
        // The profile lies in the players' head, which is hidden for an official competition, so
        // it is not filled then.
        if (!isOfficial) CompeOrganiser.ShowOn(m_ownerProfile, m_state);
    }

    private void ShowTerms()
    {
        m_txtJoinOwner.Text = m_targetCompe.IsJoinHostTxt();
        m_txtCompeTime.Text = m_targetCompe.CompeTimeTxt();
        m_txtEntryTime.Text = m_targetCompe.StartTimeTxt();
        m_txtTeamDivision.Text = m_targetCompe.TeamDivisionTxt();
        m_txtCustomOnOff.Text = m_targetCompe.CustomRuleTxt();
        m_txtRank.Text = m_targetCompe.RankTxt();
        m_txtCapacity.Text = m_targetCompe.CapacityTxt();
        m_txtExplain.Text = GetText(TX_COMPE_DETAIL_TOP_EXPLAIN);
    }

    private void ShowGuilds()
    {
        m_goGuild.SetActive(m_state is { BlueTeamGuild: not null, RedTeamGuild: not null });
        // Both guilds are needed: with one missing the block is hidden above and its old contents
        // stay untouched.
        if (m_state is not { BlueTeamGuild: { } blue, RedTeamGuild: { } red }) return;
        ShowGuild(blue, m_blueTeamGuildIcon, m_txtBlueTeamGuildName);
        ShowGuild(red, m_redTeamGuildIcon, m_txtRedTeamGuildName);
        m_imgBlueTeamKey.ShowLoaded(GetText(TX_COMPE_IMAGE_KEY_BLUE)).BindTo(this);
        m_imgRedTeamKey.ShowLoaded(GetText(TX_COMPE_IMAGE_KEY_RED)).BindTo(this);
    }

    /// <summary>Group by group, each in the room's order. One that the table does not know any more is left out.</summary>
    private List<CompePrizeItem> Prizes()
    {
        // Each record is looked up once here and then tested against the groups. With two basic
        // prizes and one top prize the result has five rows: the basic title, its two prizes, the
        // top title and its one prize.
        List<CompePrizeInfo> prizes = m_targetCompe.rewardList.ConvertAll(static chosen => new CompePrizeInfo(chosen));
        var rows = new List<CompePrizeItem>();
        foreach (CompePrizeGroup group in CompePrizeGroup.All)
        {
            List<CompePrizeInfo> own = prizes.FindAll(prize => prize.CompeReward is { } row && group.Holds(row));
            // A group without prizes gets no title either.
            if (own.Count == 0) continue;
            rows.Add(new CompePrizeItem(group.Title, isLock: false));
            // The filter above has let through only prizes with a record, so the record cannot be
            // null here.
            rows.AddRange(own.Select(static prize => new CompePrizeItem(prize.CompeReward!.id, prize.SelectedReward)));
        }
        return rows;
    }

    /// <summary>A prize with the reward that the organiser has chosen for it.</summary>
    private sealed class CompePrizeInfo(CompetitionReward chosen)
    {
        public readonly KyMasterDataCompeRewardRecord? CompeReward = KyMasterDataCompeReward.GetRecordById(chosen.id);
        /// <summary>
        /// The room stores a place among the prize's rewards, and the record turns it into a reward
        /// ID. Without a record the ID is 0.
        /// </summary>
        public int SelectedReward => CompeReward?.GetRewardIdByIndex(chosen.rewardIndex) ?? 0;
    }
}
