namespace Main.Sns.Mission;

/// <summary>How one group of missions is headed and coloured.</summary>
[TemplateRecord]
public sealed class MissionHeader
{
    public int type;

    /// <summary>Names of <see cref="TEXT_ID_MAIN"/>; none for no text.</summary>
    public string? titleId, memoId;
    public string? txtIconPath;
    public Color color;

    public string title => TextOf(titleId);
    public string memo => TextOf(memoId);

    private static string TextOf(string? name) => Enum.TryParse(name, out TEXT_ID_MAIN id) ? KyMasterDataText.GetText(id) : "";
}
