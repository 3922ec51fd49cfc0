using message;
using structure;

namespace Servers.Tests.Guilds;

/// <summary>A guild with its master, and others who stand to it in every way.</summary>
public abstract class GuildFixture : ServerFixture
{
    protected TestClient Master { get; private set; } = null!;
    protected int GuildId { get; private set; }

    [SetUp]
    public void Found()
    {
        Master = Player("Mira");
        GuildId = Found(Master, "Harbour Choir").guildId;
    }

    protected internal static Guild Found(TestClient founder, string name, Guild.JoinType joinType = Guild.JoinType.FREE) =>
        founder.Ask(new ReqCreateGuild { guild = new Guild { name = name, shortName = "HC", joinType = joinType, iconId = 1 } }).guild!;

    protected static Guild Info(TestClient player, int guild) => player.Ask(new ReqGetGuildInfo { guildId = guild }).guildInfo!;

    protected ReqEditGuild Edition(Guild.JoinType joinType = Guild.JoinType.FREE) => new()
    {
        guildId = GuildId,
        name = "Harbour Choir",
        shortName = "HC",
        joinType = (int)joinType,
        iconId = 1,
    };

    /// <summary>A player who joins the guild as it is: at once, or with a request.</summary>
    protected TestClient Joiner(string name)
    {
        TestClient player = Player(name);
        player.Ask(new ReqJoinGuild { guildId = GuildId });
        return player;
    }
}
