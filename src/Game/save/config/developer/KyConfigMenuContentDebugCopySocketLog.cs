using Main;
using Network.WebSocket;

namespace Vandrix;

/// <summary>Copies what went over the game channel, and the last lines of the log.</summary>
public sealed class KyConfigMenuContentDebugCopySocketLog : KyConfigMenuDebugContent
{
    public void OnButtonClick() =>
        YbUtility.CopyTextToClipboard($"{ObservableSocket.CopyClipBoard()}\n{MainExceptionLog.CopyClipBoard()}");
}
