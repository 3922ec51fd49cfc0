namespace Protocol;

/// <summary>A message of one channel: it travels in <typeparamref name="TEnvelope"/>.</summary>
public interface IMessage<TEnvelope> where TEnvelope : Envelope
{
    int GetMessageId();
}
