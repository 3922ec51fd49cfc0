using System.Net;

namespace Servers.Game;

/// <summary>
/// Passwords and the numbers of rooms have few digits. Whoever has guessed wrong several times waits, on whatever connection, and with
/// whatever accounts: those of one address have a common allowance as well.
/// </summary>
internal sealed class Guesses(TimeProvider time)
{
    private readonly Allowance<int> _ofPlayer = new(10, TimeSpan.FromSeconds(10), time);
    private readonly Allowance<IPAddress> _ofAddress = new(50, TimeSpan.FromSeconds(3), time);

    /// <param name="player">0 for one who has not logged in</param>
    /// <param name="address">none in memory</param>
    public bool MayTry(int player, IPAddress? address) =>
        (player == 0 || _ofPlayer.Has(player)) && (address is null || _ofAddress.Has(address));

    public void NoteWrong(int player, IPAddress? address)
    {
        if (player != 0) _ofPlayer.Take(player);
        if (address is not null) _ofAddress.Take(address);
    }
}
