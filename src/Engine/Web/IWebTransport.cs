namespace Engine;

/// <summary>Carries requests to servers and their answers back.</summary>
public interface IWebTransport
{
    /// <summary>
    /// Ends in <see cref="WebRequest.Answer"/> or <see cref="WebRequest.Fail"/>, on any thread and also before it returns.
    /// </summary>
    void Send(WebRequest request);
}
