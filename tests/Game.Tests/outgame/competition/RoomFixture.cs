namespace Game.Tests;

/// <summary>Tests of a competition's room. The home is the same for all of a class, and each leaves the room again.</summary>
public abstract class RoomFixture
{
    private protected RoomVisit Visit { get; private set; } = null!;

    [OneTimeSetUp]
    public void ComeHome() => Visit = new RoomVisit();

    [OneTimeTearDown]
    public void Quit() => Visit.Dispose();

    [TearDown]
    public void Leave() => Visit.Leave();
}
