namespace Protocol;

/// <summary>What travels over a socket: a header, and a body that carries one message.</summary>
public interface IPacket<TSession, TRpc> where TSession : ISession where TRpc : Envelope
{
    TSession? session { get; set; }
    TRpc? rpc { get; set; }
}
