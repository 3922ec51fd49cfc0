namespace Protocol;

/// <summary>What travels over a relay: a header, and a body that carries one message.</summary>
public interface IDatagram<THeader, TData> where THeader : IDatagramHeader where TData : IDatagramBody
{
    THeader? header { get; set; }
    TData? data { get; set; }
}
