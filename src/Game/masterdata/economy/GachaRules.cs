using Network.WebSocket;

namespace Vandrix;

/// <summary>What the gachas of cards and of heroes have in common.</summary>
public static class GachaRules
{
    public static string Text(int id) => id == 0 ? "" : KyTextSetter.GetText(TEXT_GROUP_INDEX.GACHATEXT, id);

    /// <param name="rotation">on sale for the first of so many days, which begin at the start's time of day; 0 for always</param>
    public static bool IsOnSale(long start, int rotation) => IsOnSale(start, rotation, ServerDateTime.Now());

    public static bool IsOnSale(long start, int rotation, DateTime now)
    {
        TimeSpan age = now - ServerDateTime.FromUnixTimeTicks(start);
        return age >= TimeSpan.Zero && (rotation == 0 || age.Days % rotation == 0);
    }

    /// <summary>Null when there is nothing to show.</summary>
    /// <param name="ticket">the tickets that such gachas take</param>
    public static string? PriceText(int priceType, int price, MASTER_GACHA_ID ticket)
    {
        var type = (MASTER_GACHA_ID)priceType;
        if (type == MASTER_GACHA_ID.GACHA_MB_FREE) return KyTextSetter.GetFreeText();
        return price != 0 && (type is MASTER_GACHA_ID.GACHA_MB_NORMAL or MASTER_GACHA_ID.GACHA_MB_PAID || type == ticket)
            ? $"{price}"
            : null;
    }

    /// <summary>Always the next higher number of the greatest unit.</summary>
    public static string Left(TimeSpan time) =>
        time.Days >= 1 ? time.Days + 1 + KyTextSetter.GetDayText()
        : time.Hours >= 1 ? time.Hours + 1 + KyTextSetter.GetHourText()
        : time.Minutes + 1 + KyTextSetter.GetMinuteText();

    public static string Balloon(string text, int param, TimeSpan left, int count) =>
        text.Replace("#Param1", $"{param}", StringComparison.Ordinal)
            .Replace("#Time", Left(left), StringComparison.Ordinal)
            .Replace("#Cnt", $"{count}", StringComparison.Ordinal)
            .Replace("<br>", "\n", StringComparison.Ordinal);
}
