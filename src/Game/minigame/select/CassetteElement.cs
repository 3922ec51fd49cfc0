namespace minigame.cassetteSelect;

/// <summary>A game of the menu.</summary>
[TemplateRecord]
public sealed class CassetteElement
{
    /// <summary>The console loads a game by its template's name.</summary>
    public KyMiniGameBase minigameTemplate = null!;
    public Sprite? image;

    public KyMiniGameBase MiniGameTemplate => minigameTemplate;
    public Sprite? Image => image;
}
