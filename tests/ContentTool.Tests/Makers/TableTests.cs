/*
 * Runs TableMaker on small CSV files and compares the records and mistakes that come out. Most of
 * the tables are made up: Fruit and Basket carry the attributes whose rules are tested, and
 * s_classes presents them as the game's tables. Make writes the files into a fresh SmallContent,
 * which SetUp creates and TearDown disposes of, and Read decodes a made file back into records.
 * The tests of heroes and skills use the game's real classes instead, and one of them calls
 * HeroRules directly.
 */
using Engine;

namespace Vandrix.ContentTool.Tests.Makers;

public sealed class TableTests
{
    /// <summary>
    /// SIZE_SMALL lacks the prefix that the field taste asks for, so "small" has to be refused
    /// there although the enum has the value.
    /// </summary>
    private enum Taste { TASTE_SWEET = 10, TASTE_SOUR = 20, SIZE_SMALL = 11 }

    private sealed class Fruits : MasterList<Fruit>;

    /// <summary>
    /// Initial values matter: an empty or missing cell leaves the field as it is here, so a row
    /// without sugar has 0.5.
    /// </summary>
    private sealed class Fruit : MasterRecord
    {
        /// <summary>
        /// Two rules on one field: a repeated id breaks both, and is told twice.
        /// </summary>
        [Id, Ascending] public int id;
        [TextOf(TEXT_GROUP_INDEX.COMMON)] public int text_name;
        [Names(typeof(Taste), "TASTE_")] public int taste;
        /// <summary>
        /// Grouped wants rows of equal value next to each other: soft skin, none, soft skin is
        /// refused at the third row.
        /// </summary>
        [Names("0 none, 30 soft skin"), Grouped] public int skin;
        [Between(0, 1)] public float sugar = 0.5f;
        [Date] public long picked;
        [Flag] public int is_ripe;
        public bool is_new;
        public Color color;
        public string note = "";
    }

    private sealed class Baskets : MasterList<Basket>;

    /// <summary>
    /// Place and shelf form the key together: 1,1 and 1,2 may stand side by side, a second 1,1 may
    /// not. Needed asks for at least one row whose fruit_id is 5.
    /// </summary>
    private sealed class Basket : MasterRecord
    {
        [Id] public int place;
        [Id] public int shelf;
        [RowOf(typeof(Fruit)), Needed(5)] public int fruit_id;
    }

    private static readonly TableClass[] s_classes = [new("FruitTable", "Fruit", typeof(Fruits), typeof(Fruit), false),
        new("BasketTable", "Basket", typeof(Baskets), typeof(Basket), true)];
    private SmallContent _content = null!;

    [SetUp]
    public void Begin() => _content = new SmallContent();

    [TearDown]
    public void End() => _content.Dispose();

    /// <summary>
    /// The tuple is evaluated from left to right, so the files are made before the mistakes are
    /// read. The other way round the list would be empty whatever the tables contain.
    /// </summary>
    private (MadeFile[] Files, string[] Mistakes) Make(params (string Path, string Text)[] files)
    {
        foreach ((string path, string text) in files) _content.Write(path, text);
        var mistakes = new Mistakes();
        return ([.. TableMaker.Make(new SourceFolder(_content.Authored), s_classes, mistakes)],
            [.. mistakes.All.Select(static mistake => mistake.ToString())]);
    }

    /// <summary>
    /// Single throws unless exactly one made file has the path, so a table that is missing or made
    /// twice fails the test here.
    /// </summary>
    private static T Read<T>(MadeFile[] files, string name) where T : RecordAsset =>
        (T)new RecordFormat().Decode("", files.Single(file => file.Path == $"MasterData/{name}.records").Bytes);

