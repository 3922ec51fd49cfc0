namespace Game.Tests;

/// <summary>Gives each test a relay client of its own.</summary>
public abstract class RelayFixture
{
    private protected RelayStage Relay { get; private set; } = null!;
    private protected KyNetworkManager Client => Relay.Client;

    [SetUp]
    public void OpenStage() => Relay = new RelayStage();

    [TearDown]
    public void CloseStage() => Relay.Dispose();
}
