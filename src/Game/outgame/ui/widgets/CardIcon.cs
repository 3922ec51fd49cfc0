using System.Reactive.Disposables;

namespace Main.Common;

/// <summary>A small card with its rarity, level and limit break.</summary>
public sealed class CardIcon : Component
{
    public Image imgCard = null!, imgRarity = null!;
    public TextLabel txtLevel = null!, txtLimitBreak = null!;

    /// <summary>Taps, if the icon has a button.</summary>
    public readonly Signal<structure.CardInfo> OnClick = new();
    private readonly SerialDisposable m_loads = new();
    private structure.CardInfo? cardInfo;

    /// <summary>A card that this client does not know yet is shown as another one, and stays what it is.</summary>
    public void SetData(structure.CardInfo cardInfo)
    {
        this.cardInfo = cardInfo;
        KyMasterDataCard cards = KyMasterDataCard.Instance;
        if ((cards.GetRecordById(cardInfo.cardId) ?? cards.GetRecordById(KyMasterDataCard.FAIL_SAFE_CARD_ID)) is not { } card) return;
        m_loads.Disposable = StableCompositeDisposable.Create(
            YbAssetBundleLoaderEx.LoadAssetAsObservable<Sprite>(card.DeckImage(), true).Subscribe(sprite => imgCard.Sprite = sprite),
            YbAssetBundleLoaderEx.LoadAssetAsObservable<Sprite>(card.ImageRarity(), true).Subscribe(sprite => imgRarity.Sprite = sprite));
        Boot.CardFrame? frame = GetComponent<Boot.CardFrame>();
        if (frame != null) frame.Show(card);
        txtLevel.Text = CardLevel.Of(card.id, cardInfo).ToString();
        txtLimitBreak.Text = cardInfo.limitBreak.ToString();
        txtLimitBreak.Transform.Parent!.SceneObject.SetActive(cardInfo.limitBreak > 0);
    }

    protected override void StartStep()
    {
        var button = GetComponent<Button>();
        if (button == null) return;
        button.Click.Add(() =>
        {
            if (cardInfo is not null) OnClick.OnNext(cardInfo);
        });
    }

    protected override void DestructionStep() => m_loads.Dispose();
}
