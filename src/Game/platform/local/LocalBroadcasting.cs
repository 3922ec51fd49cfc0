using System.Text;
using UrlScheme;

namespace Zt.Orv.Local;

/// <summary>
/// Plays the broadcasting service's page on which an account is linked. The game servers play the service behind it; the outcome comes
/// back to the game by a link.
/// </summary>
internal static class LocalBroadcasting
{
    private const string Host = "pelupelu.example", Page = "/link", Service = "/broadcasting";
    private const int UnknownError = 2;

    /// <returns>false for every other address, which is the browser's</returns>
    public static bool Open(Uri address)
    {
        if (address.Host != Host || address.AbsolutePath != Page) return false;
        LocalPlatform.ChooseAccount("PeluPelu", name =>
        {
            if (name is not null) Link($"{address.Query.TrimStart('?')}&account={name}");
        });
        return true;
    }

    private static void Link(string form)
    {
        var request = new WebRequest(KyGameStatus.Instance.WebViewUrl + Service, "POST", Encoding.UTF8.GetBytes(form));
        request.Completed += () =>
        {
            int result = request.ResponseCode == 200 && int.TryParse(request.Text, out int told) ? told : UnknownError;
            request.Dispose();
            UrlSchemeReceiver.Receive($"vdxtwrpelupelu-game://link?Type=PeluPelu&Result={result}");
        };
        request.Send();
    }
}
