namespace Main.Battle.Ranking;

/// <summary>A tab of a ranking, and what marks it as the chosen one.</summary>
[TemplateRecord]
public class TabButton
{
    public Button button = null!;
    public SceneObject selected = null!;
}
