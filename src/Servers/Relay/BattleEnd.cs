namespace Servers.Relay;

/// <summary>The end of a battle as the relay has heard it from the host, and passed it on to all.</summary>
/// <param name="Winner">1 blue, 2 red, 0 after a draw</param>
/// <param name="Absent">the humans who were not there at that moment</param>
public sealed record BattleEnd(int Winner, IReadOnlyList<int> Absent);
