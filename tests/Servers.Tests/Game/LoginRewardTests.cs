/*
 * Tests the presents tied to days and places: the login streak with its reserved reward, the login
 * campaigns, and a present that opens at one location. Visit is the engine of most tests: it moves
 * the clock, authenticates, logs in and returns the home screen, from which Today, Tomorrow and
 * Campaigns pick what is compared. Because the clock starts on a known weekday and hour, the
 * expected days can be worked out by hand.
 */
using message;
using structure;
using static packet.Result;

namespace Servers.Tests;

/// <summary>The clock begins on a Friday, at nine in the morning of the server's day.</summary>
public sealed class LoginRewardTests : ServerFixture
{
    /// <summary>
    /// The first two are ids of rewards, the other three ids of login campaigns.
    /// </summary>
    private const int Gems10 = 11, BronzeBox = 31, FirstWeek = 1, Comeback = 2, EveryWeek = 3;
    private const double Latitude = 23.5, Longitude = 119.5;

    /// <summary>
    /// Single throws unless exactly one entry matches, so using Today also asserts that this visit
    /// has earned a streak reward.
    /// </summary>
    private static RewardLoginStraight Today(ResGetHighlight home) => home.rewardLoginStraightList.Single(static day => day.isToday);
    private static RewardLoginStraight Tomorrow(ResGetHighlight home) => home.rewardLoginStraightList.Single(static day => !day.isToday);

    private static (int Id, int Day)[] Campaigns(ResGetHighlight home) =>
        [.. home.rewardLoginSerial.Select(static campaign => (campaign.id, campaign.reward_index))];

    /// <summary>
    /// Authenticates after each jump because the old ticket may have expired. With afterDays left
    /// at 0 the clock stands still.
    /// </summary>
    private ResGetHighlight Visit(TestClient player, double afterDays = 0)
    {
        Pass(TimeSpan.FromDays(afterDays));
        player.Authenticate();
        return player.LogIn().Ask(new ReqGetHighlight());
    }

    [Test]
    public void A_day_gives_its_rewards_once_and_ends_at_midnight()
    {
        TestClient player = Player();
        int before = player.Ask(new ReqGetRewardBox()).rewardBoxList.Count;
        ResGetHighlight first = Visit(player);
        Assert.That(first.rewardCnt, Is.EqualTo(before + 3), "the week's, the streak's and the campaign's");

        // Nine o'clock plus 14.9 hours is 23:54, still the same day, so nothing is added and only
        // tomorrow's entry is listed. Another 0.2 hours lead to 00:06, and the streak becomes 2.
        ResGetHighlight evening = Visit(player, afterDays: 14.9 / 24);
        Assert.That(evening.rewardCnt, Is.EqualTo(first.rewardCnt));
        Assert.That(evening.rewardLoginStraightList.Select(static day => day.isToday), Is.EqualTo(new[] { false }));
        Assert.That(Today(Visit(player, afterDays: 0.2 / 24)).count, Is.EqualTo(2));
    }

    /// <summary>
    /// One day later the streak goes on to 2; three days later it is broken and starts at 1. The
    /// reserved box is given in both cases.
    /// </summary>
    [TestCase(1, 2)]
    [TestCase(3, 1)]
    public void The_reserved_reward_is_given_whether_or_not_the_streak_holds(int daysLater, int streak)
    {
        TestClient player = Player();
        RewardLoginStraight next = Tomorrow(Visit(player));
        Assert.That(next.reserveRewardId, Is.EqualTo(Gems10));
        // Without a choice the next reward would be Gems10; index 2 exchanges it for BronzeBox.
        player.Ask(new ReqReserveLoginReward { rewardLoginStraightId = next.rewardLoginStraightId, rewardIndex = 2 });

        RewardLoginStraight today = Today(Visit(player, daysLater));
        Assert.That((today.reserveRewardId, today.count, today.rewardLoginStraightId), Is.EqualTo((BronzeBox, streak, streak)));
        Assert.That(player.Ask(new ReqGetRewardBox()).rewardBoxList.Count(static present => present.rewardId == BronzeBox), Is.EqualTo(1));
    }

    /// <summary>
    /// After the first visit the next day is 2, so 7 is too far ahead, and for day 2 the indexes 3
    /// and -2 lie outside the choices.
    /// </summary>
    [TestCase(7, 0)]
    [TestCase(2, 3)]
    [TestCase(2, -2)]
    public void Only_a_choice_of_the_next_day_can_be_reserved(int day, int index)
    {
        TestClient player = Player();
        Visit(player);
        AssertRefused(player, new ReqReserveLoginReward { rewardLoginStraightId = day, rewardIndex = index }, ERROR_BAD_PARAMERTER);
    }

    [Test]
    public void Campaigns_follow_each_other_and_still_come_round_in_five_years()
    {
        TestClient player = Player();
        for (int day = 0; day < 16; day++)
        {
            // Math.Min gives 0 for the first visit and 1 for the later ones, so the player comes
            // on 16 days in a row. Days 0 to 6 belong to the first campaign; from day 7 on the
            // weekly one restarts its index, so day 10 has index 3.
            ResGetHighlight home = Visit(player, afterDays: Math.Min(day, 1));
            Assert.That(Campaigns(home), Is.EqualTo(new[] { (day < 7 ? FirstWeek : EveryWeek, day % 7) }), $"day {day}");
            // Counted from a Friday, days 3 and 10 are Mondays.
            Assert.That(home.rewardLoginIdList, Has.Count.EqualTo(day is 0 or 3 or 10 ? 1 : 0), "at first, and on Mondays");
            Assert.That(Today(home).count, Is.EqualTo(day + 1));
        }
        ResGetHighlight late = Visit(player, afterDays: 5 * 365);
        Assert.That(Campaigns(late), Is.EqualTo(new[] { (Comeback, 0) }));
        Assert.That((late.rewardLoginIdList.Count, Today(late).count), Is.EqualTo((1, 1)));
    }

    [Test]
    public void The_present_of_a_place_is_given_there_alone_and_once()
    {
        TestClient player = Player();
        long id = player.Ask(new ReqGetRewardBox()).rewardBoxGpsList.Single().id;
        ReqOpenRewardBox At(double latitude, double longitude) =>
            new() { rewardBoxIdList = { id }, latitude = latitude, longitude = longitude };

        // Zero coordinates and NaN are refused as no usable location, before any question of
        // distance.
        AssertRefused(player, At(0, 0), ERROR_GPS_LOCATION);
        AssertRefused(player, At(double.NaN, Longitude), ERROR_GPS_LOCATION);
        // A degree of latitude is about 111 km, so 0.005 is some 555 m and too far, while 0.004 is
        // some 445 m and accepted. The limit lies between them.
        AssertRefused(player, At(Latitude + 0.005, Longitude), ERROR_GPS_RANGE);
        ResOpenRewardBox opened = player.Ask(At(Latitude + 0.004, Longitude));
        Assert.That(opened.rewardBoxIdList, Is.EqualTo(new[] { id }));
        Assert.That(opened.rewardOverwrite!.heroGachaTicketInfo, Has.Count.EqualTo(1));
        AssertRefused(player, At(Latitude, Longitude), ERROR_ALREADY_RECIEVED);
        Assert.That(player.Ask(new ReqGetRewardBox()).rewardBoxGpsList, Is.Empty);
    }
}
