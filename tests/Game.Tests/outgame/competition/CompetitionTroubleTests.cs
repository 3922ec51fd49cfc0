using common;
using Main.CacheData;
using Main.Competition;
using message;
using packet;
using static Game.Tests.RoomVisit;
using static Vandrix.TEXT_ID_MAIN;

namespace Game.Tests;

/// <summary>Refusals on the way to a competition, and what becomes of an organiser's gems.</summary>
public sealed class CompetitionTroubleTests : RoomFixture
{
    private const string ToList =
        "tap ButtonBattle\nuntil PlayRanked\nwait 40\ntap Contests/Competition\nuntil CompeListView/Create\nwait 30\n";

    private const int Lesson = (int)structure.TutorialId.TUTORIAL_ID_HOME_COMPETITION;

    private static structure.User Player => ObservableUserData.User!;

    [OneTimeSetUp]
    public void Rise() => Collector.Change(static user => user.battleRank = user.mostBattleRank = structure.BattleRank.BATTLE_RANK_S1);

    [SetUp]
    public void Begin()
    {
        Player.moneyCharge = 100;
        Visit.Begin(CompetitionState.STATE_RECRUIT);
        Visit.Room.isJoined = false;
        Visit.On<ReqSetTutorial>(static _ => new ResSetTutorial { tutorialId = { Lesson } });
        Visit.On<ReqGetCompetitionList>(_ => new ResGetCompetitionList { competitionRoomList = { Visit.Room } });
    }

    [Test]
    public void A_password_is_asked_for_until_it_is_right_and_a_room_that_is_gone_leaves_the_list()
    {
        Visit.Room.isNeedPassword = true;
        Visit.Refuse<ReqCheckCompetitionPassword>(Result.ERROR_COMPE_INCORRECT_PASSWORD);
        const string Tap = "tap CompeListView/Evening cup\nuntil InputPassword/Confirm\nwait 20\n",
            Type = "tap Key1\ntap Key2\ntap Key3\ntap Key4\n";
        Visit.Walk(ToList + Tap + "tap InputPassword/Confirm\ngone InputPassword\nwait 20");
        Visit.Walk(Tap + "tap InputPassword/Close\ngone InputPassword\nwait 20");
        Assert.That(Visit.Asked.OfType<ReqCheckCompetitionPassword>(), Is.Empty, "nothing was typed");

        Visit.Walk(Tap + Type + "tap InputPassword/Confirm\nuntil @NETWORK.ERROR_COMPE_INCORRECT_PASSWORD\nwait 15\ntap ButtonOk\nwait 20");
        Assert.That(Visit.Asked.OfType<ReqCheckCompetitionPassword>().Select(static asked => (asked.roomId, asked.password)),
            Is.EqualTo(new[] { (RoomId, "1234") }));

        Visit.Refuse<ReqCheckCompetitionPassword>(Result.ERROR_COMPE_ALREADY_DISSOLVE);
        Visit.Walk(Tap
            + Type
            + "tap InputPassword/Confirm\nuntil @NETWORK.ERROR_COMPE_ALREADY_DISSOLVE\nwait 15\ntap ButtonOk\nuntil CompeListView/Empty");
    }

    [Test]
    public void A_list_that_cannot_be_had_is_explained_and_a_search_that_fails_stays_open()
    {
        Visit.Refuse<ReqSearchCompetition>(Result.ERROR_COMPE_RESTRICT_USER);
        Visit.Walk(ToList + """
            tap CompeListView/Search
            tap CompeSearch/Words
            type cup
            tap CompeSearch/Submit
            until @NETWORK.ERROR_COMPE_RESTRICT_USER
            wait 15
            tap ButtonOk
            wait 20
            until CompeSearch/Submit
            tap CompeSearch/Close
            gone CompeSearch
            tap ButtonClose
            wait 45
            """);
        Visit.Refuse<ReqGetCompetitionList>(Result.ERROR_COMPE_RESTRICT_USER);
        Visit.Walk("tap Contests/Competition\nuntil @NETWORK.ERROR_COMPE_RESTRICT_USER\nwait 15\ntap ButtonOk\nwait 20\ntap Contests/Competition\nuntil @NETWORK.ERROR_COMPE_RESTRICT_USER");
    }

    [Test]
    public void A_competition_without_its_comment_is_still_entered_and_not_made_twice()
    {
        Visit.On<ReqCreateCompetition>(static _ => new ResCreateCompetition { roomId = RoomId, searchId = "ABC", moneyCharge = 80, moneyFree = 5 });
        Visit.Refuse<ReqInsertCompeComment>(Result.ERROR_COMPE_COMMENT_INSERT);
        Visit.Walk(ToList + $"""
            tap CompeListView/Create
            tap NameInput
            type Evening cup
            tap CompeCreateView/Create
            until @MAIN.{TX_COMPE_CREATE_TITLE}
            wait 15
            tap ConfirmDialog(Clone)/ButtonOk
            until @MAIN.{TX_COMPE_ERROR_INSERT_COMMENT}
            wait 15
            tap ConfirmDialog(Clone)/ButtonOk
            wait 30
            until @MAIN.{TX_COMPE_ERROR_INSERT_COMMENT}
            key Escape
            until CompeTopView/Evening cup
            """);
        Assert.That(
            (Visit.Asked.OfType<ReqCreateCompetition>().Count(), Visit.Asked.OfType<ReqInsertCompeComment>().Count()), Is.EqualTo((1, 2)));
        Assert.That((Player.moneyCharge, Player.moneyFree), Is.EqualTo((80, 5)));
    }

    /// <param name="isMine">only its organiser is paid back</param>
    [TestCase(true)]
    [TestCase(false)]
    public void Organiser_of_a_dissolved_room_is_told_what_came_back(bool isMine)
    {
        Visit.Room.isJoined = true;
        if (isMine) Visit.Room.createUserId = Me;
        Visit.Room.rewardList.Add(new() { id = KyMasterDataCompeReward.GetTopRecordList()[0].id, rewardIndex = 1 });
        Visit.Open();
        Visit.Refuse<ReqEntryCompeBattleAsAudience>(Result.ERROR_COMPE_ALREADY_DISSOLVE);
        (Visit.Info.moneyCharge, Visit.Info.moneyFree) = (333, 44);
        string end = "";
        CompeUtility.EntryCompeWatch(Visit.Room, 0).Subscribe(_ => end += "in", _ => end += "error", () => end += "end");
        if (isMine) Visit.Walk($"until @MAIN.{TX_COMPE_TOP_DISSOLVE}\nwait 15\ntap ButtonOk\ngone CompeTopView");
        else Visit.Wait(1);
        Assert.That((end, Player.moneyCharge == 333), Is.EqualTo((isMine ? "end" : "error", isMine)));
    }
}
