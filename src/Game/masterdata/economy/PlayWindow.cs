using Network.WebSocket;
using static Vandrix.MASTER_GACHA_ID;

namespace Vandrix;

/// <summary>Whether a gacha's kind lets a player draw at some time. The menus and the local server ask the same rule.</summary>
/// <param name="Wait">until a timed gacha opens again; else zero</param>
/// <param name="Count">the draws that are left of a counted gacha; else the kind's parameter</param>
public readonly record struct PlayWindow(bool IsOpen, TimeSpan Wait, int Count)
{
    /// <param name="played">none for a gacha that was never drawn</param>
    public static PlayWindow Of(KyMasterDataCardGachaRecord gacha, structure.CardGacha? played, DateTime now) => played is null
        ? Open(gacha.type_param1)
        : Of((MASTER_GACHA_ID)gacha.type, gacha.type_param1, played.total_count, played.last_play_date, now);

    /// <inheritdoc cref="Of(KyMasterDataCardGachaRecord, structure.CardGacha, DateTime)"/>
    public static PlayWindow Of(KyMasterDataHeroGachaRecord gacha, structure.HeroGacha? played, DateTime now)
    {
        var type = (MASTER_GACHA_ID)gacha.type;
        if (played is null) return Open(gacha.type_param1);
        if (type == GACHA_TYPE_COUNT_SHOW) return Open(gacha.type_param1) with { IsOpen = played.total_count < gacha.type_param1 };
        return Of(type, gacha.type_param1, played.total_count, played.last_play_date, now);
    }

    private static PlayWindow Open(int parameter) => new(true, TimeSpan.Zero, parameter);

    private static PlayWindow Of(MASTER_GACHA_ID type, int parameter, int draws, int lastUnixTime, DateTime now)
    {
        DateTime last = ServerDateTime.FromUnixTime(lastUnixTime);
        switch (type)
        {
            case GACHA_TYPE_TIME:
                TimeSpan wait = last.AddHours(parameter) - now;
                return new PlayWindow(wait <= TimeSpan.Zero, wait, parameter);
            case GACHA_TYPE_COUNT: return new PlayWindow(draws < parameter, TimeSpan.Zero, parameter - draws);
            case GACHA_TYPE_DAILY:
                DateTime reset = now.Date.AddHours(parameter);
                return Open(parameter) with { IsOpen = last < (now < reset ? reset.AddDays(-1) : reset) };
            default: return Open(parameter);
        }
    }
}
