using System.Reactive.Disposables;

namespace Boot;

/// <summary>A card of the deck, on its button.</summary>
public sealed class CardSlot : Component
{
    public Image m_picture = null!;
    public CardFrame m_frame = null!;
    public TextLabel m_name = null!;
    private readonly SerialDisposable m_load = new();

    /// <param name="picture">none: it is loaded</param>
    public void Show(KyMasterDataCardRecord card, Sprite? picture)
    {
        m_name.Text = card.Name();
        m_frame.Show(card);
        m_load.Disposable = m_picture.ShowLoaded(card.DeckImage(), picture);
    }

    protected override void DestructionStep() => m_load.Dispose();
}
