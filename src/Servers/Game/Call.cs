using Servers.Content;
using Servers.Http;
using Servers.Storage;

namespace Servers.Game;

/// <summary>One request while it is served: who asks, when, and all that an answer is made of.</summary>
internal sealed class Call(GameParts parts, Store store, Sender sender, Account? account, byte[] fingerprint, long now)
{
    public GameParts Server => parts;
    public Tables Tables => parts.Tables;
    public Store Store => store;

    /// <summary>In seconds since 1970.</summary>
    public int Now => (int)now;

    /// <summary>The same when the request is sent again.</summary>
    public byte[] Fingerprint => fingerprint;

    /// <summary>The request bears a good ticket.</summary>
    public bool HasPlayer => account is not null;
    public Account Player => account ?? throw new InvalidOperationException("This request is served without a login.");

    /// <summary>Where pushes reach the player.</summary>
    public ISocketPeer Client => sender.Client ?? throw new InvalidOperationException("This request has come over HTTP.");

    /// <summary>False for an answer that must not be stored. When it is sent again, such a request is done again.</summary>
    public bool KeepsAnswer { get; set; } = true;
}
