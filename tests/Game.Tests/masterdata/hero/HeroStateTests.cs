/*
 * Tests how states are looked up in a hero's own rows first and in the common rows after that.
 * Begin puts both kinds of asset on the stage and creates the table, which loads the common rows
 * by itself as the stage steps. A hero's own rows come only after RequestLoad or a StateLoad
 * routine, and further steps. While such a load runs the table is not ready.
 */
namespace Game.Tests;

/// <summary>Each hero's own states, and those that all share.</summary>
public sealed class HeroStateTests
{
    private const string Name = "MasterData/vdx_Param_Hero_State";
    /// <summary>
    /// Rows name a state by its text, while lookups take the hash of that text.
    /// </summary>
    private static readonly int s_idle = Animator.StringToHash("Idle"), s_attack = Animator.StringToHash("Attack");

    private TableStage _stage = null!;
    private KyMasterDataHeroState _table = null!;

    [SetUp]
    public void Begin()
    {
        _stage = new TableStage();
        // 0001 holds the common rows and 0007 those of hero 7. Attack stands twice in 0007, and
        // the first row, with move 7, is the one found.
        Put("0001", ("Idle", 1), ("Attack", 1));
        Put("0007", ("Attack", 7), ("Attack", 8));
        _table = new SceneObject("Table").AddComponent<KyMasterDataHeroState>();
    }

    [TearDown]
    public void End() => _stage.Dispose();

    private void Put(string hero, params (string State, int Move)[] rows) =>
        _stage.Put(Name + hero, new KyMasterDataHeroStateList { recordList = [.. rows.Select(static row => new KyMasterDataHeroStateRecord { state = row.State, move_type = row.Move })] });

    private static int? MoveOf(int hero, int state) => KyMasterDataHeroState.GetById(hero, state)?.move_type;

    [Test]
    public void Own_rows_go_before_the_common_ones()
    {
        Assert.That((_table.IsReady(), MoveOf(7, s_idle)), Is.EqualTo((false, (int?)null)));
        _stage.Step(5);
        Assert.That((_table.IsReady(), MoveOf(7, s_attack), KyMasterDataHeroState.GetStateDic(7)),
            Is.EqualTo((true, (int?)1, (KyMasterDataHeroStateList?)null)), "nobody has asked for them");
        KyMasterDataHeroState.RequestLoad(7);
        KyMasterDataHeroState.RequestLoad(7);
        _stage.Step(5);
        // Attack is hero 7's own, Idle is missing there and falls back to the common row, and hash
        // 5 is in neither list. Hero 8 was not requested and gets the common Attack.
        Assert.That((MoveOf(7, s_attack), MoveOf(7, s_idle), MoveOf(7, 5), MoveOf(8, s_attack)),
            Is.EqualTo(((int?)7, (int?)1, (int?)null, (int?)1)));
        Assert.That(KyMasterDataHeroState.GetStateDic(7)!.recordList, Has.Count.EqualTo(2));
    }

    [Test]
    public void Hero_without_rows_of_its_own_fights_with_the_common_ones()
    {
        _stage.Step(5);
        KyMasterDataHeroState.RequestLoad(8);
        KyMasterDataHeroState.RequestLoad(7);
        _stage.Step(10);
        // Hero 8 has no asset yet, so its list holds the two common rows instead of staying null,
        // and the failed load does not block hero 7 behind it.
        Assert.That((_table.IsReady(), KyMasterDataHeroState.GetStateDic(8)!.recordList.Count, KyMasterDataHeroState.GetStateDic(7)!.recordList[0].move_type), Is.EqualTo((true, 2, 7)),
            "whoever waits for the rows goes on, and the next hero is loaded");
        Put("0008", ("Attack", 8));
        KyMasterDataHeroState.RequestLoad(8);
        _stage.Step(5);
        Assert.That(MoveOf(8, s_attack), Is.EqualTo(8), "asked again, it is looked for again");
    }

    [Test]
    public void Whoever_waits_gets_the_rows_whatever_becomes_of_the_first_who_asked()
    {
        _stage.Step(5);
        KyMasterDataTextLoader first = new SceneObject("First").AddComponent<KyMasterDataTextLoader>(), second = new SceneObject("Second").AddComponent<KyMasterDataTextLoader>();
        first.StartRoutine(_table.StateLoad(7));
        // Both routines wait for one hero's rows. Destroying the first object ends the routine
        // that asked first, so the load must not depend on that routine's life, or the second
        // would wait forever.
        Routine waiting = second.StartRoutine(_table.StateLoad(7));
        Assert.That((_table.IsReady(), waiting.IsRunning), Is.EqualTo((false, true)), "the rows are on their way");
        EngineObject.DestroyNow(first.SceneObject);
        _stage.Step(5);
        Assert.That((_table.IsReady(), waiting.IsRunning, MoveOf(7, s_attack)), Is.EqualTo((true, false, (int?)7)));
    }
}
