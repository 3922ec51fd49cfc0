/*
 * Starts servers of its own with IsCrowded on and checks that a new player at once has friends, a
 * full guild, news and improved cards to look at, with names and descriptions of the expected full
 * length.
 */
using message;
using structure;

namespace Servers.Tests;

/// <summary>The crowd in which every screen can be seen full.</summary>
public sealed class CrowdTests : ServerFixture
{
    [Test]
    public void A_new_player_finds_hundreds_of_others_with_the_longest_permitted_texts()
    {
        using var servers = new MemoryServers(Settings with { IsCrowded = true }, Rooms, Clock);
        TestClient player = new TestClient(servers.Sockets, Addresses, "SERIAL0001").SignUp("Mira").LogIn();
        new TestClient(servers.Sockets, Addresses, "SERIAL0002").SignUp("Noor");        // gets a crowd of her own beside it

        // The limit of 1000 lies well above the 200 expected, so the count shows the size of the
        // crowd and not the limit.
        List<UserFollowProfile> friends = player.Ask(new ReqGetFollowList { limit = 1000 }).userFollowProfile;
        Assert.That(friends, Has.Count.EqualTo(200));
        Assert.That(friends.Select(static friend => friend.profile!.name), Is.Unique.And.All.Length.EqualTo(12));

        Guild own = player.Ask(new ReqGetGuildList()).guildList.First(static guild => guild.isQueueRequest);
        Guild whole = player.Ask(new ReqGetGuildInfo { guildId = own.guildId }).guildInfo!;
        // As many members as memberCapacity means that the guild has no place left.
        Assert.That((whole.name.Length, whole.description.Length, whole.members.Count), Is.EqualTo((20, 140, whole.memberCapacity)));
        Assert.That(player.Ask(new ReqGetTweet()).tweetInfo, Is.Not.Empty);
        Assert.That(player.Ask(new ReqGetCardList()).card, Has.All.Property("limitBreak").GreaterThan(0));
    }
}
