namespace minigame.cassetteSelect;

/// <summary>A game in the menu's strip. Its tweens lift it when it is the chosen one.</summary>
public sealed class CassetteListItemController : Component
{
    public Image image = null!;
    public LayoutElement layoutElement = null!;
    private Tweener[] tweeners = [];

    public LayoutElement LayoutElement => layoutElement;

    public CassetteListItemController Setup(Sprite? sprite, bool isFocus)
    {
        image.Sprite = sprite;
        if (isFocus) Focus();
        else Unfocus();
        return this;
    }

    public void Focus() => Play(forward: true);
    public void Unfocus() => Play(forward: false);

    protected override void CreationStep() => tweeners = GetComponents<Tweener>();

    private void Play(bool forward)
    {
        foreach (Tweener tweener in tweeners) tweener.PlayFromStart(forward);
    }
}
