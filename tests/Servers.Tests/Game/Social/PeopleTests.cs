/*
 * Checks how players come upon each other, by name, friend code or recommendation, and what they
 * are told of one another. They ask through clients of their own, and the answers are compared
 * with names and ids that the test knows. Pass moves the clock for the tests of presence and of
 * the daily code. The last test looks from the other side: it plants telling values in one account
 * and searches the answers given to another player for them.
 */
using message;
using packet;
using Protocol;

namespace Servers.Tests;

public sealed class PeopleTests : ServerFixture
{
    /// <summary>
    /// The first string is searched for, and the rest are the names to be found; without a rest,
    /// nobody may be found. "RYE" finds "Wildrye" and "Rye", so neither case nor place in the name
    /// matters, and "%" finds nobody, so it is a plain character and no wildcard.
    /// </summary>
    [TestCase("wild", "Wildrye")]
    [TestCase("RYE", "Wildrye", "Rye")]
    [TestCase("小麥", "黑小麥")]
    [TestCase("nobody")]
    [TestCase("%")]
    public void Players_are_found_by_any_part_of_their_names(string words, params string[] names)
    {
        using TestClient seeker = Player("Seeker"), one = Player("Wildrye"), two = Player("Rye"), three = Connect("SERIAL-THREE").SignUp("黑小麥").LogIn();
        Assert.That(seeker.Ask(new ReqSearchUser { words = words }).profile.Select(static found => found.name), Is.EquivalentTo(names));
    }

    [Test]
    public void A_new_name_is_found_and_the_old_one_is_not()
    {
        using TestClient seeker = Player("Seeker"), player = Player("Before");
        player.Ask(new ReqUpdateProfile { user = new structure.User { name = "After" } });
        Assert.That(seeker.Ask(new ReqSearchUser { words = "before" }).profile, Is.Empty);
        Assert.That(seeker.Ask(new ReqSearchUser { words = "after" }).profile.Single().userId, Is.EqualTo(player.UserId));
    }

    [Test]
    public void Others_see_who_is_here_now_and_when_the_rest_have_left()
    {
        using TestClient mira = Player("Mira"), noor = Player("Noor");
        int LastHere() => mira.Ask(new ReqSearchUser { words = "Noor" }).profile.Single().lastLogin;

        Pass(TimeSpan.FromMinutes(20));
        // Noor has been in for 20 minutes and is still connected, so her last login is given as
        // the present moment. She leaves now, and 20 minutes later the answer is still this
        // moment, not the time of asking.
        long parting = Clock.Now.ToUnixTimeSeconds();
        Assert.That(LastHere(), Is.EqualTo(parting));
        noor.Dispose();
        Pass(TimeSpan.FromMinutes(20));
        Assert.That(LastHere(), Is.EqualTo(parting));
    }

    [Test]
    public void Who_enters_a_friend_code_and_its_owner_follow_each_other_and_a_code_can_be_renewed_once_a_day()
    {
        using TestClient mira = Player("Mira"), noor = Player("Noor");
        string code = mira.Ask(new ReqLogin { userId = mira.UserId }).user!.friendCode;
        AssertRefused(noor, new ReqFriendInvite { friendCode = "NOSUCHCODE" }, Result.ERROR_FRIEND_INVITE_NOT_FOUND);
        AssertRefused(mira, new ReqFriendInvite { friendCode = code }, Result.ERROR_FRIEND_INVITE_INVLID_CODE);
        // Lower case and a leading space do not spoil a code. One entry makes both follows, as the
        // two id lists show.
        Assert.That(noor.Ask(new ReqFriendInvite { friendCode = $" {code.ToLowerInvariant()}" }).followUserProfile!.profile!.userId, Is.EqualTo(mira.UserId));
        Assert.That(mira.Ask(new ReqGetFollowIdList()).followUserId, Is.EqualTo(new[] { noor.UserId }));
        Assert.That(noor.Ask(new ReqGetFollowIdList()).followUserId, Is.EqualTo(new[] { mira.UserId }));

        string next = mira.Ask(new ReqChangeFriendCode()).friendCode;
        Assert.That(next, Is.Not.Empty.And.Not.EqualTo(code));
        AssertRefused(noor, new ReqFriendInvite { friendCode = code }, Result.ERROR_FRIEND_INVITE_NOT_FOUND);
        // A second renewal within the day is answered with an empty code rather than an error.
        Assert.That(mira.Ask(new ReqChangeFriendCode()).friendCode, Is.Empty);
        Pass(TimeSpan.FromHours(25));
        using TestClient later = Connect(mira.Sno);
        later.Authenticate();
        later.LogIn();
        Assert.That(later.Ask(new ReqChangeFriendCode()).friendCode, Is.Not.Empty.And.Not.EqualTo(next));
    }

    [Test]
    public void Who_follows_the_player_is_recommended_first_and_nobody_twice()
    {
        using TestClient mira = Player("Mira"), fan = Player("Fan"), friend = Player("Friend"), other = Player("Other");
        // Fan follows Mira and comes first, Friend is left out because Mira follows him already,
        // and Other comes after; so a limit of 3 yields two.
        fan.Ask(new ReqFollow { userId = mira.UserId });
        mira.Ask(new ReqFollow { userId = friend.UserId });
        ResGetRecommendUser answer = mira.Ask(new ReqGetRecommendUser { limit = 3 });
        Assert.That(
            answer.recommendUser.Select(static found => (found.recommendType, found.profile!.name)), Is.EqualTo(new[] { (5, "Fan"), (3, "Other") }));
    }

    /// <summary>Whatever is asked of another player, nothing comes back that is his alone.</summary>
    [Test]
    public void No_answer_shows_what_belongs_to_another_player_alone()
    {
        using TestClient mira = Player("Mira"), noor = Player("Noor");
        string code = noor.Ask(new ReqLogin { userId = noor.UserId }).user!.friendCode;
        Grant(noor, static account =>
        {
            (account.User.moneyCharge, account.User.moneyFree, account.User.inquiryCode) = (987_654, 876_543, "SECRET-INQUIRY");
        });
        // Puts Noor among Mira's followers, so that the list of followers has her in it.
        noor.Ask(new ReqFollow { userId = mira.UserId });
        Record[] answers =
        [
            mira.Ask(new ReqFollow { userId = noor.UserId }),
            mira.Ask(new ReqUser { userId = noor.UserId }),
            mira.Ask(new ReqGetFriendDeck { followUserId = { noor.UserId } }),
            mira.Ask(new ReqSearchUser { words = "Noor" }),
            mira.Ask(new ReqGetRecommendUser { limit = 3 }),
            mira.Ask(new ReqGetFollowList { limit = 10 }),
            mira.Ask(new ReqGetFollowerList { limit = 10 }),
            mira.Ask(new ReqFriendInvite { friendCode = code }),
            mira.Ask(new ReqGetTweet()),
        ];
        foreach (Record answer in answers)
        {
            // The type at run time has to be passed, since the serializer would otherwise write
            // only the members that Record declares.
            string told = System.Text.Json.JsonSerializer.Serialize(answer, answer.GetType());
            foreach (string secret in new[] { "987654", "876543", "SECRET-INQUIRY", code, noor.Sno })
                Assert.That(told, Does.Not.Contain(secret), answer.GetType().Name);
        }
    }
}
