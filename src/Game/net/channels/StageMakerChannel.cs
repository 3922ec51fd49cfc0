/*
 * Adapts stage maker packets to the generic HTTP channel: supplies the server's address, wraps
 * each call in a header, and takes answers apart.
 */
using stagemakerpacket;
using ButtonMode = Network.NetworkDialogHelper.ButtonMode;

namespace Network.Http;

/// <summary>What lies behind <see cref="ObservableStageMakerHttp"/>. It has no session, and no code means anything special.</summary>
internal sealed class StageMakerChannel : HttpChannel<StageMakerPacket, StageMakerRpc>
{
    /// <summary>
    /// Read anew from the game status at each access; nothing is cached here.
    /// </summary>
    protected override (string Host, int Port) Server => (KyGameStatus.Instance.StageMakerHost, KyGameStatus.Instance.StageMakerPort);

    /// <summary>
    /// The id travels as requestId, the same field that Unpack reads from an answer.
    /// </summary>
    protected override StageMakerPacket MakePacket(int id, StageMakerRpc rpc) =>
        new() { header = new StageMakerHeader { userId = UserId, requestId = id }, rpc = rpc };
    /// <summary>
    /// Must hold before Unpack, which dereferences the header unchecked.
    /// </summary>
    protected override bool HasHeader(StageMakerPacket packet) => packet.header is not null;
    /// <summary>
    /// The rpc may be null even when the header is there.
    /// </summary>
    protected override (int Id, Enum Result, StageMakerRpc? Rpc) Unpack(StageMakerPacket packet) =>
        (packet.header!.requestId, packet.header.result, packet.rpc);

    protected override void ShowErrorDialog(string clientMsg, int code, StageMakerPacket? answer, ButtonMode buttonMode) =>
        ObservableHttpUI.Instance.ShowErrorDialog(clientMsg, (Result)code, answer?.header, buttonMode);
}
