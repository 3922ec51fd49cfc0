/*
 * Tests the checks that look across files: table rows against assets and bundles, cards against
 * the computer players' trees, clips and animators against the contract with code, stages, names
 * and credits. Each test writes a few files into fresh, sound content, runs a build and compares
 * the mistakes with the expected text. Mistakes leaves out those about missing table rows, because
 * the small content lacks the game's tables.
 */
namespace Vandrix.ContentTool.Tests;

/// <summary>Mistakes that lie between files, each brought into content that is in order.</summary>
public sealed class WholeCheckTests
{
    private SmallContent _content = null!;

    [SetUp] public void Begin() => _content = new SmallContent();
    [TearDown] public void End() => _content.Dispose();

    /// <summary>Without the rows that the game's own tables need, which are not there.</summary>
    private string[] Mistakes() =>
        [.. _content.Build()
            .Run()
            .Select(static mistake => mistake.ToString())
            .Where(static text => !text.Contains("the game needs a row"))];

    [Test]
    public void Rows_name_only_what_the_loader_will_find()
    {
        // One cell can hold several patterns, separated by spaces. Of the two icons below, only
        // the one that ends in _a gets into a bundle.
        _content.Write("bundles.csv", "bundle,assets,package,flags\nicons,Icon/*_a Hero*/*,,\n");
        _content.Write("Icon/ticket_a.sprite", "");
        _content.Write("Icon/ticket_b.sprite", "");
        // One row for each case: found, misspelt, made but in no bundle, and empty, which is
        // allowed.
        _content.Write("tables/Ticket.csv", "ticket_id,image\n1,ticket_a\n2,tiket_a\n3,ticket_b\n4,\n");
        _content.Write("tables/Hero.csv", "row,id,file\nxx,1010,xx00\n");
        _content.Write("tables/Hero_Variation.csv", "hero_id,costume_id\nxx,0\nxx,1\n");
        string[] mistakes = Mistakes();
        Assert.That(mistakes.Where(static text => text.StartsWith("tables/Ticket", StringComparison.Ordinal)), Is.EqualTo([
            "tables/Ticket.csv:3: 3: image: nothing makes \"Icon/tiket_a\" (Icon/ticket_a?)",
            "tables/Ticket.csv:4: 3: image: \"Icon/ticket_b\" lies in no bundle, where the game looks for it"]));
        // The tickets' two mistakes come last and are cut off. The other five are all for costume
        // 1, whose files would be called xx00_01; costume 0 brings none.
        Assert.That(mistakes[..^2], Has.Length.EqualTo(5).And.All.StartsWith("tables/Hero_Variation.csv:3: 4: costume_id: nothing makes ").And.All.Contains("xx00_01"));
    }

    [Test]
    public void Computer_players_can_play_every_card()
    {
        // A card can be played if a branch picks its skill by sort or by state, or names the card
        // by its number.
        _content.Write("ai/common.bt", "branch Cards\n  BtActSkillBySort UseHeal UseBuff\n  BtActSkillBySkillState UseGuard\n");
        _content.Write("ai/gunner.bt", "  BtActSkillByCardId CardId=4\n");
        _content.Write("tables/Card_Skill.csv",
            "row,id,skill_sort_type,skill_state\nrest,1,heal,support\nshield,2,guard,guard\nfog,3,debuff,areaattack\n");
        // Bread is picked as a heal, oven by its guard state and burr by its number 4. Window has
        // the same skill as burr but no branch of its own, so it alone is reported.
        _content.Write("tables/Card.csv", "row,id,skill_id\nbread,1,rest\noven,2,shield\nwindow,3,fog\nburr,4,fog\n");
        Assert.That(Mistakes().Where(static text => text.Contains("computer players")), Is.EqualTo([
            "tables/Card.csv:4: 10: skill_id: no branch of the computer players' trees can play this card (content/ai)"]));
    }

