namespace Game.Tests;

/// <summary>Each test has a stage of its own.</summary>
public abstract class ChannelFixture
{
    private protected ChannelStage Game { get; private set; } = null!;
    private protected ScriptedSockets Server => Game.Server;

    [SetUp]
    public void Begin() => Game = new ChannelStage();

    [TearDown]
    public void End() => Game.Dispose();
}
