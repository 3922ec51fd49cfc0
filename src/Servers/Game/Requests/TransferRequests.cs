using message;
using Network.WebSocket;
using packet;
using Servers.Storage;
using Vandrix;

namespace Servers.Game.Requests;

/// <summary>Moves an account to another device, by a code and the player's name. Where the devices are does not matter here.</summary>
internal static class TransferRequests
{
    public static ResTransferCodeIssue IssueCode(Call call, ReqTransferCodeIssue request)
    {
        Refuse.Unless(request.user_id == call.Player.Id);
        int length = (int)call.Tables.Parameter(vdx_Param_All_ID.DATA_TRANSFER_CODE_LEN).param1;
        long expires = call.Now + (long)call.Server.Settings.TransferCodeLife.TotalSeconds;
        call.KeepsAnswer = false;
        return new ResTransferCodeIssue { transferCode = call.Store.TransferCodes.Issue(call.Player.Id, length, expires) };
    }

    /// <summary>The account that the device had stays in the file without a device, and its own code still moves it.</summary>
    public static ResTransferAccount TakeOver(Call call, ReqTransferAccount request)
    {
        (Account wanted, bool isUsed) = Find(call, request.transferCode, request.userName);
        Refuse.Unless(wanted.Id != call.Player.Id, Result.ERROR_TRANSFER_CANT_ITSELF_TRANSFER);
        Refuse.Unless(!isUsed, Result.ERROR_TRANSFER_TRANSFER_DUPLICAION);
        string? sno = call.Player.Serial;
        Hand(call, call.Player, null);
        Hand(call, wanted, sno);
        return new ResTransferAccount();
    }

    /// <summary>For a device that has no account.</summary>
    public static ResTransferAccountFirst TakeOverFirst(Call call, ReqTransferAccountFirst request)
    {
        LoginRequests.CheckSerial(request.sno);
        (Account wanted, bool isUsed) = Find(call, request.transferCode, request.userName);
        bool isThere = wanted.Serial == request.sno;
        if (isUsed && isThere) return new ResTransferAccountFirst();         // the first answer got lost
        Refuse.Unless(!isThere, Result.ERROR_TRANSFER_CANT_ITSELF_TRANSFER);
        Refuse.Unless(!isUsed, Result.ERROR_TRANSFER_TRANSFER_DUPLICAION);
        Refuse.Unless(call.Accounts.FindBySerial(request.sno) is null, Result.ERROR_TRANSFER_CANT_TRANSFER);
        Hand(call, wanted, request.sno);
        return new ResTransferAccountFirst();
    }

    /// <summary>The same for a device that waits for lost data.</summary>
    public static ResTransferAccountFromSalvage TakeOverInsteadOfRescue(Call call, ReqTransferAccountFromSalvage request)
    {
        TakeOverFirst(call, new() { sno = request.sno, transferCode = request.transferCode, userName = request.userName });
        return new ResTransferAccountFromSalvage();
    }

    public static ResCreateUserForSalvage BeginRescue(Call call, ReqCreateUserForSalvage request)
    {
        Refuse.Unless(LoginRequests.FindByDevice(call, request.sno) is null);
        return new ResCreateUserForSalvage { inquiryCode = call.Store.Rescues.Begin(request.sno) };
    }

    private static (Account Account, bool IsUsed) Find(Call call, string code, string name)
    {
        Refuse.Unless(!string.IsNullOrWhiteSpace(code), Result.ERROR_TRANSFER_NULL_DATA);
        (int id, bool isUsed) = call.Store.TransferCodes.Find(code, call.Now) ?? throw new ResultException(Result.ERROR_TRANSFER_NOT_FOUND);
        Account account = call.Accounts.Find(id)!;
        Refuse.Unless(account.User.name == name, Result.ERROR_TRANSFER_WRONG_NAME);
        return (account, isUsed);
    }

    /// <summary>Its former device is logged out.</summary>
    private static void Hand(Call call, Account account, string? sno)
    {
        account.Serial = sno;
        call.Store.Tickets.Revoke(account.Id);
        if (sno is null) return;
        call.Store.TransferCodes.MarkUsed(account.Id);
        call.Store.Rescues.End(sno);
    }
}
