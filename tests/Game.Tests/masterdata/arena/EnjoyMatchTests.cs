/*
 * Checks which arena of the enjoy match is open now and how many players its rules allow. Begin
 * pins the server clock and keeps its time in _now, and the rows place their opening times around
 * that moment. LoadRules fills the rule table that the arenas consult by themselves, so a test
 * that needs rules calls it before asking.
 */
using Network.WebSocket;

namespace Game.Tests;

public sealed class EnjoyMatchTests
{
    private const int TeamMembers = (int)common.BattleRegulation.RegulationType.TEAM_MEMBERS;
    private TableStage _stage = null!;
    private DateTime _now;

    [SetUp]
    public void Begin()
    {
        _stage = new TableStage();
        // The clock has to be set before _now is read. The cases that miss by a single tick hold
        // only while the server time stands still during a test.
        ServerDateTime.SetServerUnixTime(1_700_017_200);
        _now = ServerDateTime.Now();
    }

    [TearDown]
    public void End()
    {
        // The server time is static and would otherwise reach into later tests.
        ServerDateTime.SetServerUnixTime(0);
        _stage.Dispose();
    }

    /// <summary>
    /// Only TEAM_MEMBERS rules matter for the size: list 1 has another type, list 2 says 2, and
    /// list 3 says 2.5 to tell an exact two from a cut one.
    /// </summary>
    private static void LoadRules() => TableStage.Ready<KyMasterDataArenaCustomRule, KyMasterDataArenaCustomRuleList, KyMasterDataArenaCustomRuleRecord>(
        new() { id = 1, type = 3, param = 2 }, new() { id = 2, type = TeamMembers, param = 2 }, new() { id = 3, type = TeamMembers, param = 2.5f });

    private static KyMasterDataArenaEnjoyMatch Load(params KyMasterDataArenaEnjoyMatchRecord[] rows) =>
        TableStage.Ready<KyMasterDataArenaEnjoyMatch, KyMasterDataArenaEnjoyMatchList, KyMasterDataArenaEnjoyMatchRecord>(rows);

    /// <summary>
    /// Start and end are both now, which still counts as open because both ends belong to the
    /// opening time.
    /// </summary>
    private KyMasterDataArenaEnjoyMatchRecord Arena(int id, int rules) =>
        new() { id = id, start = _now.Ticks, end = _now.Ticks, rule_list = rules };

    // Times are hours since the arena's first opening, and one tick more or less.
    [TestCase(0, 0, 0, 0, true)]
    [TestCase(0, 0, 0, -1, false)]
    [TestCase(0, 0, 240, 0, true)]
    [TestCase(0, 0, 240, 1, false)]
    [TestCase(1, 2, 24, -1, false)]
    [TestCase(1, 2, 24, 0, true)]
    [TestCase(1, 2, 26, 0, true)]
    [TestCase(1, 2, 26, 1, false)]
    [TestCase(7, 24, 168, 0, true)]
    [TestCase(7, 24, 100, 0, false)]
    [TestCase(-7, 24, 100, 0, false)]
    [TestCase(-7, 24, 170, 0, true)]
    [TestCase(1, 24, 100, 0, true)]
    public void Arenas_open_again_and_again(int everyDays, int forHours, int hours, int ticks, bool isOpen)
    {
        // The start lies the given hours and ticks before now. With every 1 and period 2 the arena
        // opens again after 24 hours and closes after 26, that last moment included. With every 7
        // and period 24, hour 100 falls between two openings and hour 168 begins the next. A
        // negative every acts like a positive one: at hour 170 the second opening is two hours
        // old.
        long start = _now.Ticks - hours * TimeSpan.TicksPerHour - ticks;
        KyMasterDataArenaEnjoyMatch arenas = Load(new KyMasterDataArenaEnjoyMatchRecord { id = 4, start = start, end = start + 240 * TimeSpan.TicksPerHour, every = everyDays, period = forHours });
        Assert.That(arenas.CurrentArena(false)?.id, Is.EqualTo(isOpen ? 4 : null));
    }

    [Test]
    public void The_first_open_arena_for_the_teams_size_is_the_current_one()
    {
        LoadRules();
        // All four are open. Arenas 10 and 11 are for two, so table order picks 10; 20 and 21 are
        // not, so 20 is picked.
        KyMasterDataArenaEnjoyMatch arenas = Load(Arena(10, 2), Arena(11, 2), Arena(20, 1), Arena(21, 3));
        Assert.That((arenas.CurrentArena(true)!.id, arenas.CurrentArena(false)!.id), Is.EqualTo((10, 20)));
    }

    [TestCase(10, true, 2)]
    [TestCase(20, false, 3)]
    [TestCase(21, false, 2)]
    [TestCase(99, false, 3)]
    public void Rules_of_an_arena_tell_the_teams_size(int arena, bool is2on2, int members)
    {
        LoadRules();
        // Arena 21 shows that the two answers differ: 2.5 gives two members but is not two on two.
        // Arena 20 has no rule on size and 99 is not in the table, so both get three.
        KyMasterDataArenaEnjoyMatch arenas = Load(Arena(10, 2), Arena(20, 1), Arena(21, 3));
        Assert.That((arenas.Is2on2(arena), arenas.GetTeamMembers(arena)), Is.EqualTo((is2on2, members)));
    }

    [Test]
    public void Without_rules_teams_have_three_players()
    {
        // The arena points to list 2, but no rules are loaded here, so it counts as one for three
        // and is not found for two.
        KyMasterDataArenaEnjoyMatch arenas = Load(Arena(10, 2));
        Assert.That((arenas.CurrentArena(false)!.id, arenas.CurrentArena(true), arenas.GetTeamMembers(10)),
            Is.EqualTo((10, (KyMasterDataArenaEnjoyMatchRecord?)null, 3)));
    }
}