    [Test]
    public void Names_become_numbers()
    {
        (MadeFile[] files, string[] mistakes) = Make(
            ("texts/Common.csv", "id,en,zh-Hant\nTX_FIG,\"Fig, \"\"fresh\"\"\\n{0}\",{0}無花果\nTX_KAKI,Kaki,\n"),
            ("tables/Fruit.csv", """
                row,id,text_name,taste,skin,sugar,picked,is_ripe,is_new,color,note,remark
                fig,1,TX_FIG,sweet,soft skin,,2026-04-01 12:30,yes,yes,#FF0000,one\ntwo,not stored
                ,5,,sour,,0.25
                """),
            ("tables/Basket01.csv", "place,shelf,fruit_id\r\n1,1,fig\r\n1,2,5\r\n"));
        Assert.That(mistakes, Is.Empty);
        Fruits fruits = Read<Fruits>(files, "vdx_Param_Fruit");
        // Sugar is not set, as its cell is empty. The row's name and the remark are columns
        // without a field and leave no trace in the record.
        var fig = new Fruit
        {
            id = 1,
            text_name = "TX_FIG".GetHashCodeCompatible(),
            taste = 10,
            skin = 30,
            picked = new DateTime(2026, 4, 1, 12, 30, 0).Ticks,
            is_ripe = 1,
            is_new = true,
            color = Color.Red,
            note = "one\ntwo",
        };
        Assert.That(fruits.recordList[0].EqualsAllValues(fig), fruits.recordList[0].Plot());
        // This row ends after sugar; the columns it does not reach keep their initial values, as
        // empty cells do.
        Assert.That(fruits.recordList[1].EqualsAllValues(new Fruit { id = 5, taste = 20, sugar = 0.25f }), fruits.recordList[1].Plot());
        // A reference may be the name of a row or its id: fig becomes 1, and 5 stays 5. This file
        // also has CRLF line ends.
        Assert.That(Read<Baskets>(files, "vdx_Param_Basket01").recordList.Select(static basket => basket.fruit_id), Is.EqualTo([1, 5]));
        // Doubled quotes become single ones, and a backslash with an n becomes a line break.
        Assert.That(Read<KyMasterDataTextList>(files, "vdx_Text_Common_us").recordList.Select(static row => row.text),
            Is.EqualTo(["Fig, \"fresh\"\n{0}", "Kaki"]));
        // TX_KAKI has no Chinese wording, so the English one stands in.
        Assert.That(Read<KyMasterDataTextList>(files, "vdx_Text_Common_cn_t").recordList.Select(static row => row.text),
            Is.EqualTo(["{0}無花果", "Kaki"]));
    }

    /// <summary>
    /// A mistake in one cell, row or table must not keep the rest from being checked, so the files
    /// are wrong in many ways at once and the whole list is compared.
    /// </summary>
    [Test]
    public void All_mistakes_of_all_tables_come_at_once()
    {
        (_, string[] mistakes) = Make(
            ("texts/Comon.csv", "id,en,zh-Hant\n"),
            ("texts/Common.csv", "id,en,zh-Hant\nTX FIG,Fig,\nTX_KAKI,Kaki {0},{1}柿\nTX_KAKI,Kaki,\nAa,1,\nBB,2,\n"),
            ("tables/Fruti.csv", "id\n"), ("system/MasterData.tree", "MasterData\n  + FruitTable\n"),
            ("tables/Fruit.csv", """
                row,id,text_name,taste,skin,sugar,picked,is_ripe,is_new,colour
                fig,1,TX_KAKY,swet,soft skin,2,tomorrow,maybe,maybe
                fig,1,TX_KAKI,10,none,0.5
                kaki,x,,small,soft skin,much
                """),
            ("tables/Basket01.csv", "place,shelf,fruit_id\n1,1,fug\n1,1,9\n\"1\"1\n1,2,3,4\n"));
        // The order is part of the test: by path, then line, then column, with mistakes about a
        // whole file before those of its lines. Columns count characters from 1: in
        // "fig,1,TX_KAKY,swet" the text begins at 7 and the taste at 15. A name in brackets is the
        // nearest known one, and is left out where nothing is close. Aa and BB are told because a
        // text is found by the hash of its name, and these two share one.
        Assert.That(mistakes, Is.EqualTo(
        [
            "system/MasterData.tree: BasketTable is missing: its table would never load",
            "tables/Basket01.csv: the game needs a row whose fruit_id is 5",
            "tables/Basket01.csv:2: 5: fruit_id: Fruit has no row \"fug\" (fig?)",
            "tables/Basket01.csv:3: 1: place: line 2 has 1, 1 already, and the game would find only that one",
            "tables/Basket01.csv:3: 5: fruit_id: Fruit has no row 9",
            "tables/Basket01.csv:4: 1: a value that begins with a quote ends with one, and quotes inside it are written twice",
            "tables/Basket01.csv:5: 7: 4 values in 3 columns: a value with a comma stands in quotes",
            "tables/Fruit.csv:1: 57: Fruit has no field \"colour\" (color?)",
            "tables/Fruit.csv:2: 7: text_name: texts/Common.csv has no \"TX_KAKY\" (TX_KAKI?)",
            "tables/Fruit.csv:2: 15: taste: no \"swet\" (SWEET?)",
            "tables/Fruit.csv:2: 30: sugar: 2 is not between 0 and 1",
            "tables/Fruit.csv:2: 32: picked: \"tomorrow\" is no date: those are written 2026-04-01 12:00",
            "tables/Fruit.csv:2: 41: is_ripe: no \"maybe\"",
            "tables/Fruit.csv:2: 47: is_new: \"maybe\" is neither yes nor no",
            "tables/Fruit.csv:3: 1: line 2 is called fig already",
            "tables/Fruit.csv:3: 5: id: 1 follows 1: the rows must ascend",
            "tables/Fruit.csv:3: 5: id: line 2 has 1 already, and the game would find only that one",
            "tables/Fruit.csv:3: 15: taste: 10 is called sweet here",
            "tables/Fruit.csv:4: 6: id: \"x\" is no whole number",
            "tables/Fruit.csv:4: 9: taste: no \"small\"",
            "tables/Fruit.csv:4: 15: skin: 30 must stand together with the others further up",
            "tables/Fruit.csv:4: 25: sugar: \"much\" is no number",
            "tables/Fruti.csv: the game has no table Fruti (Fruit?)",
            "texts/Common.csv:2: 1: \"TX FIG\" is no name of a text: those are written TX_LIKE_THIS",
            "texts/Common.csv:3: 18: TX_KAKI: the English text has {0}, this one has {1}",
            "texts/Common.csv:4: 1: TX_KAKI is there already",
            "texts/Common.csv:6: 1: BB has the same key as Aa: change one of the names",
            "texts/Comon.csv: the game has no texts called Comon (Common?)",
        ]));
    }

