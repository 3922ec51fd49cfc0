/*
 * Times the requests of a time line against a server filled with random players, follows and
 * posts. Run lets Populate write them in steps, then creates one more player, whose id and ticket
 * go into the client's session, and measures each request as that player. Populate needs its
 * order: follows and posts pick ids at random out of the range that the players have got, so the
 * players must exist before. One Random runs through filling and requests, so the seed decides on
 * the choices of both.
 */
using message;
using packet;
using Protocol;
using Servers;
using Servers.Game;
using Servers.Storage;
using structure;

namespace Game.Bench;

/// <summary>The pages of a time line, and the lists and searches of players, among 100,000 accounts and a million posts.</summary>
internal static class TimeLineBench
{
    private const int Tags = 8, AccountsInStep = 20_000, PostsInStep = 100_000;

    private static readonly string[] s_names = ["Kai", "Mira", "Sora", "Tomo", "Lin", "Ada", "Noa", "Rye", "Wren", "Iris", "Bo", "Juno"];
    private static readonly string[] s_words =
    [
        "Good evening, everybody!", "Who is up for a few battles tonight?", "At last, rank C!", "今天的對戰真精彩！", "有人要一起打嗎？",
        "Does anybody know a good deck for a tank? Mine falls asleep all the time, and I have tried every card that I own by now.",
    ];

    public static void Run(Arguments arguments)
    {
        int accounts = arguments.Number("accounts", 100_000), posts = arguments.Number("posts", 1_000_000);
        int follows = arguments.Number("follows", 100);
        var chance = new Random(arguments.Number("seed", 1));
        using var servers = new LocalServers();
        int first = Populate(servers.Game, accounts, posts, follows, chance);

        // The reader follows as many as anybody can, among them those who write the most.
        using var client = new DirectClient(servers.Game);
        ResCreateUser user = client.Ask(new ReqCreateUser { sno = $"{Guid.NewGuid():N}", name = "Bench", iconNo = 1 }).resCreateUser!;
        (client.Session.userId, client.Session.ticket) = (user.userId, user.ticket);
        servers.Game.Run(call =>
        {
            // The first players are the ones AddPosts favours: with 100,000 accounts the first
            // 1,000 write half of the posts, and the 500 followed here are among them.
            for (int i = 0; i < 500 && i < accounts; i++) call.Store.Follows.Add(user.userId, first + i, i % 10 == 0, call.Now);
        });

        (double Median, double Worst) Time(Func<IMessage<Rpc>> request) => Timing.Measure(() => client.Ask(request()));
        var page = Time(static () => new ReqGetTweet());
        var deep = Time(() => new ReqGetTweet { offsetId = chance.Next(1, posts) });
        var tagged = Time(() => new ReqGetTweet { hashTag = chance.Next(Tags) + 1 });
        var search = Time(() => new ReqSearchUser { words = s_names[chance.Next(s_names.Length)] });
        var followers = Time(static () => new ReqGetFollowerList { limit = 30 });
        var recommended = Time(static () => new ReqGetRecommendUser { limit = 3 });
        Console.WriteLine(
            $"accounts={accounts} posts={posts} page_ms={page.Median:0.00} page_p99_ms={page.Worst:0.00} deep_page_ms={deep.Median:0.00} " +
            $"deep_page_p99_ms={deep.Worst:0.00} tag_page_ms={tagged.Median:0.00} search_ms={search.Median:0.00} " +
            $"followers_ms={followers.Median:0.00} recommended_ms={recommended.Median:0.00}");
    }

    /// <returns>the first player's id; the others have the next ones</returns>
    public static int Populate(GameServer server, int accounts, int posts, int follows, Random chance)
    {
        int first = 0;
        // AddPlayers returns the first id of its own step; less done, that is the first id of all.
        // The second step returns first + 20,000 with done at 20,000. This holds only while ids
        // are given out without gaps.
        for (int done = 0; done < accounts; done += AccountsInStep)
            server.Run(call => first = AddPlayers(call, Math.Min(AccountsInStep, accounts - done), chance) - done);
        for (int done = 0; done < accounts; done += AccountsInStep)
            server.Run(call => AddFollows(call, first, accounts, done, Math.Min(AccountsInStep, accounts - done), follows, chance));
        for (int done = 0; done < posts; done += PostsInStep)
            server.Run(call => AddPosts(call, first, accounts, Math.Min(PostsInStep, posts - done), chance));
        return first;
    }

    /// <returns>the first one's id</returns>
    private static int AddPlayers(Call call, int count, Random chance)
    {
        int first = 0;
        for (int i = 0; i < count; i++)
        {
            string name = $"{s_names[chance.Next(s_names.Length)]}{chance.Next(10_000)}";
            Account account = call.Accounts.Add($"{Guid.NewGuid():N}", new User
            {
                name = name,
                iconNo = 101 + chance.Next(60),
                mainHeroId = 1010 + 10 * chance.Next(5),
                battleRank = (BattleRank)chance.Next(12),
                exp = chance.Next(20_000),
                lastLogin = call.Now - chance.Next(14 * 24 * 3600),
            });
            call.Store.PlayerNames.Put(account.Id, name);
            if (first == 0) first = account.Id;
        }
        return first;
    }

    /// <summary>
    /// Makes follows / 10 tries for each player: ten with the default of 100, none below 10. A try
    /// that hits the player or someone already followed is dropped, so a player can end with fewer.
    /// </summary>
    private static void AddFollows(Call call, int first, int accounts, int from, int count, int follows, Random chance)
    {
        for (int i = from; i < from + count; i++)
            for (int n = 0; n < follows / 10; n++)
            {
                int other = first + chance.Next(accounts);
                if (other != first + i && !call.Store.Follows.Has(first + i, other))
                    call.Store.Follows.Add(first + i, other, n == 0, call.Now);
            }
    }

    /// <summary>A hundredth of the players write half of the posts. Every fourth post is a reply.</summary>
    private static void AddPosts(Call call, int first, int accounts, int count, Random chance)
    {
        // Starts at 0 in each step, so a step's first post is no reply and replies stay within
        // their step.
        long last = 0;
        for (int i = 0; i < count; i++)
        {
            // Next(2) tosses a coin between the first hundredth and everybody. Max keeps the range
            // from being empty below 100 accounts.
            int author = first + chance.Next(chance.Next(2) == 0 ? Math.Max(1, accounts / 100) : accounts);
            bool isReply = last != 0 && i % 4 == 0;
            // Dates rise by one with each post of a step and end one before Now.
            int date = call.Now - (count - i);
            // Only posts that are no replies get a tag: i = 3, 6 and 9 do, 12 is a reply and does
            // not.
            Post post = call.Store.Posts.Add(
                author, isReply ? last : 0, date, s_words[chance.Next(s_words.Length)], isReply || i % 3 != 0 ? [] : [chance.Next(Tags) + 1]);
            // A reply never becomes the target, so no reply answers a reply: i = 4 and i = 8
            // answer the posts at 3 and 7.
            if (!isReply) last = post.Id;
        }
    }
}
