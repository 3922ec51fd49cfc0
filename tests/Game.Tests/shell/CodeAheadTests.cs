using Engine;

namespace Game.Tests;

/// <summary>The home compiles all of these on a thread whose failure would end the program.</summary>
public sealed class CodeAheadTests
{
    [Test]
    public void Every_method_can_be_compiled_before_its_first_call()
    {
        Type[] roots = [typeof(Main.MainControl), typeof(packet.GamePacket), typeof(Loop)];
        long before = System.Runtime.JitInfo.GetCompiledMethodCount(currentThread: true);
        Assert.That(() => CodeAhead.Compile(roots.SelectMany(static type => type.Assembly.GetTypes())), Throws.Nothing);
        Assert.That(System.Runtime.JitInfo.GetCompiledMethodCount(currentThread: true) - before, Is.GreaterThan(1000));
    }
}
