using common;
using Main.Competition;
using message;
using Vandrix;
using static common.CompetitionState;
using static Vandrix.TEXT_ID_MAIN;

namespace Game.Tests;

/// <summary>From the recruiting to the result, and the ways in which a competition ends before.</summary>
public sealed class RoomPhaseTests : RoomFixture
{
    private static bool IsOpen => Main.Common.MainContentViewManager.Instance.CurrentView == RoomVisit.Screen;

    [TestCase(4)]
    [TestCase(-1, Description = "the time runs out while the room is being opened")]
    public void Start_is_shown_and_the_player_queued_when_he_has_closed_it(int secondsLeft)
    {
        Visit.Begin(STATE_RECRUIT, secondsLeft);
        Visit.Open();
        Visit.Walk("until Start/Close\nkey Escape\ngone Start");
        Assert.That((IsOpen, Visit.Moves), Is.EqualTo((true, "")), "the back key closes the show alone");
        Visit.Wait(8);
        Assert.That(Visit.Moves, Is.EqualTo("EntryCompeBattle"));
    }

    [Test]
    public void Competition_that_ended_at_its_start_for_lack_of_players_is_left()
    {
        Visit.Begin(STATE_RECRUIT, 3);
        Visit.On<ReqEntryCompeBattle>(_ =>
        {
            Visit.Room.competitionState = STATE_FINISH;
            throw new Network.WebSocket.ResultException(packet.Result.ERROR_COMPE_ALREADY_END);
        });
        Visit.On<ReqGetCompetitionResult>(static _ => new ResGetCompetitionResult { competitionState = STATE_FINISH });
        Visit.Open();
        Visit.Walk("tap Start/Close\ngone Start");
        Visit.Wait(8);
        Visit.Walk("until @NETWORK.ERROR_COMPE_ALREADY_END\ntap ButtonOk");
        Visit.Walk("until @MAIN.TX_COMPE_TOP_RESULT_INVALID\nwait 15\ntap ButtonOk\ngone CompeTopView");
    }

    [Test]
    public void Who_has_not_joined_is_led_out_at_the_start()
    {
        Visit.Begin(STATE_RECRUIT, 3);
        Visit.Room.isJoined = false;
        Visit.Info.memberList.RemoveAt(0);
        Visit.Open();
        Visit.Walk("until @MAIN.TX_COMPE_ERROR_STARTED_DONT_JOIN\nwait 15\ntap ButtonOk\ngone CompeTopView");
    }

    [Test]
    public void Result_that_is_late_is_asked_for_without_haste_and_then_shown_once()
    {
        Visit.Begin(STATE_BATTLE, 3);
        var result = new ResGetCompetitionResult { competitionState = STATE_AGGREGATE, roughlyAggregateTime = RoomVisit.Now - 100 };
        Visit.On<ReqGetCompetitionResult>(_ => result);
        Visit.Open();
        Visit.Walk("until Finish/Band\nuntil @MAIN.TX_COMPE_TOP_COUNT_AGGREGATE");
        Visit.Wait(60 * RoomVisit.CountingMinutes);
        int Asked() => Visit.Asked.OfType<ReqGetCompetitionResult>().Count();
        int before = Asked();
        Visit.Wait(20);
        Assert.That(Asked() - before, Is.InRange(2, 4));

        result = new ResGetCompetitionResult
        {
            competitionState = STATE_FINISH,
            blueTeamLandCount = 12,
            redTeamLandCount = 9,
            winTeam = CompetitionTeam.TEAM_BLUE,
            getRewardCount = 2,
        };
        Visit.Walk("until Result/Face within 400\nkey Escape\nwait 5");
        Assert.That(IsOpen, "nobody leaves before the result");
        Visit.Walk("tap Result/Next within 400\nuntil CompePrizeWinnersView/Board\nwait 30");
        Visit.Walk("key Escape\nuntil CompeTopView/Head\nwait 200");
        Assert.That(IsOpen, "the winners are shown once");
        Visit.Walk("until Won\ntap Footer/Leave\ngone CompeTopView");
    }

    [Test]
    public void Every_result_of_a_sitting_is_shown_to_its_end()
    {
        foreach ((int blue, int red) in new[] { (12, 9), (7, 5) })
        {
            Visit.Begin(STATE_AGGREGATE, 2);
            Visit.On<ReqGetCompetitionResult>(_ => new ResGetCompetitionResult
            {
                competitionState = STATE_FINISH,
                blueTeamLandCount = blue,
                redTeamLandCount = red,
                winTeam = CompetitionTeam.TEAM_BLUE,
            });
            Visit.Open();
            Visit.Walk($"until Result/{blue} within 400\ntap Result/Next within 400\nuntil CompePrizeWinnersView/Board\nwait 30");
            Visit.Walk("key Escape\nuntil CompeTopView/Won\ntap Footer/Leave\ngone CompeTopView\nwait 30");
        }
    }

    /// <summary>Where the organiser has paid for the prizes.</summary>
    public enum Shop { None, This, Other }