    [Test]
    public void Animators_and_clips_have_what_code_asks_for()
    {
        // The name is there but as a float, so the bool that the contract asks for still counts as
        // missing.
        _content.Write("controllers/hero.anim", "float bool_move\n" + _content.Read("controllers/hero.anim"));
        // Idle exists both as a state and as a tag, so in those two lines just the second word is
        // a mistake.
        _content.Write("clips/contract.txt",
            "animator controllers/hero.anim\n bool bool_move\n layer Base_Layer\n state Idle Idel\n tag Idle Move\nevent Skill idle\n");
        Assert.That(Mistakes(), Is.EquivalentTo([
            "clips/hero.txt:2: 1: the game waits for @Skill in the clip idle",
            "controllers/hero.anim: the game needs the bool bool_move (clips/contract.txt:2)",
            "controllers/hero.anim: the game needs the state Idel (clips/contract.txt:4) (Idle?)",
            "controllers/hero.anim: the game needs the tag Move (clips/contract.txt:5)"]));
    }

    /// <summary>
    /// Each case spoils one thing in a sound stage and must bring exactly one mistake. If the text
    /// to be replaced no longer stands in the small content's stage, nothing is spoilt and the case
    /// fails. The last two cases show that a place needs ground both beneath it and at its height.
    /// </summary>
    [TestCase("lands=1", "lands=5", "stages/xx01.txt:2: 1: 1 lands instead of 5")]
    [TestCase("start place at=0,-9", "start place at=0,-9 twin=0", "stages/xx01.txt:2: 1: team 2 has 0 places to start from instead of 1")]
    [TestCase("at=0,-9", "at=0,-19", "stages/xx01.txt:5: 13: there is no ground at this place and height, so no way leads here")]
    [TestCase("id=13", "id=13 top=3", "stages/xx01.txt:4: 12: there is no ground at this place and height, so no way leads here")]
    public void A_stage_is_whole(string right, string wrong, string mistake)
    {
        _content.Write("stages/xx01.txt", _content.Read("stages/xx01.txt").Replace(right, wrong));
        Assert.That(Mistakes(), Is.EqualTo([mistake]));
    }

    [Test]
    public void Names_are_unique_effects_end_and_others_work_is_credited()
    {
        _content.Write("bundles.csv", "bundle,assets,package,flags\nall,Fx/* Scenes/*,,\n");
        // Scenes are asked for by their bare name, so a second xx01 in another folder hides the
        // stage's own.
        _content.Write("Scenes/Lobby/xx01.tree", "Stage");
        _content.Write("Fx/fx_a.tree", "fx_a | KyDestroyTimer");
        // Without its ending this picture has the same name as the tree above, and it is found
        // first. It also lacks a line in the credits.
        _content.Write("Fx/fx_a.png", "");
        // The timer stands in a comment here, which does not count.
        _content.Write("Fx/fx_b.tree", "# KyDestroyTimer\nfx_b | ParticleSystem");
        // This effect takes its timer over from fx_a, so it is in order.
        _content.Write("Fx/fx_c.tree", "fx_c < Fx/fx_a");
        _content.Write("CREDITS.csv", "file,author\nFx/fx_gone.png,somebody\n");
        Assert.That(Mistakes(), Is.EqualTo([
            "CREDITS.csv:2: 1: file: there is no \"Fx/fx_gone.png\"",
            "Fx/fx_a.png: CREDITS.csv does not tell who made it, and under which licence",
            "Fx/fx_a.tree: the game asks for it as \"Fx/fx_a\" and would get Fx/fx_a.png",
            "Fx/fx_b.tree:2: 1: this effect never ends: it needs one of KyDestroyTimer, KyBattleFxInOutEffect, YbLinkModelParticle, "
                + "KyFxHeroSkill, KyBattleSkillFreezingWave",
            "Scenes/Stage/xx01.tree: the game asks for it as \"xx01\" and would get Scenes/Lobby/xx01.tree"]));
    }
}
