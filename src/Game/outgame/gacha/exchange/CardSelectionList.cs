using System.Reactive;
using System.Reactive.Disposables;
using System.Reactive.Linq;
using Main.CacheData;
using Main.Common;

namespace Main.Abatar.CardGacha;

/// <summary>The day's cards, side by side below their gacha's banner.</summary>
public sealed class CardSelectionList : FixedListPanel<CardSelectionComponent, CardSelectionItem>
{
    public Abatar.MenuListView menuListView = null!;

    private readonly OneShot<Unit> layoutDetermined = new();
    private readonly SerialDisposable m_load = new();

    public Abatar.MenuListView MenuListView => menuListView;

    /// <summary>One value, when all cards have their pictures for the first time.</summary>
    public IObservable<Unit> LayoutDetermined => layoutDetermined;

    /// <summary>A filled copy of this list; none for a gacha that is drawn from.</summary>
    public SceneObject? Create(GachaItem item, SceneObject parent)
    {
        if (item.gachaType != (int)MASTER_GACHA_ID.GACHA_TYPE_SELECTION) return null;
        CardSelectionList list = Copy(this, parent.Transform);
        list.SceneObject.SetActive(true);
        list.SetData(item.gachaId, item.pattern);
        return list.SceneObject;
    }

    /// <summary>Without a price for the player's rank there are no cards.</summary>
    public void SetData(int gachaId, int pattern)
    {
        var price = KyMasterDataCardGachaPrice.GetRecord(gachaId, (int)ObservableUserData.User!.mostBattleRank);
        IObservable<List<CardSelectionItem>> items =
            price is not null && KyMasterDataTicket.GetRecordById(price.button1_ticket) is { } ticket
            ? YbAssetBundleLoaderEx.LoadAssetAsObservable<Sprite>(ticket.Image(), true).Select(icon => ItemsFor(price, icon))
            : Observable.Return<List<CardSelectionItem>>([]);
        m_load.Disposable = items.SelectMany(Show).Subscribe(_ =>
        {
            if (!layoutDetermined.HasFired) layoutDetermined.Fire(Unit.Default);
        }, static _ => { });
    }

    protected override void DestructionStep()
    {
        m_load.Dispose();
        base.DestructionStep();
    }

    private List<CardSelectionItem> ItemsFor(KyMasterDataCardGachaPriceRecord price, Sprite? icon) =>
    [
        .. menuListView.LineUpItems
            .Where(static offer => KyMasterDataCard.Instance.GetRecordById(offer.CardId) is not null)
            .Select(offer =>
                new CardSelectionItem(
                    offer.CardId, price.button1_name(), price.button1_ticket, price.button1_price, icon, offer.IsExchanged)),
    ];

    private IObservable<Unit> Show(List<CardSelectionItem> items)
    {
        DataSource = items;
        UpdateItems();
        return Components.Take(items.Count).Select(static card => card.LayoutDetermined).Merge().LastOrDefaultAsync();
    }
}

/// <summary>One of the day's cards.</summary>
/// <param name="cost">in tickets</param>
/// <param name="iconSprite">the ticket's</param>
/// <param name="hasSoldOut">the player has taken it today</param>
public sealed record CardSelectionItem(int cardId, string buttonText, int ticketId, int cost, Sprite? iconSprite, bool hasSoldOut);
