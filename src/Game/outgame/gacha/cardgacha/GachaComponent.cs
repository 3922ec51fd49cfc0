/*
 * Shows one item of the gacha list in the form that its type asks for. SetData stores the item and
 * picks the method for its category, and that method first calls TakeForm to switch the shared
 * parts of the row on or off. Rows are reused: the day's cards or a heading made for an earlier
 * item are filled again if the form is the same, and otherwise destroyed. Taps read Item at that
 * moment, so they act on what the row shows now.
 */
using Main.Common;
using Main.Windows;
using static Vandrix.MASTER_GACHA_ID;

namespace Main.Abatar.CardGacha;

/// <summary>A row of the card gachas: one to draw from, the day's cards to choose among, or a heading.</summary>
public sealed partial class GachaComponent : FixedListPanelComponent<GachaItem>
{
    public enum GachaObjectCategory { Unknown, Normal, Selection, Separator }

    public RawImage imgBanner = null!;
    public Button btnBanner = null!;
    public TextLabel txtEndDate = null!;
    public SceneObject imgBaseOutline = null!, buttonRoot = null!, spacingForSeparator = null!;
    public CardSelectionList cardSelection = null!;
    public GachaSeparatorFactory separatorFactrory = null!;
    public Abatar.MenuListView menuListView = null!;

    /// <summary>The day's cards or the heading that hangs in the row, and the item that it was made for.</summary>
    private SceneObject? currentOtherComponent;
    private GachaItem? currentOtherItem;

    /// <summary>
    /// Looked up through Item at each access, so Item must be set first. It is null without a
    /// matching record, and callers then go on with 0 for the value they need.
    /// </summary>
    private KyMasterDataCardGachaTableRecord? Pattern => KyMasterDataCardGachaTable.GetRecordByKey(Item.gachaId, Item.pattern);

    public static GachaObjectCategory GetCategory(int gachaType) => (MASTER_GACHA_ID)gachaType switch
    {
        GACHA_TYPE_NORMAL or GACHA_TYPE_TIME or GACHA_TYPE_COUNT or GACHA_TYPE_DAILY => GachaObjectCategory.Normal,
        GACHA_TYPE_SELECTION => GachaObjectCategory.Selection,
        GACHA_TYPE_SEPARATOR => GachaObjectCategory.Separator,
        _ => GachaObjectCategory.Unknown,
    };

    public override void SetData(GachaItem item)
    {
        // Set before the switch, since TakeForm and Pattern read it. A type of the category
        // Unknown matches no case, and the row keeps its former look.
        Item = item;
        switch (GetCategory(item.gachaType))
        {
            case GachaObjectCategory.Normal: SetDataNormalGacha(item); break;
            case GachaObjectCategory.Selection: SetDataSelection(item); break;
            case GachaObjectCategory.Separator: SetDataSeparator(item); break;
        }
    }

    protected override void StartStep()
    {
        btnBanner.OnClickUnique(_ => OpenDetails()).BindTo(this);
        btnPlay1.OnClickUnique(_ => menuListView.PlayCardGacha(Item.gachaId, Item.pattern, isType1: true)).BindTo(this);
        btnPlay2.OnClickUnique(_ => menuListView.PlayCardGacha(Item.gachaId, Item.pattern, isType1: false)).BindTo(this);
    }

    private void OpenDetails()
    {
        SimpleHtmlWindow pages = MainControl.Instance.SimpleHtmlWindow;
        // A text for the pattern's information id is taken as the address of the page. If it is
        // empty, the page is opened by gacha and pattern instead.
        string url = KyMasterDataText.GetText(TEXT_GROUP_INDEX.GACHA, Pattern?.information_id ?? 0);
        if (url.Length > 0) pages.OpenCardGachaInfoView(url);
        else pages.OpenCardGachaView(Item.gachaId, Item.pattern);
    }

    /// <summary>Shows the parts that the form has. What hangs in the row stays only for another item of the same form.</summary>
    private void TakeForm(GachaObjectCategory form)
    {
        bool isHeading = form == GachaObjectCategory.Separator, isDrawn = form == GachaObjectCategory.Normal;
        imgBanner.SceneObject.SetActive(!isHeading);
        imgBaseOutline.SetActive(!isHeading);
        GetComponent<Image>()!.Enabled = !isHeading;
        spacingForSeparator.SetActive(isHeading);
        imgHeroTicketRoot.SetActive(isDrawn);
        imgCardTicketRoot.SetActive(isDrawn);
        buttonRoot.SetActive(isDrawn);
        txtEndDate.SceneObject.SetActive(isDrawn);
        txtBalloon.ShowParent(isDrawn);
        // currentOtherItem still is the former item here and tells what the hanging part was made
        // for. It is set whenever the part is, because TakeForm runs before either is created.
        if (currentOtherComponent != null && GetCategory(currentOtherItem!.gachaType) != form)
        {
            // Hidden first, so that it is out of sight even if the destruction takes effect later.
            currentOtherComponent.SetActive(false);
            Destroy(currentOtherComponent);
            // Tells SetDataSelection and SetDataSeparator to create a new part.
            currentOtherComponent = null;
        }
        // Only after the comparison above, which needs the former item.
        currentOtherItem = Item;
    }

    private void SetDataSelection(GachaItem item)
    {
        TakeForm(GachaObjectCategory.Selection);
        disposables.Add(GachaRow.ShowBanner(imgBanner, GachaRow.BannerUrl(Pattern?.image ?? 0)));
        if (currentOtherComponent != null)
        {
            currentOtherComponent.GetComponent<CardSelectionList>()!.SetData(item.gachaId, item.pattern);
            return;
        }
        currentOtherComponent = cardSelection.Create(item, SceneObject);
        // The height of the row depends on the cards inside, so the row is laid out again one
        // frame after they have settled. This is subscribed only when the list is created, not
        // when it is filled again.
        disposables.Add(currentOtherComponent!.GetComponent<CardSelectionList>()!.LayoutDetermined
            .Subscribe(_ => Streams.NextFrame().Subscribe(_ => GetComponent<LayoutGroup>()!.UpdateLayout()).BindTo(this)));
    }

    private void SetDataSeparator(GachaItem item)
    {
        TakeForm(GachaObjectCategory.Separator);
        // Create gives null for an item that is no heading, but SetData comes here only with the
        // separator type.
        if (currentOtherComponent == null) currentOtherComponent = separatorFactrory.Create(item, SceneObject);
        else currentOtherComponent.GetComponent<GachaSeparator>()!.SetData(item.gachaId, separatorFactrory.GetIcon(item.gachaId));
    }
}
