namespace Protocol;

public interface IDatagramBody
{
    /// <summary>The id of the message that it carries.</summary>
    int protocolId { get; }
}
