using Network.WebSocket;

namespace Vandrix;

/// <summary>When a pop-up of the login comes round.</summary>
public static class LoginPopupInfo_Extensions
{
    /// <summary>Once in each of its cycles; once in all if it has none.</summary>
    /// <param name="lastReadTime">in unix seconds; 0 for never</param>
    public static bool IsPopup(this message.ResGetHighlight.LoginPopupInfo loginPopupInfo, long lastReadTime)
    {
        if (lastReadTime == 0) return true;
        if (loginPopupInfo.cycle == 0) return false;
        DateTime start = ServerDateTime.FromUnixTime((int)loginPopupInfo.start_date);
        int days = (ServerDateTime.Now() - start).Days;
        return ServerDateTime.FromUnixTime((int)lastReadTime) < start.AddDays(days - days % loginPopupInfo.cycle);
    }
}
