using common;
using Main.Competition;
using static common.BattleRegulation.RegulationType;
using static common.CompeUserStatus;
using static Vandrix.TEXT_ID_MAIN;

namespace Game.Tests;

/// <summary>The list of competitions: its order, its rows, and what other screens change in it.</summary>
public sealed class CompetitionListTests : CompetitionFixture
{
    private static CompeListView List => Menus.ListView;
    private static IEnumerable<int> Shown => List.m_compeInfoList.DataSource.Select(static item => item.CompeRoomInfo.roomId);

    private static CompeInfoComponent Row(int id) =>
        List.m_compeInfoList.GetVisibleComponents().Single(row => row.Item.CompeRoomInfo.roomId == id);

    private static void Show(params CompetitionRoom[] rooms) =>
        List.m_compeInfoList.SetData([.. rooms.Select(static room => new CompeInfoItem(room))], aIsClearAndSet: true);

    private static CompetitionRoom Of(CompetitionRoom room, bool isMine = false, bool isJoined = false, bool isRewarded = false)
    {
        if (isMine) room.createUserId = MyId;
        room.isJoined = isJoined;
        room.userStatus = isRewarded ? STATUS_REWARD_RECEIVED : STATUS_NONE;
        return room;
    }

    [Test]
    public void What_concerns_the_player_comes_first_and_then_what_starts_first()
    {
        const int Over = -100, Running = -10, Later = 30;
        Show(
            Room(8, Over),
            Room(7, Running),
            Of(Room(6, Over), isJoined: true, isRewarded: true),
            Of(Room(5, Over), isMine: true, isRewarded: true),
            Room(41, Later + 1),
            Room(4, Later),
            Of(Room(3, Over), isJoined: true),
            Of(Room(2, Later), isJoined: true),
            Of(Room(1, Over), isMine: true));
        Assert.That(Shown, Is.EqualTo(new[] { 1, 2, 3, 4, 41, 5, 6, 7, 8 }));
    }

    [Test]
    public void Other_screens_keep_the_list_up_to_date()
    {
        Player.Walk(ToList);
        Assert.That(List.m_goNotCreated.ActiveSelf, "nobody holds any");

        List.AddAndUpdate(Room(1, 30));
        List.AddAndUpdate(Of(Room(2, 40), isMine: true, isJoined: true));
        Assert.That(Shown, Is.EqualTo(new[] { 2, 1 }));
        Assert.That(List.m_goNotCreated.ActiveSelf, Is.False);

        List.ChangeJoinState(1, aIsJoin: true);
        List.UpdateJoinedMemberNum(1, 20);
        Assert.That((Row(1).m_imgDone.SceneObject.ActiveSelf, Row(1).m_txtNumMembers.Text), Is.EqualTo((true, "12")),
            "no more than there is room for");

        List.FinishAndUpdate(2);
        Assert.That(Shown, Is.EqualTo(new[] { 1, 2 }));
        List.RemoveAndUpdate(1);
        List.RemoveAndUpdate(2);
        Assert.That((Shown.Count(), List.m_goNotCreated.ActiveSelf), Is.EqualTo((0, true)));
    }

    /// <summary>The battles last an hour, and the results take five minutes more.</summary>
    [Test]
    public void A_row_counts_down_to_the_next_step_for_those_who_can_still_come_in()
    {
        Player.Walk(ToList);
        (int MinutesToStart, bool IsJoined, TEXT_ID_MAIN Label, string Time, bool IsLittle)[] cases =
        [
            (2 * 24 * 60, false, TX_COMPE_LIST_STARTS, @"^\d+/\d+ \d\d:\d\d$", false),
            (59, false, TX_COMPE_LIST_TO_START, "^00:58:", false),
            (4, false, TX_COMPE_LIST_TO_START, "^00:03:", true),
            (-10, true, TX_COMPE_LIST_TO_END, "^00:49:", false),
            (-62, true, TX_COMPE_LIST_AGGREGATE, "^00:02:", true),
            (-100, true, TX_COMPE_LIST_AGGREGATE, "^00:00:00$", true),
        ];
        foreach ((int minutes, bool isJoined, TEXT_ID_MAIN label, string time, bool isLittle) in cases)
        {
            Show(Of(Room(1, minutes), isJoined: isJoined));
            Player.Walk("wait 45");
            CompeInfoComponent row = Row(1);
            TextLabel shown = isLittle ? row.m_txtLittleTimeLeft : row.m_txtTimeLeft;
            TextLabel word = row.m_txtTimeSuffix.SceneObject.ActiveSelf ? row.m_txtTimeSuffix : row.m_txtTimePrefix;
            Assert.That((word.Text, shown.SceneObject.ActiveInHierarchy, row.m_btnTop.Interactable), Is.EqualTo((Text(label), true, true)),
                $"{minutes}");
            Assert.That(shown.Text, Does.Match(time));
        }

        foreach ((int minutes, bool isEnded) in new[] { (-10, false), (-100, true) })
        {
            Show(Room(1, minutes));
            CompeInfoComponent row = Row(1);
            Assert.That(
                (row.m_goEnd.ActiveSelf, row.m_goStarted.ActiveSelf, row.m_btnTop.Interactable, row.m_goTime.ActiveSelf),
                Is.EqualTo((isEnded, !isEnded, false, false)));
        }
    }

    [Test]
    public void A_row_tells_of_the_rules_and_of_what_the_best_player_wins()
    {
        CompetitionRoom room = Room(1, 30);
        room.rewardList.AddRange([new() { id = ForJoining }, new() { id = ForTheBest, rewardIndex = 1 }, new() { id = 9999 }]);
        Assert.That(new CompeInfoItem(room).TopRewardIdList,
            Is.EqualTo(new[] { KyMasterDataCompeReward.GetRecordById(ForTheBest)!.reward02 }));

        (BattleRegulation Rule, bool Level, bool Cards, bool Heroes)[] cases =
        [
            (new() { type = CARD_LEVEL_MAX, valueInt = 99 }, false, false, false),
            (new() { type = CARD_LEVEL_MAX, valueInt = 50 }, true, false, false),
            (new() { type = CARD_LEVEL_MIN, valueInt = 20 }, true, false, false),
            (new() { type = CARD_UR_NUM, valueInt = 4 }, false, false, false),
            (new() { type = CARD_SR_NUM, valueInt = 1 }, false, true, false),
            (new() { type = CARD_TYPE }, false, false, false),
            (new() { type = CARD_TYPE, options = { 10 } }, false, true, false),
            (new() { type = HERO_GUNNER_LIMITED }, false, false, true),
            (new() { type = HERO_LIMITED }, false, false, false),
            (new() { type = HERO_LIMITED, options = { 40 } }, false, false, true),
        ];
        foreach ((BattleRegulation rule, bool level, bool cards, bool heroes) in cases)
        {
            foreach (bool isOn in new[] { true, false })
            {
                rule.enabled = isOn;
                room.regulationList = new() { regulations = { rule } };
                var item = new CompeInfoItem(room);
                Assert.That(
                    (item.IsFixedCardLevel, item.IsCardLimited, item.IsHeroLimited),
                    Is.EqualTo((level && isOn, cards && isOn, heroes && isOn)),
                    $"{rule.type} {rule.valueInt} {isOn}");
            }
        }
    }
}
