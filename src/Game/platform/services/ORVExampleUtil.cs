namespace Vandrix;

/// <summary>What the SDK answers and how it is set, for people who read logs.</summary>
public static class ORVExampleUtil
{
    public static string GetDisplayORVResult(ORVResult? result) =>
        result is null
            ? ""
            : $">>>> Result\n[Code] : {result.GetCode():x}\n[DetailCode] : {result.GetDetailCode():x}\n[Message] : {result.GetMessage()}\n\n";

    public static string GetDisplayCallbackResult(string name, object? value, bool isChild) =>
        value is null ? "" : isChild ? $"\t[{name}]\n\t{value}\n" : $"[{name}]\n{value}\n";

    public static string GetDisplayConfiguration()
    {
        string text = $">>>> Configuration\n[Log level] : {ORVConfiguration.LogLevel}\n[Launching zone] : {ORVConfiguration.LaunchingZone}\n";
        string? store = ORVConfiguration.MarketCode switch
        {
            "KG" => "Google Play Store",
            "KS" => "T Store",
            "KA" => "Apple Store",
            "KM" => "PC Store",
            _ => null,
        };
        return store is null ? text : $"{text}[Market] : {store}\n";
    }
}
