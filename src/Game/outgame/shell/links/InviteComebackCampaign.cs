using UrlScheme;

namespace Main;

/// <summary>A friend's call to come back, until the server has heard of it.</summary>
public sealed class InviteComebackCampaign
{
    /// <summary>The player's own code, once the server has issued it.</summary>
    public static string? CachedCharacterCode { get; set; }
    public static bool IsCachedCharacterCode => !string.IsNullOrEmpty(CachedCharacterCode);

    public bool CanRequest { get; private set; }
    public string CharacterCode { get; private set; } = "";

    public static string BuildSchemeData() => $"Id={CachedCharacterCode}";
    public void Complete() => CanRequest = false;

    public void Process(UrlSchemeReceiver.ParsedData link)
    {
        if (link.Type != nameof(InviteComebackCampaign) || !link.Data.TryGetValue("Id", out string? codes)) return;
        CanRequest = true;
        CharacterCode = codes.Split(',')[^1];
        MessageBroker.Default.Publish(Events.DetectionInviteComebackCampaign.Get(CharacterCode));
    }
}
