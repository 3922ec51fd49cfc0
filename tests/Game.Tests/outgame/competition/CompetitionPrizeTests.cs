using common;
using Main.Competition;
using Main.Windows;
using message;
using static common.CompetitionTeam;
using static Main.Competition.CompePrizeItem.ECompePrizeItemType;
using static Vandrix.TEXT_ID_MAIN;

namespace Game.Tests;

/// <summary>What a competition's screens tell of its prizes, and the window for the gems of campaigns.</summary>
public sealed class CompetitionPrizeTests : CompetitionFixture
{
    private const int BestAttacker = 501, MostKills = 401, Unknown = 9999;

    private static CompeTopState StateOf(CompetitionRoom room, params CompeMemberProfile[] members)
    {
        var answer = new ResGetCompetitionInfo { room = room };
        answer.memberList.AddRange(members);
        var state = new CompeTopState();
        state.Init(answer, CompeUserStatus.STATUS_NONE);
        return state;
    }

    private static CompetitionRoom RoomWith(params (int Id, int RewardIndex)[] prizes)
    {
        CompetitionRoom room = Room(1, -200);
        room.createUserId = 7;
        room.rewardList.AddRange(prizes.Select(static prize => new CompetitionReward { id = prize.Id, rewardIndex = prize.RewardIndex }));
        return room;
    }

    [Test]
    public void Winners_are_shown_under_the_prizes_that_all_can_be_told_of()
    {
        CompetitionRoom room = RoomWith(
            (MostKills, 0), (ForWins, 1), (BestAttacker, 0), (ForTheBest, 2), (ForWinning, 1), (ForJoining, 0), (Unknown, 0));
        var result = new ResGetCompetitionResult
        {
            winTeam = TEAM_RED,
            prizeWinnerList =
            {
                new CompePrizeWinner
                {
                    reward = new() { id = ForTheBest, rewardIndex = 2 },
                    member = new() { userId = 5, name = "Noor", mainHeroId = 1010, team = TEAM_BLUE },
                },
                new CompePrizeWinner { reward = new() { id = BestAttacker, rewardIndex = 1 }, member = new() { userId = 5, name = "Noor" } },
            },
        };
        Menus.ShowPrizeWinners(aIsStack: true, result, StateOf(room, new CompeMemberProfile { userId = 7, name = "Olga" }));
        Player.Walk("until CompePrizeWinnersView/Noor\nwait 20");
        Assert.That(Menus.m_viewPrizeWinners.m_ownerProfile.txtName.Text, Is.EqualTo("Olga"));

        string red = Text(TX_COMPE_PRIZE_WINNER_RED_TEAM), all = Text(TX_COMPE_PRIZE_WINNER_ALL);
        Assert.That(
            Menus.m_viewPrizeWinners.m_prizeWinnerList.DataSource
                .Select(static row => (row.Type, row.CompeReward?.id ?? 0, row.Title + row.WinnerName, row.Team)),
            Is.EqualTo(new[]
            {
                (Title, 0, Text(TX_COMPE_PRIZE_BASIC), TEAM_NONE), (Reward, ForJoining, all, TEAM_NONE), (Reward, ForWinning, red, TEAM_NONE),
                (Title, 0, Text(TX_COMPE_PRIZE_TOP), TEAM_NONE), (Reward, ForTheBest, "Noor", TEAM_BLUE),
                (Title, 0, Text(TX_COMPE_PRIZE_ROLE_TOP), TEAM_NONE), (RewardNoWinner, BestAttacker, "", TEAM_NONE),
                (Title, 0, Text(TX_COMPE_PRIZE_SPECIAL), TEAM_NONE), (RewardNoWinner, MostKills, "", TEAM_NONE),
            }));
    }

    [Test]
    public void Terms_show_the_prizes_in_their_groups_and_only_their_organiser_changes_the_comment()
    {
        CompetitionRoom room = RoomWith((ForWins, 1), (Unknown, 0), (ForJoining, 2));
        CompeDetailView terms = Menus.m_viewDetail;
        Menus.ShowDetail(aIsStack: true, StateOf(room));
        Player.Walk("until CompeDetailView/Rules\nwait 20");
        Assert.That(
            terms.m_prizeList.DataSource.Select(static row => row.Title + row.SelectedReward?.RewardId),
            Is.EqualTo(new[]
            {
                Text(TX_COMPE_PRIZE_BASIC), $"{KyMasterDataCompeReward.GetRecordById(ForJoining)!.reward03}",
                Text(TX_COMPE_PRIZE_PERSONAL), $"{KyMasterDataCompeReward.GetRecordById(ForWins)!.reward02}",
            }));
        Assert.That(
            (terms.m_ownerProfile.SceneObject.ActiveSelf, terms.m_goGuild.ActiveSelf, terms.m_btnComment.SceneObject.ActiveInHierarchy),
            Is.EqualTo((false, false, false)), "the organiser has left, and no guilds meet");

        Player.Walk("tap ButtonClose\nwait 45");
        room.createUserId = MyId;
        Menus.ShowDetail(aIsStack: true, StateOf(room));
        Player.Walk("tap Comment/Edit/Button\nuntil InputComment");
    }

    [TestCase("tap BmCompetitionRewardWindow/Next")]
    [TestCase("key Escape")]
    public void Gems_of_campaigns_are_told_one_by_one(string next)
    {
        bool isClosed = false;
        WindowsManager.Instance.Show<BmCompetitionRewardWindow, List<structure.BmCompetitionReward>>(
            [new() { id = 1, bitMoney = 10 }, new() { id = 1, bitMoney = 20, bitMoneyTotal = 999_990 }], () => isClosed = true);
        BmCompetitionRewardWindow window = WindowsManager.Instance.Get<BmCompetitionRewardWindow>()!;
        Player.Walk("until BmCompetitionRewardWindow/Next\nwait 20");
        Assert.That((window.txtRewardInfo.Text[..2], window.txtBmRemaining.Text, window.txtBmLimit.Text),
            Is.EqualTo(("10", "999,990", "1,000,000")));
        Player.Walk($"{next}\nwait 30");
        Assert.That((window.txtRewardInfo.Text[..2], window.txtBmRemaining.Text, isClosed), Is.EqualTo(("20", "0", false)));
        Player.Walk("tap BmCompetitionRewardWindow/ButtonClose\ngone BmCompetitionRewardWindow\nwait 5");
        Assert.That(isClosed);
    }
}
