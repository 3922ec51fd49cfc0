/*
 * Converts vectors and rotations to their protocol form and back, and prints a message as indented
 * text. Message gathers the kinds of property the dump has to tell apart, and the second test
 * compares the whole text at once.
 */
using Protocol;

namespace Game.Tests;

/// <summary>Protocol values in the engine's form, and messages as text.</summary>
public sealed class ProtoHelperTests
{
    private sealed class Message
    {
        [Field(1)] public string name { get; set; } = "a";
        /// <summary>
        /// An optional field without a value is left out, but a required one is printed as null. A
        /// getter that throws is skipped and does not end the dump.
        /// </summary>
        [Field(2)] public structure.Position? place { get; set; }
        [Field(3)] public structure.Position? none { get; set; }
        [Field(4, IsRequired = true)] public byte[]? needed { get; set; }
        [Field(5)] public List<int> numbers { get; } = [1, 2];
        [Field(6)] public bool broken => throw new InvalidOperationException();
        [Field(7)] public DayOfWeek day { get; set; } = DayOfWeek.Friday;
        [Field(8)] public bool isOn { get; set; } = true;
    }

    [Test]
    public void Places_and_rotations_go_both_ways()
    {
        // This rotation is not of unit length, so equality also shows that nothing normalizes it
        // on the way.
        Quaternion turn = new(1, 2, 3, 4);
        Assert.That(KyProtoHelper.ToEngineStructure(KyProtoHelper.ToProto(new Vector3(1, 2, 3))), Is.EqualTo(new Vector3(1, 2, 3)));
        Assert.That(KyProtoHelper.ToEngineStructure(KyProtoHelper.ToProto(turn)), Is.EqualTo(turn));
    }

    [Test]
    public void Dump_shows_what_is_there()
    {
        var message = new Message { place = new structure.Position { x = 1, y = 2.5f, z = 3 } };
        // Level 1 indents by two spaces and the nested place by four. A list gives one line for
        // each element. The empty line at the end stands for the final line break, and the line
        // endings are unified because those of a raw string follow the source file.
        Assert.That(KyProtoHelper.DumpAsString(message, 1), Is.EqualTo("""
              name: "a"
              place {
                x: 1
                y: 2.5
                z: 3
              }
              needed: null
              numbers: 1
              numbers: 2
              day: Friday
              isOn: True

            """.ReplaceLineEndings("\n")));
    }
}