    private static IEnumerable<TestCaseData> Ends()
    {
        const bool Own = true;
        yield return new(STATE_CANCEL_FOR_MAINTENANCE, Own, Shop.This, 0, TX_COMPE_ERROR_CANCEL_FOR_MAINTENANCE_REFUND);
        yield return new(STATE_CANCEL_FOR_MAINTENANCE, Own, Shop.Other, 0, TX_COMPE_ERROR_CANCEL_FOR_MAINTENANCE);
        yield return new(STATE_CANCEL_FOR_MAINTENANCE, Own, Shop.None, 0, TX_COMPE_ERROR_CANCEL_FOR_MAINTENANCE);
        yield return new(STATE_CANCEL_FOR_MAINTENANCE, !Own, Shop.This, 0, TX_COMPE_ERROR_CANCEL_FOR_MAINTENANCE);
        yield return new(STATE_CANCEL, Own, Shop.This, 0, TX_COMPE_TOP_DISSOLVE);
        yield return new(STATE_CANCEL, Own, Shop.None, 0, TX_COMPE_TOP_DISSOLVE_NO_REFUND);
        yield return new(STATE_CANCEL, !Own, Shop.This, 0, TX_COMPE_TOP_DISSOLVE_NO_REFUND);
        yield return new(STATE_FINISH, Own, Shop.This, 2, TX_COMPE_ERROR_MEMBER_SHORTAGE);
        yield return new(STATE_FINISH, Own, Shop.Other, 2, TX_COMPE_ERROR_MEMBER_SHORTAGE_NO_REFUND);
        yield return new(STATE_FINISH, Own, Shop.None, 2, TX_COMPE_ERROR_MEMBER_SHORTAGE_NO_REFUND);
        yield return new(STATE_FINISH, Own, Shop.This, 6, TX_COMPE_TOP_RESULT_INVALID_OWNER);
        yield return new(STATE_FINISH, Own, Shop.None, 6, TX_COMPE_TOP_RESULT_INVALID);
        yield return new(STATE_FINISH, !Own, Shop.This, 2, TX_COMPE_TOP_RESULT_INVALID);
    }

    /// <summary>Only the organiser is told of gems, and only when and where they were paid.</summary>
    [TestCaseSource(nameof(Ends))]
    public void Competition_without_a_result_is_told_once_and_left(
        CompetitionState phase, bool isOwner, Shop shop, int others, TEXT_ID_MAIN text)
    {
        Visit.Begin(phase, others: others);
        if (isOwner) Visit.Room.createUserId = RoomVisit.Me;
        Visit.Room.isJoinHost = true;
        Sell(shop);
        Visit.Info.moneyCharge = 77;
        Visit.On<ReqGetCompetitionResult>(static _ => new ResGetCompetitionResult { competitionState = STATE_FINISH, moneyCharge = 77 });
        Main.CacheData.ObservableUserData.User!.moneyCharge = 5;

        RoomVisit.Enter();
        Visit.Walk($"until @MAIN.{text}\nwait 15\ntap ButtonOk\nwait 60");
        Assert.That((IsOpen, OutgameDialogManager.Instance.IsOpenedModalDialog()), Is.EqualTo((false, false)));
        Assert.That(Main.CacheData.ObservableUserData.User!.moneyCharge, Is.EqualTo(isOwner ? 77 : 5));
    }

    [TestCase(Shop.This, TX_COMPE_TOP_DISSOLVE_SUCCESS)]
    [TestCase(Shop.None, TX_COMPE_TOP_DISSOLVE_SUCCESS_NO_REFUND)]
    public void Organiser_calls_off_and_is_told_of_gems_that_he_has_paid(Shop shop, TEXT_ID_MAIN text)
    {
        Visit.Begin(STATE_RECRUIT);
        Visit.Room.createUserId = RoomVisit.Me;
        Sell(shop);
        Visit.Open();
        Visit.Walk($"tap Footer/Act\nuntil @MAIN.TX_COMPE_TOP_CONFIRM_DISSOLVE\nwait 15\ntap ButtonOk\nuntil @MAIN.{text}");
    }

    private void Sell(Shop shop)
    {
        KyMasterDataCompeRewardRecord prize = KyMasterDataCompeReward.GetTopRecordList()[0];
        if (shop != Shop.None) Visit.Room.rewardList.Add(new() { id = prize.id, rewardIndex = 1 });
        if (shop == Shop.Other) Visit.Room.sponsorOsType = Enum.GetValues<OsType>().First(static os => os != KyGameStatus.GetOsType());
    }

    [Test]
    public void Back_key_leads_to_the_list_after_a_battle()
    {
        Visit.Begin(STATE_BATTLE);
        Visit.Open(isReturn: true);
        Visit.Walk("key Escape\nuntil CompeListView/Board\ngone CompeTopView");
    }

    [Test]
    public void Lost_connection_brings_the_room_up_to_date()
    {
        Visit.Begin(STATE_RECRUIT);
        Visit.Open();
        Visit.Room.competitionState = STATE_BATTLE;
        RoomVisit.Screen.OnConnect(false);
        RoomVisit.Screen.OnConnect(false);
        Visit.Wait(5);
        Assert.That((Visit.Asked.OfType<ReqGetCompetitionInfo>().Count(), Visit.Moves), Is.EqualTo((2, "EntryCompeBattle")));
    }
}
