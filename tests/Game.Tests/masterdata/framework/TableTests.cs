/*
 * Tests the loading cycle of MasterTable through a small table of fruit. Rows reach it from an
 * asset put on the stage or from JSON text given to ParseFromJson, and NameOf shows what a lookup
 * answers at each moment. Loading moves on only when the stage steps, so the number of steps
 * between two assertions is part of what is tested. Readiness and rows are checked apart, because
 * a table that is not ready may still answer with its old rows.
 */
using System.Reactive;
using System.Reactive.Linq;

namespace Game.Tests;

/// <summary>How a table gets its rows, and what it answers meanwhile.</summary>
public sealed class TableTests
{
    private sealed class FruitTable : MasterTable<FruitTable, FruitList>
    {
        /// <summary>
        /// Grows by 1 when a load succeeds with the table already ready, and by 100 otherwise, so
        /// one number tells both how many loads completed and how they ended: 101 would be one of
        /// each.
        /// </summary>
        public int Completed;

        public static string? NameOf(int id) => FruitTable.Rows.Find(id)?.fruit_name;

        protected override string _getMasterDataName() => "MasterData/Fruit";
        /// <summary>
        /// The text "at once" sets the rows before the observable is even returned, while other
        /// text goes through ParseList, whose result needs a step of the stage.
        /// </summary>
        protected override IObservable<Unit> _parseFromJson(string aJsonTxt) => aJsonTxt == "at once" ? AtOnce() : ParseList(aJsonTxt);
        protected override void _onCompleteLoad(bool aIsSuccess) => Completed += aIsSuccess && IsReady() ? 1 : 100;

        private IObservable<Unit> AtOnce()
        {
            // The class name is needed here: a bare Rows would mean the one inherited from
            // MasterTable, not the helper of the tests.
            m_masterData = TableTests.Rows("lime");
            return Observable.Return(Unit.Default);
        }
    }

    private sealed class FruitList : MasterList<Fruit>
    {
        /// <summary>
        /// Of several rows with one id the first is found, so 7 gives fig and not second.
        /// </summary>
        private readonly RowIndex<int, Fruit> _byId = new(static row => row.id);

        public Fruit? Find(int id) => _byId.Find(recordList, id);
    }

    private sealed class Fruit : MasterRecord
    {
        public int id;
        public string fruit_name = "";
        public float sugar;
        public bool is_ripe;
        /// <summary>
        /// Held as ticks, though the server sends the date as text.
        /// </summary>
        [Date] public long picked;
        public Color skin;
    }

    private TableStage _stage = null!;

    [SetUp]
    public void Begin() => _stage = new TableStage();

    [TearDown]
    public void End() => _stage.Dispose();

    private static FruitList Rows(params string[] names) =>
        new() { recordList = [.. names.Select(static (name, i) => new Fruit { id = i + 1, fruit_name = name })] };

    /// <summary>
    /// Ids count from 1 in the order of the names. A new component needs more steps than a reload,
    /// which is why four are taken here and two after ReloadAsync.
    /// </summary>
    private FruitTable Loaded(params string[] names)
    {
        _stage.Put("MasterData/Fruit", Rows(names));
        FruitTable table = new SceneObject("Tables").AddComponent<FruitTable>();
        _stage.Step(4);
        return table;
    }

    [Test]
    public void Table_loads_with_its_scene_and_answers_nothing_before()
    {
        _stage.Put("MasterData/Fruit",
            new FruitList { recordList = [new Fruit { id = 7, fruit_name = "fig" }, new Fruit { id = 7, fruit_name = "second" }] });
        Assert.That(FruitTable.NameOf(7), Is.Null);
        FruitTable table = new SceneObject("Tables").AddComponent<FruitTable>();
        _stage.Step();
        Assert.That((table.IsReady(), FruitTable.NameOf(7)), Is.EqualTo((false, (string?)null)));
        _stage.Step(3);
        Assert.That((table.IsReady(), table.Completed, FruitTable.NameOf(7), FruitTable.NameOf(8)),
            Is.EqualTo((true, 1, "fig", (string?)null)));
        table.StartLoadAsync();
        Assert.That(table.IsReady(), "a ready table loads only when it is told to reload");
    }

    [Test]
    public void Developers_can_have_the_rows_at_once()
    {
        _stage.Put("MasterData/Fruit", Rows("fig"));
        SceneObject? carrier = null;
        // No step follows, so the rows and the completion must be there when the call returns. It
        // hands back the object it made through the ref argument, and makes none if a table
        // exists.
        FruitTable._dbgResourceLoadImmediate(ref carrier);
        Assert.That((FruitTable.NameOf(1), carrier!.GetComponent<FruitTable>()!.Completed), Is.EqualTo(("fig", 1)));
        SceneObject? second = null;
        FruitTable._dbgResourceLoadImmediate(ref second);
        Assert.That(second == null, "there is a table already");
    }

