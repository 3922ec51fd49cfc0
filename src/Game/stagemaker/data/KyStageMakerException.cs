namespace Vandrix;

/// <summary>The stage maker cannot go on.</summary>
public class KyStageMakerException : Exception
{
    public KyStageMakerException() { }
    public KyStageMakerException(string message) : base(message) { }
    public KyStageMakerException(string message, Exception inner) : base(message, inner) { }
    public KyStageMakerException(string message, int code) : base(createMessage(message, code)) { }
    public KyStageMakerException(string message, int code, Exception inner) : base(createMessage(message, code), inner) { }

    private static string createMessage(string message, int code) => $"{message}\n(code:{code})";
}

/// <summary>A stage, its picture or a draft that cannot be read.</summary>
#pragma warning disable CA1710 // Logs are searched for this name.
public sealed class KyStageMakerExceptionInvalidData : Exception
#pragma warning restore CA1710
{
    public KyStageMakerExceptionInvalidData() { }
    public KyStageMakerExceptionInvalidData(string message) : base(message) { }
    public KyStageMakerExceptionInvalidData(string message, Exception inner) : base(message, inner) { }
}
