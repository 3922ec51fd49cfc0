/*
 * Checks caches that page, merge or expire, and the rules that depend on the server's clock. Begin
 * logs a player in on a ChannelStage and sets the server time to Noon, so each test has a User and
 * a fixed time. Tests of a request subscribe first and then call Reply, which lets frames pass
 * before it hands in the answer. Those about popups, competitions and regulations call the code
 * directly, with no answer from the server.
 */
using System.Reactive;
using common;
using Main.CacheData;
using message;
using Network.WebSocket;

namespace Game.Tests;

/// <summary>The caches that do more than take one answer.</summary>
public sealed class UserDataLoadTests
{
    /// <summary>
    /// The time is 03:00 UTC, which is noon at UTC+9, so the midnight of the first test lies 12
    /// hours later.
    /// </summary>
    private const int Noon = 1_600_052_400, Hour = 3600;

    private ChannelStage _stage = null!;

    [SetUp]
    public void Begin()
    {
        _stage = new ChannelStage();
        _stage.LogIn();
        ServerDateTime.SetServerUnixTime(Noon);
    }

    [TearDown]
    public void End() => _stage.Dispose();

    [TestCase(11 * Hour, false)]
    [TestCase(12 * Hour, true)]
    public void Card_gachas_are_loaded_anew_after_the_servers_midnight(int later, bool isAsked)
    {
        // Even an empty refill counts as loaded at Noon. After 11 hours the cache still answers at
        // once, and after 12 the server is asked.
        ObservableUserData.CardGacha.Refill([]);
        ServerDateTime.SetServerUnixTime(Noon + later);
        Assert.That(new Answer<Unit>(ObservableUserData.GetCardGacha(true)).IsOver, Is.EqualTo(!isAsked));
    }

    [Test]
    public void A_full_page_of_follows_is_continued_and_two_loads_do_not_add_up()
    {
        var first = new Answer<Unit>(ObservableUserData.GetFollow(false));
        // 10000 entries make a full page, so a second request with offset 10000 follows. Its 2
        // entries end the load, giving 10002.
        Reply(Follows(0, 10000));
        Reply(Follows(10000, 2));
        Assert.That((_stage.Server.Got[^1].rpc!.reqGetFollowList!.offset, first.IsOver), Is.EqualTo((10000, true)));
        Assert.That(ObservableUserData.Follow.Count(), Is.EqualTo(10002));

        // The second load is dropped by its listener but still gets its answer. Each answer
        // replaces the list, so 2 and then 3 entries leave 3, not 5.
        ObservableUserData.GetFollow(false).Subscribe();
        ObservableUserData.GetFollow(false).Subscribe().Dispose();
        Reply(Follows(0, 2));
        Reply(Follows(0, 3));
        Assert.That(ObservableUserData.Follow.Count(), Is.EqualTo(3));
    }

    [Test]
    public void A_guild_that_has_expelled_the_player_leaves_the_list()
    {
        var own = new structure.Guild { guildId = 4, joinStatus = structure.Guild.JoinStatus.JOINED, isMainGuild = true };
        ObservableUserData.User!.guildList.Add(own);
        // Asks with a separate object that shares only the id, so that the answer can be told
        // apart from the listed guild.
        var answer = new Answer<structure.Guild>(ObservableUserData.GetGuildInfo(new structure.Guild { guildId = 4 }));
        Reply(new ResGetGuildInfo
        {
            guildInfo = new() { guildId = 4, isMainGuild = true, joinStatus = structure.Guild.JoinStatus.FORCE_LEAVE },
        });
        // The expulsion alone gives no value yet. The guild list is asked for as well, and only
        // its answer completes the load.
        Assert.That(answer.Values, Is.Empty);
        Reply(new ResGetGuildList());
        // The caller gets the object that was in the player's list, now without its main mark, and
        // not the one from the answer.
        Assert.That(answer.Values.Single(), Is.SameAs(own));
        Assert.That((own.isMainGuild, ObservableUserData.User.guildList.Count), Is.EqualTo((false, 0)));
    }

