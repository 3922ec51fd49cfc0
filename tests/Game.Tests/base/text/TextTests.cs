/*
 * Pins the exact output of the text helpers against literal strings and numbers. The tests that
 * use Sbt.i share one builder that is emptied each time it is taken, so a chain has to be turned
 * into a string before the next one begins. The remaining tests call extension methods on plain
 * values and need no set-up.
 */
namespace Game.Tests;

/// <summary>Texts out of pieces, numbers and hashes.</summary>
public sealed class TextTests
{
    [Test]
    public void Builder_joins_pieces()
    {
        // The float 1234567.8 comes out rounded to seven digits as 1234568, the null string adds
        // nothing, and the appended builder supplies 007.
        string text = Sbt.i
            + "a"
            + 5
            + 'b'
            + 42
            + -3
            + 12345678901L
            + ","
            + 0.5f
            + ","
            + 1234567.8f
            + (string?)null
            + Sbt.ToStringBuilder(7, 3, false);
        Assert.That(text, Is.EqualTo("a5b42-312345678901,0.5,1234568007"));
    }

    [Test]
    public void Taking_the_builder_empties_it()
    {
        // The variable keeps a reference to the shared builder, not a copy of its text, so it
        // reads "new" after the next use. Create gives a separate builder and leaves the shared
        // one alone.
        Sbt first = Sbt.i + "lost";
        _ = Sbt.i + "new";
        Assert.That(first.ToString(), Is.EqualTo("new"));
        Assert.That((Sbt.Create(8) + "own").ToString(), Is.EqualTo("own"));
        Assert.That(first.ToString(), Is.EqualTo("new"));
    }

    /// <summary>
    /// Without widening, surplus leading digits are cut, so 1234 in two digits is 34. The minus
    /// sign is not counted, and a width of zero or less leaves the number as it is.
    /// </summary>
    [TestCase(7, 2, false, "07")]
    [TestCase(1234, 2, false, "34")]
    [TestCase(1234, 2, true, "1234")]
    [TestCase(9999999, 2, true, "9999999")]
    [TestCase(-5, 3, false, "-005")]
    [TestCase(0, 0, false, "0")]
    [TestCase(12, -1, false, "12")]
    [TestCase(int.MaxValue, 12, false, "002147483647")]
    public void Numbers_have_as_many_digits_as_asked(int number, int digits, bool widens, string expected) =>
        Assert.That(Sbt.ToString(number, digits, widens), Is.EqualTo(expected));

    [Test]
    public void Formats_do_not_follow_the_device() =>
        Assert.That((1234.56f.ToStringBySbt("{0:#0.0}"), new byte[] { 0x0A, 0xFF }.ToHexStringBySbt(true), new byte[] { 0x0A, 0xFF }.ToHexStringBySbt(false)),
            Is.EqualTo(("1234.6", "0aff", "0AFF")));

    // The last two are keys of the text tables.
    [TestCase("", 0)]
    [TestCase("ab", 3105)]
    [TestCase("TX_COMMON_HERO_MEDAL", 1932132395)]
    [TestCase("TX_COMMON_FREE_MEDAL", -1163712227)]
    public void Hash_is_the_key_of_the_text_tables(string text, int expected) =>
        Assert.That(text.GetHashCodeCompatible(), Is.EqualTo(expected));

    /// <summary>
    /// The underscore after fx_skill matters: fx_skillful gets an empty path. The name
    /// fx_reflect_invincible is accepted although it lacks that prefix.
    /// </summary>
    [TestCase("fx_skill_fire", "Fx/fx_skill_pack/fx_skill_fire")]
    [TestCase("fx_reflect_invincible", "Fx/fx_skill_pack/fx_reflect_invincible")]
    [TestCase("fx_skillful", "")]
    [TestCase("fx_hit", "")]
    public void Only_skill_effects_are_in_the_skill_package(string name, string expected) =>
        Assert.That(name.ToSkillPackagePath(), Is.EqualTo(expected));

    [Test]
    public void Without_the_table_of_words_nothing_is_masked() => Assert.That("any words".ApplyNgword(), Is.EqualTo("any words"));

    // RFC 4231, test case 2; FIPS 180, "abc".
    [Test]
    public void Digests_are_the_standard_ones()
    {
        // The text is the message and the argument is the key of the HMAC; swapping them gives
        // another digest.
        Assert.That("what do ya want for nothing?".ToSHA256("Jefe"),
            Is.EqualTo("5bdcc146bf60754e6a042426089575c75a003f089d2739839dec58b964ec3843"));
        Assert.That("abc"u8.ToArray().GetSHA1Hash(), Is.EqualTo("a9993e364706816aba3e25717850c26c9cd0d89d"));
        // Hashing starts at the stream's current position, so the leading x is left out.
        var stream = new MemoryStream("xabc"u8.ToArray()) { Position = 1 };
        Assert.That(stream.GetSHA1Hash(), Is.EqualTo("a9993e364706816aba3e25717850c26c9cd0d89d"));
    }
}
