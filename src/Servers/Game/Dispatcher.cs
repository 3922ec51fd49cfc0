using System.Security.Cryptography;
using Engine;
using Microsoft.Data.Sqlite;
using Network.WebSocket;
using packet;
using Protocol;
using Servers.Game.Requests;
using Servers.Storage;

namespace Servers.Game;

/// <summary>What all requests have in common: the check of the ticket, one transaction, no second time, and a code for each failure.</summary>
internal sealed class Dispatcher(GameParts parts, TimeProvider time) : IDisposable
{
    private Store? _store;

    public (Result Result, Record? Answer) Serve(Sender sender, Envelope body)
    {
        if (body.GetMessages() is not [var (_, request)]) return (body.GetMessages().Count == 0 ? Result.ERROR_NO_HANDLER : Result.ERROR_BAD_PARAMERTER, null);
        try
        {
            Store store = _store ??= new Store(parts.Settings.DataFile);
            return (Result.SUCCESS, store.Database.Transaction(() => Answer(store, sender, request)));
        }
        catch (ResultException refusal) { return (refusal.Result(), null); }
        catch (Exception e)         // one request's fault is not the connection's end
        {
            Log.Exception(e);
            return (e is SqliteException ? Result.ERROR_EXCEPTION_DB : Result.ERROR_EXCEPTION, null);
        }
    }

    public void Dispose() => _store?.Dispose();

    private Record Answer(Store store, Sender sender, Record request)
    {
        long now = time.GetUtcNow().ToUnixTimeSeconds();
        Handler? handler = AllRequests.Find(request);
        Result ticket = store.Tickets.Check(sender.UserId, sender.Ticket, now);
        if (ticket != Result.SUCCESS && handler is not { IsForAnybody: true }) throw new ResultException(ticket);
        if (handler is null) throw new ResultException(Result.ERROR_NOT_IMPLEMENTED);

        Account? account = ticket == Result.SUCCESS ? store.Accounts.Find(sender.UserId) : null;
        var call = new Call(parts, store, sender, account, Fingerprint(sender, request), now);
        return handler.IsForAnybody ? handler.Serve(call, request) : ServeOnce(handler, call, sender.Channel, request);
    }

    private static Record ServeOnce(Handler handler, Call call, RequestChannel channel, Record request)
    {
        Store store = call.Store;
        if (store.Answers.Find(call.Player.Id, channel, call.Fingerprint) is { } kept) return handler.ReadAnswer(kept);
        long changes = store.Database.Changes;
        Record answer = handler.Serve(call, request);
        if (call.KeepsAnswer && store.Database.Changes != changes) store.Answers.Keep(call.Player.Id, channel, call.Fingerprint, VdxSerializer.Encode(answer));
        return answer;
    }

    /// <summary>Without the ticket, which may have been renewed between two tries.</summary>
    private static byte[] Fingerprint(Sender sender, Record request) => SHA256.HashData(
        [.. BitConverter.GetBytes(sender.UserId), .. BitConverter.GetBytes(sender.RequestId), .. BitConverter.GetBytes(request.GetMessageId()), .. VdxSerializer.Encode(request)]);
}
