using Zt.Orv;
using static Zt.Orv.NativePluginUtil.StringBuilder;

namespace Game.Tests;

/// <summary>The texts that cross the bridge to the native library.</summary>
public sealed class MessageTests
{
    private static IEnumerable<TestCaseData> Messages()
    {
        yield return Case("");
        yield return Case("7$3$abc$true$2$1$2$", 7, "abc", true, new List<int> { 1, 2 });
        yield return Case("-1$5000000000$1.5$false$", -1, 5_000_000_000, 1.5, false);
        yield return Case("0$$3$a$b$2$😀$", "", "a$b", "😀");
        yield return Case("1$1$k$1$v$1$1$x$1$9$", new Dictionary<string, string> { ["k"] = "v" }, new List<string> { "x" }, new List<long> { 9 });
        yield return Case("1$2$", 1, null, ORVCore.ORVState.ORV_STATE_ONLINE, 1.5f, (byte)3, new List<bool> { true }, 2);

        static TestCaseData Case(string message, params object?[] arguments) => new(message, arguments);
    }

    [TestCaseSource(nameof(Messages))]
    public void Arguments_become_fields(string message, object?[] arguments) => Assert.That(MakeMessage(arguments), Is.EqualTo(message));

    [Test]
    public void Null_in_a_list_is_refused() => Assert.That(() => MakeMessage(new List<string> { null! }), Throws.ArgumentNullException);

    [Test]
    public void Fields_are_taken_from_the_front_and_missing_ones_are_marked()
    {
        string? text = "3$a$b$0$$-5$5000000000$1.5$true$True$rest";
        object?[] read =
        [
            GetStringValue(ref text), GetStringValue(ref text), GetIntValue(ref text), GetLongValue(ref text), GetDoubleValue(ref text), GetBoolValue(ref text), GetBoolValue(ref text),
            GetIntValue(ref text), GetLongValue(ref text), GetDoubleValue(ref text), GetBoolValue(ref text), GetStringValue(ref text),
        ];
        Assert.That(read, Is.EqualTo(new object?[] { "a$b", "", -5, 5_000_000_000, 1.5, true, false, -1, -1, -1, false, null }));
        Assert.That(text, Is.EqualTo("rest"));
    }

    [TestCase("secret$abc$", typeof(FormatException))]
    [TestCase("9$secret$", typeof(ArgumentOutOfRangeException))]
    public void Broken_field_fails_without_telling_what_it_holds(string? text, Type error) =>
        Assert.That(Assert.Throws(error, () => GetStringValue(ref text))!.Message, Does.Not.Contain("secret"));

    [Test]
    public void Getters_convert_their_text()
    {
        object?[] values =
        [
            OrvNativeBridge.ConvertValue<bool>(" TRUE "), OrvNativeBridge.ConvertValue<long>("-7"), OrvNativeBridge.ConvertValue<double>("0.5"), OrvNativeBridge.ConvertValue<float>("2"),
            OrvNativeBridge.ConvertValue<bool>(null), OrvNativeBridge.ConvertValue<int>(null), OrvNativeBridge.ConvertValue<string>(null),
        ];
        Assert.That(values, Is.EqualTo(new object?[] { true, -7, 0.5, 0, false, 0, null }));
        Assert.That(() => OrvNativeBridge.ConvertValue<bool>("1"), Throws.TypeOf<FormatException>());
        Assert.That(() => OrvNativeBridge.ConvertValue<int>("5000000000"), Throws.TypeOf<OverflowException>());
    }

    [Test]
    public void Results_print_their_codes_in_hexadecimal()
    {
        Assert.That($"{new ORVResult("LOGINSERVICE", 16389, 255, "no")}",
            Is.EqualTo("ORVResult [Domain=LOGINSERVICE, Code=4005, DetailCode=FF]"));
        Assert.That(ORVExampleUtil.GetDisplayORVResult(new ORVResult("", -1, 255, "no")),
            Is.EqualTo(">>>> Result\n[Code] : ffffffff\n[DetailCode] : ff\n[Message] : no\n\n"));
    }
}
