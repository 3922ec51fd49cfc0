namespace minigame.dizeZiver;

/// <summary>Keeps an effect for each judgement.</summary>
public sealed class KyMiniGameDizeZiverNoteEffectController : Component
{
    /// <summary>By <see cref="Judge"/>.</summary>
    public KyMiniGameDizeZiverNoteEffect[] effects = [];

    public void SetEffect(Judge judge)
    {
        if (judge != Judge.None) effects[(int)judge].SetActive();
    }

    protected override void CreationStep()
    {
        foreach (KyMiniGameDizeZiverNoteEffect effect in effects) effect.Initialize();
        Transform.SetAsLastSibling();
    }
}
