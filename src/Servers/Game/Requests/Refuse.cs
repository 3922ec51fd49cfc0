using System.Diagnostics.CodeAnalysis;
using Network.WebSocket;
using packet;

namespace Servers.Game.Requests;

/// <summary>Ends a request with an error code, and undoes what it has written.</summary>
internal static class Refuse
{
    public static void Unless([DoesNotReturnIf(false)] bool isAllowed, Result code = Result.ERROR_BAD_PARAMERTER)
    {
        if (!isAllowed) throw new ResultException(code);
    }

    public static T UnlessThere<T>(T? found, Result code = Result.ERROR_BAD_PARAMERTER) where T : class =>
        found ?? throw new ResultException(code);
}
