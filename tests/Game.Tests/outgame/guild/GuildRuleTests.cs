using Main.CacheData;
using Main.Community.UserGuild;
using Network.WebSocket;
using structure;
using static structure.Guild;
using static Vandrix.TEXT_ID_MAIN;

namespace Game.Tests;

/// <summary>What the guilds' screens make of the records, in the home scene.</summary>
public sealed class GuildRuleTests
{
    private Collector _player = null!;

    private static List<Guild> Own => ObservableUserData.User!.guildList;

    [SetUp]
    public void ComeHome() => _player = new Collector();

    [TearDown]
    public void Leave() => _player.Dispose();

    [Test]
    public void The_main_guild_comes_first_then_the_oldest_and_free_places_fill_the_list()
    {
        Own.AddRange([new() { guildId = 1, openDate = 300 }, new() { guildId = 2, openDate = 200, isMainGuild = true }]);
        GuildUtility.SortMyGuildList();
        Assert.That(Rows(), Is.EqualTo(new[] { 2, 1, 0 }));
        Own.AddRange([new() { guildId = 3, openDate = 100 }, new() { guildId = 4, openDate = 250 }]);
        GuildUtility.SortMyGuildList();
        Assert.That(Rows(), Is.EqualTo(new[] { 2, 3, 4, 1 }), "more than there are places for are all shown");

        static IEnumerable<int> Rows() =>
            GuildUtility.GetGuildNoButtonList(EGuildNoButtonComponentType.MyGuild).Select(static row => row.GuildInfo?.guildId ?? 0);
    }

    [Test]
    public void Tags_tell_whom_a_guild_takes()
    {
        GuildConditionTag tag = GuildMenuManager.Instance.m_viewTop.m_conditionTag;
        Assert.That(
            new (JoinType, BattleRank)[]
            {
                (JoinType.FREE, BattleRank.BATTLE_RANK_F),
                (JoinType.APPROVAL, BattleRank.BATTLE_RANK_F),
                (JoinType.FREE, BattleRank.BATTLE_RANK_B),
                (JoinType.APPROVAL, BattleRank.BATTLE_RANK_B),
                (JoinType.STOP, BattleRank.BATTLE_RANK_B),
            }.Select(Shown),
            Is.EqualTo(new[]
            {
                Text(TX_GUILD_CREATE_CONDITION_FREE),
                Text(TX_GUILD_CREATE_CONDITION_APPROVAL),
                "B" + Text(TX_GUILD_CREATE_CONDITION_RANK),
                $"B{Text(TX_GUILD_CREATE_CONDITION_RANK)}, {Text(TX_GUILD_CREATE_CONDITION_APPROVAL)}",
                Text(TX_GUILD_CREATE_CONDITION_STOP),
            }));

        static string Text(TEXT_ID_MAIN id) => KyMasterDataText.GetText(id);

        string Shown((JoinType Type, BattleRank Rank) terms)
        {
            tag.SetData(new Guild { joinType = terms.Type, joinRank = (int)terms.Rank });
            return tag.m_goTag2.ActiveSelf ? $"{tag.m_txtTag1.Text}, {tag.m_txtTag2.Text}" : tag.m_txtTag1.Text;
        }
    }

    /// <summary>After any other failure, a lost answer among them, what was asked may still be open, and its row stays.</summary>
    [TestCase(packet.Result.ERROR_GUILD_ALREADY_CANCEL_ENTRY, true)]
    [TestCase(packet.Result.ERROR_GUILD_DISSOLVED, true)]
    [TestCase(packet.Result.ERROR_NOT_PERMISSION, false)]
    [TestCase(packet.Result.ERROR_GUILD_MEMBER_CAPACITY_OVER, false)]
    public void Only_some_refusals_say_that_a_thing_is_decided(packet.Result code, bool isSettled)
    {
        Assert.That(GuildUtility.IsSettled(new ResultException(code)), Is.EqualTo(isSettled));
        Assert.That(GuildUtility.IsSettled(new TimeoutException()), Is.False);
    }
}
