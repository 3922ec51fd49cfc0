using Main.Common;

namespace Main.Account;

/// <summary>A row of buttons, one for each deck, that scrolls sideways. The chosen one is twice as wide.</summary>
public abstract class DeckBar<TButton, TItem> : FixedListPanel<TButton, TItem> where TButton : FixedListPanelComponent<TItem>
{
    /// <summary>Of a button that is not chosen, with the space behind it.</summary>
    public float m_buttonWidth = 128;

    /// <summary>Scrolls until a button stands at a place of the view, as far as the row reaches.</summary>
    public void ScrollTo(int idx, float targetPosX)
    {
        RectTransform content = scrollRect!.Content!;
        float range = content.Rect.Width - ((RectTransform)scrollRect.Transform).Rect.Width;
        if (idx >= components.Count || range <= 0) return;
        float x = components[idx].Transform.LocalPosition.X + content.LocalPosition.X;
        MoveScrollPosition(scrollRect.HorizontalNormalizedPosition + (x - targetPosX) / range);
    }

    public void MoveScrollPosition(float pos) => scrollRect!.HorizontalNormalizedPosition = Math.Clamp(pos, 0, 1);

    public override void UpdateItems()
    {
        RectTransform content = scrollRect!.Content!;
        content.SizeDelta = content.SizeDelta with { X = (customItems.Count + 1) * m_buttonWidth };
        base.UpdateItems();
    }
}
