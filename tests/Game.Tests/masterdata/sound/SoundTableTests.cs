/*
 * Tests how sound effects, voices and music are picked from their tables. Effects and voices are
 * drawn at random from a group, so the tests draw many times and compare what was heard with the
 * full set or the expected share. The row helpers build the group ids in the form the lookups
 * expect, from the hero and a group number. Music for lounges is a sorted list without chance.
 */
namespace Game.Tests;

public sealed class SoundTableTests
{
    private const int Steps = (int)MASTER_SOUND_ID.SE_FOOTSTEP, Audience = (int)MASTER_SOUND_ID.SE_AUDIENCE_BATTLESTART,
        Attack = (int)MASTER_SOUND_ID.VO_ATTACK;
    private TableStage _stage = null!;

    [SetUp]
    public void Begin() => _stage = new TableStage();

    [TearDown]
    public void End() => _stage.Dispose();

    /// <summary>
    /// The group id is the hero times 100 plus the group, so group 30 of hero 7 is 730. Costume 0
    /// marks the sounds that belong to no special costume.
    /// </summary>
    private static KyMasterDataSoundSeRecord Se(string file, int group, int costume = 0, int hero = 7) =>
        new() { hero_id = hero, group_id = hero * 100 + group, file = file, hero_variation_id = costume };

    /// <summary>
    /// Voices leave more room for the group than effects do: the id is the hero times 10000 plus
    /// the group, here with hero 7 built in.
    /// </summary>
    private static KyMasterDataSoundVoiceRecord Voice(string file, float weight = 1, int group = Attack) =>
        new() { hero_id = 7, group_id = 70000 + group, file = file, weight = weight };

    /// <summary>All that comes in many tries.</summary>
    private static string Heard(Func<string?> pick) =>
        string.Join(" ", Enumerable.Range(0, 200).Select(_ => pick() ?? "-").Distinct().Order());

    /// <summary>
    /// Must run before a voice is asked for, and replaces nothing but the voice table.
    /// </summary>
    private static void LoadVoices(params KyMasterDataSoundVoiceRecord[] rows) =>
        TableStage.Ready<KyMasterDataSoundVoice, KyMasterDataSoundVoiceList, KyMasterDataSoundVoiceRecord>(rows);

    [TestCase(7, Steps, 0, "a d")]
    [TestCase(7, Steps, 3, "a d")]
    [TestCase(7, Steps, 2, "b c d", Description = "a costume's own sounds take the place of those above them")]
    [TestCase(7, 30, 2, "e")]
    [TestCase(7, 20, 0, "-")]
    [TestCase(8, Steps, 0, "-")]
    [TestCase(8, Audience, 5, "cheer", Description = "all heroes share it")]
    public void Heroes_and_their_costumes_have_sounds(int hero, int group, int costume, string heard)
    {
        // The order of these rows matters. "late" has the group of the steps but stands after "e",
        // outside their unbroken run, and is not heard. For costume 2, b and c push out a, which
        // stands above them, but not d below. "cheer" belongs to hero 1 and is what hero 8 hears.
        TableStage.Ready<KyMasterDataSoundSe, KyMasterDataSoundSeList, KyMasterDataSoundSeRecord>(
            Se("a", Steps), Se("b", Steps, 2), Se("c", Steps, 2), Se("d", Steps), Se("e", 30), Se("late", Steps), Se("cheer", Audience, 0, 1));
        Assert.That(Heard(() => KyMasterDataSoundSe.GetRecord(hero, group, costume)?.file), Is.EqualTo(heard));
    }

    [Test]
    public void Heavier_rows_come_more_often()
    {
        LoadVoices(Voice("never", 0), Voice("seldom"), Voice("often", 3));
        string[] heard = [.. Enumerable.Range(0, 4000).Select(static _ => KyMasterDataSoundVoice.GetRecordRandom(7, Attack)!.file)];
        // The weights are 0, 1 and 3, so "seldom" should come in a quarter of 4000 draws, about
        // 1000. The spread of such a count is about 27, which makes a miss by 100 rare. "never"
        // must be exactly 0.
        Assert.That((heard.Count(static file => file == "never"), heard.Count(static file => file == "seldom")), Is.EqualTo((0, 1000)).Using<(int, int)>(
            static (a, b) => a.Item1 == b.Item1 && Math.Abs(a.Item2 - b.Item2) < 100));
    }

    [Test]
    public void Nothing_is_said_twice_in_a_row_unless_there_is_no_other()
    {
        LoadVoices(Voice("a"), Voice("b", 2), Voice("c"), Voice("alone", 1, 20));
        KyMasterDataSoundVoiceList.KyVoiceGroup group = KyMasterDataSoundVoice.GetVoiceGroup(7, Attack)!,
            single = KyMasterDataSoundVoice.GetVoiceGroup(7, 20)!;
        // The argument is the row that was said last. Leaving out b lets a and c through, and null
        // leaves out nothing. A group with a single row has to repeat it, as there would be no
        // voice otherwise.
        Assert.That(Heard(() => group.GetRecordRandom(group.RecordList[1])!.file), Is.EqualTo("a c"));
        Assert.That(Heard(() => group.GetRecordRandom(null)!.file), Is.EqualTo("a b c"));
        Assert.That(single.GetRecordRandom(single.RecordList[0])!.file, Is.EqualTo("alone"));
    }

    [Test]
    public void Voices_are_found_by_their_file_and_their_group_says_who_hears_them()
    {
        KyMasterDataSoundVoiceRecord first = Voice("hey"), second = Voice("Hey");
        (first.play_target, second.play_target) = (30, 40);
        LoadVoices(first, second);
        // The two files differ only in case, so a lookup that ignored it would return the first.
        // The very row of the table comes back, not a copy.
        Assert.That(KyMasterDataSoundVoice.GetRecord(7, "Hey"), Is.SameAs(second));
        Assert.That((KyMasterDataSoundVoice.GetRecord(8, "Hey"), KyMasterDataSoundVoice.GetVoiceGroup(7, 11)),
            Is.EqualTo(((KyMasterDataSoundVoiceRecord?)null, (KyMasterDataSoundVoiceList.KyVoiceGroup?)null)));
        // The rows of the group disagree, 30 and 40, and the first one decides.
        Assert.That(KyMasterDataSoundVoice.GetVoiceGroup(7, Attack)!.PlayTarget, Is.EqualTo(30));
    }

    [Test]
    public void Lounges_offer_music_in_its_order()
    {
        // Without a table the list is empty, not null.
        Assert.That(KyMasterDataSoundBgm.GetListForLounge(), Is.Empty);
        TableStage.Ready<KyMasterDataSoundBgm, KyMasterDataSoundBgmList, KyMasterDataSoundBgmRecord>(
            new() { id = 9, display_order = 1, use_lounge = true }, new() { id = 4, display_order = 2, use_lounge = true }, new() { id = 2, display_order = 0 },
            new() { id = 3, display_order = 1, use_lounge = true, bgm_file = "tune" });
        // Rows 9 and 3 tie at display_order 1 and are sorted by id, not left in table order. Row 2
        // would come first, but is not meant for lounges.
        Assert.That(KyMasterDataSoundBgm.GetListForLounge().Select(static row => row.id), Is.EqualTo(new[] { 3, 9, 4 }));
        Assert.That((KyMasterDataSoundBgm.GetByFileName("tune")?.id, KyMasterDataSoundBgm.GetByFileName("Tune")),
            Is.EqualTo((3, (KyMasterDataSoundBgmRecord?)null)));
    }
}
