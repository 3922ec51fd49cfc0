namespace Main.Battle.GuildRanking;

/// <summary>A guild's place, in the look of one grade.</summary>
[TemplateRecord]
public sealed class RankElement
{
    public SceneObject root = null!;
    public TextLabel ranking = null!;

    /// <param name="looks">one for each grade; the first is for guilds without one, and for grades that have no look</param>
    public static void Show(RankElement[] looks, int grade, int place)
    {
        RankElement shown = looks.ElementAtOrDefault(grade) ?? looks[0];
        foreach (RankElement look in looks) look.root.SetActive(look == shown);
        shown.ranking.Text = place < 1 ? "-" : $"{place}";
    }
}
