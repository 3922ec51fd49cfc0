using message;
using packet;
using Servers.Storage;

namespace Servers.Game.Requests;

/// <summary>
/// Accounts at other services. Those services are played on this machine: a login's token names the account, and an account belongs to
/// one player.
/// </summary>
internal static class LinkRequests
{
    private const int LongestName = 15, PasswordLength = 12;

    public static ResRegisterTwitterAccount RegisterTwitter(Call call, ReqRegisterTwitterAccount request)
    {
        OutsideAccounts accounts = call.Store.OutsideAccounts;
        if (request.isUnregister)
        {
            accounts.Unlink(call.Player.Id, OutsideAccounts.Twitter);
            return new ResRegisterTwitterAccount();
        }
        Refuse.Unless(request.token.Length is > 0 and <= LongestName && request.token.All(char.IsAsciiLetterOrDigit));
        Refuse.Unless(accounts.Link(call.Player.Id, OutsideAccounts.Twitter, request.token), Result.ERROR_OTHER_RECIEVED);
        return new ResRegisterTwitterAccount { screenName = request.token };
    }

    public static ResGetPelupeluInfo GetBroadcasting(Call call, ReqGetPelupeluInfo request) =>
        call.Store.OutsideAccounts.Of(call.Player.Id, OutsideAccounts.Broadcasting) is { } name
            ? new() { isLinked = true, pelupeluUserId = name.ToLowerInvariant(), nickName = name }
            : new();

    public static ResRemovePelupeluInfo UnlinkBroadcasting(Call call, ReqRemovePelupeluInfo request)
    {
        bool isLinked = call.Store.OutsideAccounts.Of(call.Player.Id, OutsideAccounts.Broadcasting) is not null;
        call.Store.OutsideAccounts.Unlink(call.Player.Id, OutsideAccounts.Broadcasting);
        return new ResRemovePelupeluInfo { result = isLinked };
    }

    /// <summary>It is shown again, so it is stored as it is; it opens nothing but the player's history.</summary>
    public static ResGetHistoryLoginPassword GetHistoryPassword(Call call, ReqGetHistoryLoginPassword request)
    {
        call.KeepsAnswer = false;
        OutsideAccounts accounts = call.Store.OutsideAccounts;
        string? password = request.reflesh ? null : accounts.Of(call.Player.Id, OutsideAccounts.History);
        if (password is null) accounts.Link(call.Player.Id, OutsideAccounts.History, password = Secret.NewCode(PasswordLength));
        return new ResGetHistoryLoginPassword { password = password };
    }
}