    [Test]
    public void Old_rows_answer_until_the_new_ones_are_there()
    {
        FruitTable table = Loaded("fig");
        // A reloaded manifest only marks the table as due. ReloadAsync clears the mark and the
        // readiness, but lookups go on answering fig until plum takes its place.
        YbAssetBundleLoaderEx.Instance.manifestReloadedSubject.OnNext(Unit.Default);
        Assert.That((table.RequiredReload(), table.IsReady()), Is.EqualTo((true, true)));
        _stage.Put("MasterData/Fruit", Rows("plum"));
        table.ReloadAsync();
        Assert.That((table.RequiredReload(), table.IsReady(), FruitTable.NameOf(1)), Is.EqualTo((false, false, "fig")));
        _stage.Step(2);
        Assert.That((table.IsReady(), FruitTable.NameOf(1)), Is.EqualTo((true, "plum")));
    }

    [Test]
    public void Failed_load_can_be_tried_again()
    {
        FruitTable table = new SceneObject("Tables").AddComponent<FruitTable>();
        _stage.Step(4);
        // With no asset at all _onCompleteLoad is not called and Completed stays 0; an asset of
        // another type does call it, which adds 100.
        Assert.That((table.IsReady(), table.Completed), Is.EqualTo((false, 0)));
        _stage.Put("MasterData/Fruit", new KyMasterDataTextList());
        table.StartLoadAsync();
        _stage.Step(2);
        Assert.That((table.IsReady(), table.Completed), Is.EqualTo((false, 100)), "another kind of asset");
        _stage.Put("MasterData/Fruit", Rows("fig"));
        table.StartLoadAsync();
        _stage.Step(2);
        Assert.That((table.IsReady(), FruitTable.NameOf(1)), Is.EqualTo((true, "fig")));
    }

    [Test]
    public void Rows_come_out_of_a_text_of_the_server()
    {
        FruitTable table = Loaded("fig");
        Unit? answer = null;
        // The id is 2^32 + 2 and keeps its low 32 bits, which are 2. The skin is 0xFFFF8000, read
        // as alpha 255, red 255, green 128, blue 0. Camel case names in the text fill snake case
        // fields. The empty second row keeps the defaults, with black as its colour.
        table.ParseFromJson("""[{"id": 4294967298, "fruitName": "kaki", "sugar": 0.5, "isRipe": true, "picked": "2026-04-01 12:30:00", "skin": 4294934528}, {}]""").Subscribe(value => answer = value);
        Assert.That((table.IsReady(), FruitTable.NameOf(1)), Is.EqualTo((false, "fig")));
        _stage.Step();
        Assert.That((table.IsReady(), answer, table.m_masterData!.recordList.Count), Is.EqualTo((true, (Unit?)Unit.Default, 2)));
        Assert.That(table.m_masterData.recordList[0].EqualsAllValues(new Fruit
        {
            id = 2,
            fruit_name = "kaki",
            sugar = 0.5f,
            is_ripe = true,
            picked = new DateTime(2026, 4, 1, 12, 30, 0).Ticks,
            skin = new Color(255, 128, 0, 255),
        }), table.m_masterData.recordList[0].Plot());
        Assert.That(table.m_masterData.recordList[1].EqualsAllValues(new Fruit { skin = Color.Black }),
            table.m_masterData.recordList[1].Plot());
    }

    /// <summary>
    /// The line in a message is the row, counted from 1. Kinds of number are strict both ways: 3 is
    /// refused for the float sugar, and 1.0 for the int id.
    /// </summary>
    [TestCase("""[{"id": 1}, {"id": 2, "sugar": 3}]""", "line:2, column:sugar\n")]
    [TestCase("""[{"id": 1.0}]""", "line:1, column:id\n")]
    [TestCase("""[{"fruitName": 5}]""", "line:1, column:fruitName\n")]
    [TestCase("""[{"picked": "soon"}]""", "line:1, column:picked\n")]
    [TestCase("""{"id": 1}""", "The text is no array")]
    [TestCase("", "")]
    public void Broken_text_leaves_everything_as_it_was(string json, string message)
    {
        FruitTable table = Loaded("fig");
        Exception? error = null;
        table.ParseFromJson(json).Subscribe(static _ => { }, e => error = e);
        _stage.Step();
        Assert.That(error?.Message, Does.StartWith(message));
        Assert.That((table.IsReady(), FruitTable.NameOf(1)), Is.EqualTo((true, "fig")));
    }

    [Test]
    public void Rows_of_the_server_win_over_an_asset_that_was_asked_for_before()
    {
        FruitTable table = Loaded("fig");
        _stage.Put("MasterData/Fruit", Rows("plum"));
        table.ReloadAsync();
        // The asset asked for just before would arrive within the three steps, so plum must be
        // thrown away when it comes instead of replacing lime.
        table.ParseFromJson("at once").Subscribe();
        _stage.Step(3);
        Assert.That((table.IsReady(), FruitTable.NameOf(1)), Is.EqualTo((true, "lime")));
    }
}
