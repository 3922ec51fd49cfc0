using message;
using static packet.Result;

namespace Servers.Tests;

/// <summary>A player calls another back by a link.</summary>
public sealed class ComebackTests : ServerFixture
{
    private static ReqUrlSchemeStart LinkOf(TestClient caller) =>
        new() { characterCode = caller.Ask(new ReqIssueInviteCharacterCode()).characterCode };

    private void Return(TestClient player, int afterDays)
    {
        Pass(TimeSpan.FromDays(afterDays));
        player.Authenticate();
        player.LogIn();
    }

    [Test]
    public void A_link_rewards_who_has_been_away_once_for_each_return()
    {
        const int VisitsMission = 241;
        TestClient away = Player("Odo"), caller = Player();
        ReqUrlSchemeStart link = LinkOf(caller);
        AssertRefused(away, link, ERROR_INVITE_COMEBACK_NOT_COVERD);

        for (int round = 0; round < 2; round++)
        {
            Return(away, afterDays: 15);
            away.Ask(link);
            AssertRefused(away, link, ERROR_INVITE_COMEBACK_ALREADY_DISTRIBUTED);
            Assert.That(away.Ask(new ReqGetHighlight()).comebackRewardIdList, Has.Count.EqualTo(1));
            Assert.That(away.Ask(new ReqGetHighlight()).comebackRewardIdList, Is.Empty);
        }

        Return(caller, afterDays: 0);
        int visits = caller.Ask(new ReqGetMissionList()).mission.Find(static mission => mission.missionId == VisitsMission)!.total;
        Assert.That(visits, Is.EqualTo(1), "the days on which the link was answered are none of the caller's");
    }

    [Test]
    public void A_link_is_refused_when_it_is_ones_own_names_nobody_or_comes_too_late()
    {
        TestClient away = Player("Odo");
        ReqUrlSchemeStart link = LinkOf(Player());
        Return(away, afterDays: 15);
        AssertRefused(away, LinkOf(away), ERROR_INVITE_COMEBACK_MY_CODE);
        foreach (string code in (string[])["", "7", "-1", "x' OR 1", "99999999999999"])
            AssertRefused(away, new ReqUrlSchemeStart { characterCode = code }, ERROR_INVITE_COMEBACK_INVLID_CODE);

        Return(away, afterDays: 8);
        AssertRefused(away, link, ERROR_INVITE_COMEBACK_NOT_COVERD);
    }

    [Test]
    public void Only_who_has_company_is_asked_to_call_somebody_back()
    {
        const int CallBackMission = 251;
        TestClient founder = Player();
        int guild = Guilds.GuildFixture.Found(founder, "Harbour Choir").guildId;
        for (int day = 0; day < 12; day++)
        {
            Return(founder, afterDays: 1);
            foreach (structure.Mission done in founder.Ask(new ReqGetMissionList()).mission.Where(static mission => mission.isCompleted))
                founder.Ask(new ReqTakeMissionReward { mission = done });
        }
        Assert.That(IsAsked(), Is.False, "alone in the guild");
        Player("Odo").Ask(new ReqJoinGuild { guildId = guild });
        Assert.That(IsAsked(), Is.True);

        bool IsAsked() => founder.Ask(new ReqGetMissionList()).mission.Exists(static mission => mission.missionId == CallBackMission);
    }
}