    [Test]
    public void A_reward_keeps_the_guilds_however_often_it_is_applied()
    {
        ObservableUserData.User!.guildList.Add(new structure.Guild { guildId = 4 });
        // The user in the reward carries no guilds, and taking it over as it is would empty the
        // list. Applied twice, it must still give one guild, one card and 5 of free money.
        var reward = new structure.RewardOverwrite { user = new() { userId = 7, moneyFree = 5 }, cardInfo = { new() { cardId = 9 } } };
        reward.UpdateCache();
        reward.UpdateCache();
        structure.User user = ObservableUserData.User;
        Assert.That((user.Money(false), user.guildList.Count, ObservableUserData.Card.Count()), Is.EqualTo((5, 1, 1)));
    }

    /// <summary>
    /// Cycles of 7 days count from a start 9 days before Noon, so the current one began 48 hours
    /// ago. Read 24 hours ago is within it, read 49 hours ago is before it and the popup is due
    /// again. Cycle 0 does not repeat, and a read time of 0 means not read yet.
    /// </summary>
    [TestCase(0, 7, true)]
    [TestCase(-24, 0, false)]
    [TestCase(-24, 7, false)]
    [TestCase(-49, 7, true)]
    public void A_popup_comes_once_in_each_cycle(int readHours, int cycle, bool isDue)
    {
        var popup = new ResGetHighlight.LoginPopupInfo { start_date = Noon - 9 * 24 * Hour, cycle = cycle };
        Assert.That(popup.IsPopup(readHours == 0 ? 0 : Noon + readHours * Hour), Is.EqualTo(isDue));
    }

    /// <summary>
    /// The battle lasts 60 minutes and the aggregation 5 more, so 3601 seconds after the start
    /// falls into the aggregation and 3901 after its end. At second 0 the state is still
    /// recruiting.
    /// </summary>
    [TestCase(0, CompetitionState.STATE_RECRUIT, false)]
    [TestCase(1, CompetitionState.STATE_BATTLE, true)]
    [TestCase(Hour + 1, CompetitionState.STATE_AGGREGATE, false)]
    [TestCase(Hour + 301, CompetitionState.STATE_FINISH, true)]
    public void A_joined_competition_binds_the_player_by_the_clock(int sinceStart, CompetitionState state, bool isBound)
    {
        TableStage.Parameter(vdx_Param_All_ID.COMPE_AGGREGATE_TIME, 5, zeros: vdx_Param_All_ID.COMPE_DISABLE_SWITCH);
        var room = new CompetitionRoom
        {
            roomId = 1,
            isJoined = true,
            competitionStartTime = Noon - sinceStart,
            competitionTermMinutes = 60,
        };
        ObservableUserData.UpdateJoinCompe(room);
        Assert.That((ObservableUserData.CanPlayCompetitionBattleOnly(), room.competitionState), Is.EqualTo((isBound, state)));
    }

    [Test]
    public void Edited_regulations_last_only_when_they_are_saved()
    {
        using var data = new TemporaryData();
        TableStage.Ready<KyMasterDataCustomRule, KyMasterDataCustomRuleList, KyMasterDataCustomRuleRecord>(
            new KyMasterDataCustomRuleRecord { type = (int)BattleRegulation.RegulationType.BATTLE_TIME, values = [180] });
        // Each call builds a new holder, which can know only what was saved. That is how the 60 is
        // told from the unsaved 90.
        static ObservableUserData.BattleRegulationHolder Holder() => new(ESaveId.HomeBattleRegulationCustom) { SelectedIndex = 2 };
        ObservableUserData.BattleRegulationHolder holder = Holder();

        holder.BattleRegulationListWork().regulations[0].SetValue(60);
        holder.Save();
        holder.BattleRegulationListWork().regulations[0].SetValue(90);
        Assert.That((holder.IsChanged(), Holder().BattleRegulationListFix().regulations[0].valueInt), Is.EqualTo((true, 60)));
        // Goes back to the last saved value, 60, and not to the 180 of the master data.
        holder.Revert();
        Assert.That((holder.IsChanged(), holder.BattleRegulationListWork().regulations[0].valueInt), Is.EqualTo((false, 60)));
    }

    /// <summary>
    /// Ids run from first up to first + count - 1, so consecutive pages do not overlap.
    /// </summary>
    private static ResGetFollowList Follows(int first, int count)
    {
        var page = new ResGetFollowList();
        for (int id = first; id < first + count; id++) page.userFollowProfile.Add(new() { profile = new() { userId = id } });
        return page;
    }

    private void Reply(Protocol.IMessage<packet.Rpc> body)
    {
        // Gives the pending request time to go out before its answer is handed in.
        _stage.Step(5);
        _stage.Reply(body);
    }
}
