using System.Text;

namespace Vandrix.ContentTool.Tests.Makers;

/// <summary>What a hero's own folder adds to the content that all share.</summary>
public sealed class KitTests
{
    [TestCase("kits/xx00/clips.txt", "clip idle 4 loop\n 0 stand hip=0,-.2\n")]
    [TestCase("kits/xx00/states.anim", "  Rest clip=idle\n")]
    public void A_change_in_a_kit_leaves_other_heroes_alone(string file, string text)
    {
        using var content = new SmallContent();
        content.Write("heroes/yy00.txt", content.Read("heroes/xx00.txt"));
        content.Build().Run();
        content.Write(file, text);
        ContentBuild build = content.Build();
        Assert.That(build.Run(), Is.Empty);
        Assert.That(build.Made, Is.Not.Empty.And.All.Contains("xx00").And.None.EqualTo("hero xx00"));
    }

    [Test]
    public void A_kit_replaces_states_adds_to_them_and_brings_new_ones()
    {
        using var content = new SmallContent();
        content.Write("controllers/hero.anim", """
            trigger go stop
            layer "Base Layer"
              Idle clip=idle loop tag=Idle
                -> Run when go
              Run clip=idle
                -> Idle when stop
            """);
        content.Write("kits/xx00/states.anim", "trigger leap\n  Idle +\n    -> Leap when leap\n  Run clip=portrait\n  Leap clip=idle\n");
        Assert.That(content.Build().Run(), Is.Empty);
        string[] lines = File.ReadAllLines(Path.Combine(content.Built, "controllers/xx00.anim"));
        Assert.That(lines.Select(static line => line.Trim()), Is.EqualTo(
        [
            "trigger leap", "trigger go stop", "layer \"Base Layer\"", "Idle clip=idle loop tag=Idle", "-> Leap when leap",
            "-> Run when go", "Run clip=portrait", "-> Idle when stop", "Leap clip=idle",
        ]));
    }

    [Test]
    public void A_row_takes_its_pattern_its_recipe_and_its_short_forms()
    {
        var mistakes = new Mistakes();
        var rows = new KitRows(GameContent.Source, mistakes);
        Assert.That(Cells("Hero", "cm00", "id file hero_type life_min life_max dash_at_length action_id variation_list"),
            Is.EqualTo("80 cm00 attacker 1.15 1.72 3.5 cm00_action 1,1"));
        Assert.That(Cells("Card_Skill", "cm00_action", "text_name area_shape area_param2 skill_type1_param1_max skill_type1_param4"),
            Is.EqualTo("TX_HERO_ACTION0005 square 2 1.4 7"));
        Assert.That(rows.Tables["Hero_State0080"].Rows, Has.Count.EqualTo(1));

        string Cells(string table, string name, string columns)
        {
            CsvFile file = rows.Table(table);
            CsvRow row = file.Rows.Single(one => file.Text(one, "row") == name);
            return string.Join(' ', columns.Split(' ').Select(column => file.Text(row, column)));
        }
    }

    [Test]
    public void Mistakes_in_effects_are_told_at_the_kits_own_lines()
    {
        using var content = new SmallContent();
        content.Write("effects/patterns.txt", GameContent.Source.Text("effects/patterns.txt"));
        content.Write("kits/xx00/effects.txt", """
            look strike=swing
            effect fx_a as=brust
            effect fx_b as=burst radios=3
            effect fx_c as=once
              + KyDestroyTimer m_destroyTime=2
              + KyDestroyTimer IsTimerDisable=true
            effect fx_d as=lane area=xx00_skill

            """);
        Assert.That(content.Build().Run().Select(static mistake => mistake.ToString()), Has.Exactly(4).Items
            .And.One.Match("^kits/xx00/effects.txt:2:.*burst").And.One.Match("^kits/xx00/effects.txt:3:.*radios")
            .And.One.Match("^kits/xx00/effects.txt:4:.*KyDestroyTimer").And.One.Match("^kits/xx00/effects.txt:7:.*xx00_skill"));
    }

    [Test]
    public void Effects_reach_as_far_as_the_row_that_they_name()
    {
        var made = new KitEffects(Kit.Of(GameContent.Source, "bg00")).Make(new Mistakes());
        string[] area = GameContent.Source.Text("kits/bg00/rows.txt")
            .Split("Card_Skill bg00_skill")[1]
            .Split("area=square:")[1]
            .Split(' ')[0]
            .Split(',');
        string text = Encoding.UTF8.GetString(made.Single(static file => file.Path.EndsWith("fx_bg00_special_99.tree",
            StringComparison.Ordinal)).Bytes);
        Assert.That(text,
            Does.Contain($"BoxCollider IsTrigger=true Size=({area[1]},").And.Contain($"To=(0,0,{float.Parse(area[0]) - 1.5f:0.##})"));
    }
}
