using System.Security.Cryptography;
using Engine;
using Microsoft.Data.Sqlite;
using Network.WebSocket;
using packet;
using Protocol;
using Servers.Game.Requests;
using Servers.Http;
using Servers.Storage;

namespace Servers.Game;

/// <summary>What all requests have in common: ticket, limits, one transaction, no second time, and a code for each failure.</summary>
internal sealed class Dispatcher(GameParts parts, TimeProvider time) : IDisposable
{
    private Store? _store;

    /// <summary>For any thread, and before the request has its turn.</summary>
    /// <returns>what the request's handler wants to have read by then; none for most</returns>
    public static object? Unpack(Envelope body) =>
        body.GetMessages() is [var (_, request)] && AllRequests.Find(request)?.Unpack is { } unpack && Limits.Allow(request)
            ? unpack(request)
            : null;

    /// <returns>none for the recording of a message that has been served</returns>
    public (Enum Result, Record? Answer)? Serve(Sender sender, Envelope body)
    {
        if (body.GetMessages().Count == 0) return (Result.ERROR_NO_HANDLER, null);
        if (body.GetMessages() is not [var (_, request)]) return (Result.ERROR_BAD_PARAMERTER, null);
        try
        {
            Store store = Open();
            RunDueJobs();
            (Call call, Record? answer) = store.Database.Transaction(() => Answer(store, sender, request));
            if (answer is null) return null;
            if (call.HasPlayer && sender.Client is { } client) Bind(call.Player.Id, sender.Channel, client);
            foreach (Action effect in call.WhenStored) effect();
            return (Result.SUCCESS, answer);
        }
        catch (ResultException refusal) { return (refusal.Result(), null); }
        catch (LobbyResultException refusal) { return (refusal.Result(), null); }
        catch (Exception e)         // one request's fault is not the connection's end
        {
            Log.Exception(e);
            return (e is SqliteException ? Result.ERROR_EXCEPTION_DB : Result.ERROR_EXCEPTION, null);
        }
    }

    /// <summary>Not before the first request, which opens the file.</summary>
    public void RunDueJobs()
    {
        try
        {
            if (_store is not null) TimedJobs.RunDue(_store.Jobs, (int)time.GetUtcNow().ToUnixTimeSeconds(), Run);
        }
        catch (SqliteException e) { Log.Exception(e); }
    }

    /// <summary>As a request without a player: in one transaction, and with what follows when it is stored.</summary>
    public void Run(Action<Call> work)
    {
        Store store = Open();
        var call = new Call(parts, store, AccountsIn(store), null, [], time.GetUtcNow().ToUnixTimeSeconds());
        store.Database.Transaction(() =>
        {
            work(call);
            call.Accounts.SaveChanged();
            return call;
        });
        foreach (Action effect in call.WhenStored) effect();
    }

    /// <summary>The next request opens it again.</summary>
    public void Close()
    {
        _store?.Dispose();
        _store = null;
    }

    public void Dispose() => Close();

    /// <exception cref="InvalidDataException">the accounts are lost, and nobody has said yet whether they begin anew</exception>
    private Store Open()
    {
        if (_store is not null) return _store;
        string file = parts.Settings.DataFile;
        if (new AccountsFile(file).IsLost) throw new InvalidDataException($"{file} holds no accounts, but its copy does.");
        return _store = new Store(file);
    }

    private Accounts AccountsIn(Store store) => new(store.Database, parts.Connections.LastHere);

    /// <summary>A push goes where the player's last request has come from.</summary>
    private void Bind(int userId, RequestChannel channel, ISocketPeer client)
    {
        if (channel == RequestChannel.Lobby) parts.Lounges.Bind(userId, client);
        else parts.Connections.Bind(userId, client);
    }

    private (Call, Record?) Answer(Store store, Sender sender, Record request)
    {
        long now = time.GetUtcNow().ToUnixTimeSeconds();
        Handler? handler = AllRequests.Find(request);
        Result ticket = store.Tickets.Check(sender.UserId, sender.Ticket, now);

        // Only the game channel renews tickets. Whoever chats for hours is not to lose the lounge over that.
        if (ticket == Result.ERROR_EXPIRED_TICKET && sender is { Channel: RequestChannel.Lobby, Ticket.Length: > 0 })
            ticket = Result.SUCCESS;
        Refuse.Unless(ticket == Result.SUCCESS || handler is { IsForAnybody: true }, ticket);
        Refuse.Unless(handler is not null, Result.ERROR_NOT_IMPLEMENTED);
        Refuse.Unless(Limits.Allow(request));

        Accounts accounts = AccountsIn(store);
        Account? account = ticket == Result.SUCCESS ? accounts.Find(sender.UserId) : null;
        var call = new Call(parts, store, accounts, account, Fingerprint(sender, request), now)
        {
            Addresses = sender.Client?.ReachedAt ?? parts.Settings.Addresses,
            Origin = sender.Origin,
            Unpacked = sender.Unpacked,
        };
        return (call, ServeOnce(handler, call, sender, request));
    }

    private Record? ServeOnce(Handler handler, Call call, Sender sender, Record request)
    {
        // Over the socket a client that asks again encrypts again. Over HTTP it sends the same bytes.
        Store store = call.Store;
        bool isHeard = store.Heard.Has(sender.Mark);
        if (isHeard && sender.Channel != RequestChannel.Http) return null;
        if (!handler.IsForAnybody && store.Answers.Find(call.Player.Id, sender.Channel, call.Fingerprint) is { } kept)
            return handler.ReadAnswer(kept);
        if (isHeard) return null;

        int player = call.HasPlayer ? call.Player.Id : 0;
        Refuse.Unless(parts.Allowances.MayChange(player, call.Origin), Result.ERROR_LIMITOVER);
        long changes = store.Database.Changes;
        Record answer = handler.Serve(call, request);
        call.Accounts.SaveChanged();
        bool hasWritten = store.Database.Changes != changes;
        bool changesNothing = !hasWritten && call.WhenStored.Count == 0 && sender.Channel != RequestChannel.Lobby;
        if (changesNothing) return answer;
        parts.Allowances.NoteChange(player, call.Origin);

        store.Heard.Add(sender.Mark, call.Now, handler.IsForAnybody ? null : call.Now + (long)parts.Settings.TicketLife.TotalSeconds);
        if (hasWritten && call.KeepsAnswer && !handler.IsForAnybody)
            store.Answers.Keep(call.Player.Id, sender.Channel, call.Fingerprint, VdxSerializer.Encode(answer));
        return answer;
    }

    /// <summary>Without the ticket, which may have been renewed between two tries.</summary>
    private static byte[] Fingerprint(Sender sender, Record request) => SHA256.HashData(
    [
        .. BitConverter.GetBytes(sender.UserId),
        .. BitConverter.GetBytes(sender.RequestId),
        .. BitConverter.GetBytes(request.GetMessageId()),
        .. VdxSerializer.Encode(request),
    ]);
}
