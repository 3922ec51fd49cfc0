/*
 * Times searching, recommending, opening a full guild and paging through its posts against a store
 * with many guilds. Run signs up one player through a DirectClient, has Fill write the data
 * straight into the store, and then sends the requests as that player. A single seeded Random
 * makes the names in Fill and afterwards the search words and page offsets, so the order of its
 * calls affects what a seed produces.
 */
using message;
using packet;
using Protocol;
using Servers;
using Servers.Game;
using Servers.Storage;
using structure;

namespace Game.Bench;

/// <summary>
/// What the servers need for a page of guilds, for a full guild, and for a page of its time line, when there are many of all.
/// </summary>
internal static class GuildBench
{
    private const int FullGuild = 100;
    private static readonly string[] s_words =
        ["harbour", "kite", "flyers", "lantern", "geese", "salt", "bobbin", "choir", "tide", "watch"];

    public static void Run(Arguments arguments)
    {
        int guilds = arguments.Number("guilds", 100_000), posts = arguments.Number("posts", 100_000);
        var chance = new Random(arguments.Number("seed", 1));
        using var servers = new LocalServers();
        using var client = new DirectClient(servers.Game);
        ResCreateUser user = client.Ask(new ReqCreateUser { sno = $"{Guid.NewGuid():N}", name = "Bench", iconNo = 1 }).resCreateUser!;
        (client.Session.userId, client.Session.ticket) = (user.userId, user.ticket);
        GuildEntry own = null!;
        // Fill's result leaves the action through the captured variable; the requests below need
        // its id, so this has to come first.
        servers.Game.Run(call => own = Fill(call, user.userId, guilds, posts, chance));

        (double Median, double Worst) Time(Func<IMessage<Rpc>> request) => Timing.Measure(() => client.Ask(request()));
        // A name has two words drawn from ten, so a given word is in 1 - 0.9 * 0.9 = 19 % of them,
        // about 19,000 of 100,000 guilds.
        var search = Time(() => new ReqSearchGuild { searchStr = s_words[chance.Next(s_words.Length)] });
        var recommended = Time(static () => new ReqGetRecommendGuild());
        var info = Time(() => new ReqGetGuildInfo { guildId = own.Id });
        // Next yields 0 to posts - 1, so the offsets run from 1 to 100,000 by default and pages
        // come from all over the time line.
        var page = Time(() => new ReqGetGuildTweet { guildId = own.Id, offsetId = chance.Next(posts) + 1 });
        Console.WriteLine(
            $"guilds={guilds} posts={posts} search_ms={search.Median:0.00} search_p99_ms={search.Worst:0.00} " +
            $"recommended_ms={recommended.Median:0.00} full_guild_ms={info.Median:0.00} full_guild_p99_ms={info.Worst:0.00} " +
            $"time_line_ms={page.Median:0.00} time_line_p99_ms={page.Worst:0.00}");
    }

    /// <returns>the player's guild, which is full and has all the posts</returns>
    private static GuildEntry Fill(Call call, int player, int guilds, int posts, Random chance)
    {
        // These accounts are shared: they fill the player's guild, write its posts and are the
        // masters of the other guilds.
        int[] people = [.. Enumerable.Range(0, FullGuild).Select(i => call.Accounts.Add($"member {i}",
            new User { name = $"Member {i}", iconNo = 1 }).Id)];
        GuildEntry Found(string name, int master) => call.Store.Guilds.Add(new GuildEntry
        {
            Name = name,
            ShortName = "GB",
            Description = "",
            Notice = "",
            IconId = 1,
            JoinType = Guild.JoinType.FREE,
            JoinRank = BattleRank.BATTLE_RANK_F,
            HidesMembers = false,
            Master = master,
            Founded = call.Now,
        });

        GuildEntry own = Found("Bench", player);
        // The player takes the place of the first account, which makes 99 + 1 = 100 members,
        // exactly FullGuild.
        foreach (int member in people.Skip(1).Append(player))
            call.Store.GuildTies.Put(new GuildTie(own.Id, member, TieState.Joined, call.Now));
        for (int i = 0; i < posts; i++) call.Store.GuildPosts.Add(own.Id, 0, people[i % FullGuild], call.Now, "Who sings along?");
        for (int i = 0; i < guilds; i++)
        {
            // The number at the end keeps names distinct when the same two words are drawn again.
            // Masters go round the 100 accounts, so by default each has 1,000 guilds.
            GuildEntry guild =
                Found($"{s_words[chance.Next(s_words.Length)]} {s_words[chance.Next(s_words.Length)]} {i}", people[i % FullGuild]);
            // The master is tied to the guild as well, and is the one member it gets here.
            call.Store.GuildTies.Put(new GuildTie(guild.Id, guild.Master, TieState.Joined, call.Now));
        }
        return own;
    }
}