    [TestCase("as_end_throw_attack", true)]
    [TestCase("as_end_throw_upper_damage", false)]
    public void A_hero_without_a_missile_may_not_throw(string action, bool isRefused)
    {
        // The hero's action_id leads to the skill, whose skill_type2 holds the action in question.
        _content.Write("tables/Hero.csv", "id,action_id\n1030,7200\n");
        _content.Write("tables/Card_Skill.csv", $"id,skill_type2\n7200,{action}\n");
        var mistakes = new Mistakes();
        TableMaker.Make(new SourceFolder(_content.Authored), TableClass.All, mistakes);
        // Tables as small as these may break other rules of the real classes too, so only the one
        // message is looked for.
        bool isTold = mistakes.All.Any(static mistake => mistake.ToString().Contains("has no missile", StringComparison.Ordinal));
        Assert.That(isTold, Is.EqualTo(isRefused));
    }

    /// <summary>
    /// Only the first case is refused: the aura passes once it has a category, and an effect of
    /// another kind needs none.
    /// </summary>
    [TestCase("skill_hero_withering_aura", "", true)]
    [TestCase("skill_hero_withering_aura", "up_offence", false)]
    [TestCase("skill_down_speed", "", false)]
    public void A_skill_that_gives_its_effects_again_and_again_needs_a_category(string effect, string category, bool isRefused)
    {
        _content.Write("tables/Card_Skill.csv", $"id,category,skill_type2\n5160,{category},{effect}\n");
        var mistakes = new Mistakes();
        TableMaker.Make(new SourceFolder(_content.Authored), TableClass.All, mistakes);
        bool isTold = mistakes.All.Any(static mistake => mistake.ToString().Contains("would all multiply", StringComparison.Ordinal));
        Assert.That(isTold, Is.EqualTo(isRefused));
    }

    [TestCase(130)]
    [TestCase(471)]
    public void A_hero_with_a_missile_may_throw(int heroId)
    {
        var mistakes = new Mistakes();
        // The CSV row only gives the mistakes a place to point to; the hero's id comes from the
        // record beside it. The lookup returns the same throwing action whatever it is asked for.
        var file = new CsvFile("tables/Hero.csv", "action_id\n7150\n", mistakes);
        var action = new KyMasterDataCardSkillRecord { skill_type1 = (int)MASTER_CARD_ID.AS_END_THROW_ATTACK };
        HeroRules.Check(file, [new ReadRow(file.Rows[0], new KyMasterDataHeroRecord { id = heroId }, [])], (_, _) => action);
        Assert.That(mistakes.All, Is.Empty);
    }

    [Test]
    public void Characters_that_a_font_lacks_are_named()
    {
        SourceFolder game = GameContent.Source;
        foreach (string path in game.Files("fonts", ""))
        {
            // Fonts are no text, so their bytes go over an empty file that Write has put there;
            // WriteAllBytes itself makes no folders.
            _content.Write(path, "");
            File.WriteAllBytes(Path.Combine(_content.Authored, path), game.Bytes(path));
        }
        (_, string[] mistakes) = Make(("texts/Common.csv", "id,en,zh-Hant\nTX_RUNE,a\\nᚠ,柿\n"), ("tables/Basket.csv", "fruit_id\n5\n"),
            ("tables/Fruit.csv", "id\n5\n"));
        // The fruit and the basket are there to satisfy Needed(5), so that nothing but the rune is
        // left to tell, once for each font that lacks it.
        Assert.That(mistakes, Is.EqualTo(["texts/Common.csv:2: 9: TX_RUNE: the font Medium lacks ᚠ", "texts/Common.csv:2: 9: TX_RUNE: the font Strong lacks ᚠ"]));
    }
}
