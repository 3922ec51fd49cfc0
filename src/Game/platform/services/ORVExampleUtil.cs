namespace Vandrix;

/// <summary>What the SDK answers, for people who read logs. Only the members called so far.</summary>
public static class ORVExampleUtil
{
    public static string GetDisplayORVResult(ORVResult? result) =>
        result is null
            ? ""
            : $">>>> Result\n[Code] : {result.GetCode():x}\n[DetailCode] : {result.GetDetailCode():x}\n[Message] : {result.GetMessage()}\n\n";

    public static string GetDisplayCallbackResult(string name, object? value, bool isChild) =>
        value is null ? "" : isChild ? $"\t[{name}]\n\t{value}\n" : $"[{name}]\n{value}\n";
}
