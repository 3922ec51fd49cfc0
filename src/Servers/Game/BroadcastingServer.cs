using System.Collections.Specialized;
using System.Text;
using System.Web;
using Servers.Http;
using Servers.Storage;

namespace Servers.Game;

/// <summary>
/// Plays the broadcasting service, once a player has chosen an account on its page: it knows the player by the ticket and the inquiry
/// code that the game has sent along, and answers with the number that the game's link then carries.
/// </summary>
public sealed class BroadcastingServer(GameServer game) : IHttpService
{
    private const string Path = "/broadcasting";
    private const int LongestForm = 1000, LongestName = 20;
    private const int Success = 1, UnknownError = 2, AlreadyLinked = 3;

    public HttpAnswer Answer(HttpCall call)
    {
        if (call is not { Method: "POST", Path: Path }) return HttpAnswer.NotFound;
        if (call.Body.Length > LongestForm) return HttpAnswer.BadRequest;
        NameValueCollection form = HttpUtility.ParseQueryString(Encoding.UTF8.GetString(call.Body));
        int result = UnknownError;
        game.Run(work => result = Link(work, form["ticket"] ?? "", form["code"] ?? "", form["account"] ?? ""));
        return new HttpAnswer(200, Encoding.UTF8.GetBytes($"{result}"));
    }

    private static int Link(Call call, string ticket, string code, string account)
    {
        if (account.Length is 0 or > LongestName || call.Store.Tickets.OwnerOf(ticket, call.Now) is not { } player) return UnknownError;
        if (call.Accounts.Find(player) is not { } owner || owner.User.inquiryCode != code) return UnknownError;
        return call.Store.OutsideAccounts.Link(player, OutsideAccounts.Broadcasting, account) ? Success : AlreadyLinked;
    }
}
