namespace Protocol;

/// <summary>A request of the channel whose messages travel in <typeparamref name="TEnvelope"/>; its answer has the next id.</summary>
public interface IRequest<TEnvelope, TAnswer> : IMessage<TEnvelope> where TEnvelope : Envelope where TAnswer : Record;
