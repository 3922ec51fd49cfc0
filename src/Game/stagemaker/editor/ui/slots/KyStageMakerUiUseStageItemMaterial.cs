/*
 * Shows one piece slot and turns presses and flicks into choices. SetData draws the slot's state,
 * then LoadPictures finds the neighbours that a flick would bring, loads the three pictures and
 * gives them with their callbacks to the flick button. A flick runs Change, which puts the
 * neighbour into the slot item that the list also holds, redraws the bar and selects the slot.
 * Presses and flicks both end in onSelect, which passes the slot to the footer menu.
 */
using System.Globalization;
using System.Reactive.Disposables;
using System.Reactive.Linq;
using static Vandrix.KyStageMakerUiFooterMainMenu;

namespace Vandrix;

/// <summary>A piece in the builder's bar. A flick brings the next one of its kind.</summary>
public sealed class KyStageMakerUiUseStageItemMaterial : Component
{
    [TemplateField(Required = true)] public KyStageMakerUiUseStageItemList m_parentList = null!;
    [TemplateField(Required = true)] public KyStageMakerUiUpDownFlickButton m_flickPutItem = null!;
    [TemplateField(Required = true)] public Button m_btnPutItem = null!;
    [TemplateField(Required = true)] public Image m_imgRotation = null!;
    [TemplateField(Required = true)] public SceneObject m_goSelectPutItem = null!, m_goEmpty = null!;

    /// <summary>The slot can take another piece now.</summary>
    [TemplateField(Required = true)] public SceneObject m_goChange = null!;
    [TemplateField(Required = true)] public TextLabel m_txtNumLimits = null!;
    [TemplateField(Required = true)] public Tweener m_tweenChange = null!;
    public SceneObject[] m_goDisableOnSelectStageItemMode = [];

    /// <summary>
    /// Starts as an empty slot, so that a press before the first SetData finds an item and not
    /// null.
    /// </summary>
    private KyStageMakerUiUseStageItemItem m_item = new();
    private CompositeDisposable? m_disposables;
    private KyMasterDataStageMakerItemRecord? m_nextRecord, m_prevRecord;
    private Sprite? m_currentSprite, m_nextSprite, m_prevSprite;

    public KyStageMakerUiUpDownFlickButton FlickButton => m_flickPutItem;

    private static KyMasterDataStageMakerItem Pieces => KyMasterDataStageMakerItem.Instance;

    public void SetData(KyStageMakerUiUseStageItemItem item, CompositeDisposable disposables)
    {
        m_item = item;
        m_disposables = disposables;
        bool isEditing = item.Mode == Mode.EditStage;
        foreach (SceneObject shown in m_goDisableOnSelectStageItemMode) shown.SetActive(isEditing);
        ShowChangeMarker(isEditing);
        m_goSelectPutItem.SetActive(item.IsTarget);
        m_goEmpty.SetActive(item.StageItemRecord is null);
        m_imgRotation.SceneObject.SetActive(item.StageItemRecord is { canRotate: true });
        ShowCount(item.StageItemRecord);
        // Whoever flicks sees the change to its end; then the bar is drawn anew.
        if (m_flickPutItem.IsChanging) return;
        m_flickPutItem.SetVisible(item.StageItemRecord is not null);
        m_flickPutItem.SetEnableButton(item.StageItemRecord is not null && isEditing);
        if (item.StageItemRecord is { } row) LoadPictures(row);
    }

    protected override void StartStep() => m_btnPutItem.OnClickUniqueAsObservable().Subscribe(_ =>
    {
        // A filled slot in EditStage is left out: the flick button is enabled then and has its own
        // onSelect from Setup. In an empty slot or in SelectStageItem that button is disabled, so
        // the press is taken here.
        if (m_item.StageItemRecord is null || m_item.Mode == Mode.SelectStageItem) onSelect();
    }).BindTo(this);

    private void ShowChangeMarker(bool isEditing)
    {
        // An id other than 0 means that a piece is picked in the menu: outside EditStage the
        // marker then shows on this slot, cursor or not, and its tween plays. Without one the
        // marker needs the cursor and stays still.
        bool isChosen = !isEditing && KyStageMakerUiSelectStageItemMenu.Instance.GetTargetStageItemId() != 0;
        m_goChange.SetActive(isChosen || (!isEditing && m_item.IsTarget));
        if (isChosen) m_tweenChange.PlayFromStart();
    }

    private void ShowCount(KyMasterDataStageMakerItemRecord? row)
    {
        bool isLimited = row is not null && row.HasPutLimit();
        m_txtNumLimits.SceneObject.SetActive(isLimited);
        if (!isLimited) return;
        // The first number is what may still be put: with a limit of 5 and 2 on the stage the
        // label reads 3/5. The row is not null here, since isLimited is false for null.
        int left = row!.put_max_num - KyStageMakerBuildManager.Instance.GetStageItemPutCountById(row.id);
        m_txtNumLimits.Text = string.Create(CultureInfo.InvariantCulture, $"{left}/{row.put_max_num}");
    }

    private void LoadPictures(KyMasterDataStageMakerItemRecord row)
    {
        m_nextRecord = Offer(row, Pieces.GetNextRecordOfCategoryById);
        m_prevRecord = Offer(row, Pieces.GetPrevRecordOfCategoryById);
        // Setup waits for all three loads, so the button gets its pictures as one set. The
        // subscription goes into the disposables that SetData has stored just before.
        m_disposables!.Add(Streams.WhenAll(
            Load(row, sprite => m_currentSprite = sprite),
            Load(m_nextRecord, sprite => m_nextSprite = sprite),
            Load(m_prevRecord, sprite => m_prevSprite = sprite)).Subscribe(_ => m_flickPutItem.Setup(
            m_currentSprite, m_nextSprite, m_prevSprite, onSelect, true, () => Change(m_nextRecord), () => Change(m_prevRecord))));
    }

    private static IObservable<Sprite?> Load(KyMasterDataStageMakerItemRecord row, Action<Sprite?> keep) =>
        YbAssetBundleLoaderEx.LoadAssetAsObservable<Sprite>(row.stageItemThumbnailPath, true).Do(keep);

    /// <summary>The next piece of the kind that lies in no slot; the piece itself when there is none.</summary>
    private KyMasterDataStageMakerItemRecord Offer(
        KyMasterDataStageMakerItemRecord own, Func<int, KyMasterDataStageMakerItemRecord?> step)
    {
        KyMasterDataStageMakerItemRecord offer = own;
        // With N piece slots at most N-1 other pieces lie in the bar, so N steps are enough to get
        // past them. If the slots hold A, B and C, and the kind runs A, B, C, D, the steps from A
        // give B, C and then D, which is free.
        for (int i = m_parentList.DataSource.Count(static slot => slot.Type == KyStageMakerUiUseStageItemItem.ButtonType.Material); i > 0; i--)
        {
            // When there is no neighbour the piece itself is taken, and the next line ends the
            // walk with it.
            offer = step(offer.id) ?? own;
            if (offer.id == own.id || m_parentList.GetTargetStageItemIdItem(offer.id) is null) return offer;
        }
        return own;
    }

    private void Change(KyMasterDataStageMakerItemRecord? record)
    {
        // Written straight into the item and not through SetItem, because Offer has already passed
        // over pieces that lie in a slot. onSelect comes after it, so that the new piece is the
        // one selected.
        m_item.StageItemRecord = record;
        m_parentList.UpdateItems();
        onSelect();
    }

    private void onSelect()
    {
        if (!m_parentList.IsFlicking()) KyStageMakerUiFooterMainMenu.Instance.SelectSlot(m_item);
    }
}
