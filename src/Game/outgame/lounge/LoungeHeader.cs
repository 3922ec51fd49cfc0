namespace Main.Sns.Lounge;

/// <summary>What the heading over a part of the list says.</summary>
[TemplateRecord]
public sealed class LoungeHeader
{
    public LoungeItem.Type type;

    /// <summary>Names of the main texts; empty for none.</summary>
    public string titleId = "", infoId = "";
    public Sprite? icon;

    public string Title => TextOf(titleId);
    public string Info => TextOf(infoId);

    private static string TextOf(string id) => id.Length == 0 ? "" : KyMasterDataText.GetText(Enum.Parse<TEXT_ID_MAIN>(id));
}
