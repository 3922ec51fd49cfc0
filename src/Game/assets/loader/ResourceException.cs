namespace Vandrix;

/// <summary>A resource is there but of no use.</summary>
public sealed class ResourceException : Exception
{
    public ResourceException() { }
    public ResourceException(string message) : base(message) { }
    public ResourceException(string message, Exception innerException) : base(message, innerException) { }
}
