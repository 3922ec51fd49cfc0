/*
 * Builds the catalogue from the master data, opens and closes it, and decides what a tap on a
 * piece does. Initialize fills the list on which the other methods work. Open and Close block the
 * input, clear the cursor and leave the rest to Move, which switches focus, footer and history
 * buttons and starts the tween. The marks for cursor and use are kept in the list's entries, and
 * the slots themselves in the footer.
 */
using System.Reactive.Linq;
using Main.Common;

namespace Vandrix;

/// <summary>The catalogue of pieces, which is pulled up over the stage.</summary>
public sealed class KyStageMakerUiSelectStageItemMenu : Singleton<KyStageMakerUiSelectStageItemMenu>, IHasWays
{
    [TemplateField(Required = true)] public CanvasGroup m_canvasGroup = null!;
    [TemplateField(Required = true)] public KyStageMakerUiSelectStageItemList m_stageItemList = null!;
    [TemplateField(Required = true)] public Button m_btnOpenClose = null!;

    /// <summary>Catches what is tapped beside the catalogue.</summary>
    [TemplateField(Required = true)] public Button m_btnCloseBg = null!;
    public Tweener[] m_openCloseTweeners = [];

    /// <summary>Of the catalogue and the slots. While one builds, the keys steer the hero.</summary>
    public FocusArea m_focusArea = null!;
    private bool m_isOpen;

    UiEvent IHasWays.WayIn { get; } = new();
    UiEvent IHasWays.WayOut { get; } = new();

    public bool IsOpen => m_isOpen;

    private static KyStageMakerUiFooterMainMenu Footer => KyStageMakerUiFooterMainMenu.Instance;
    private static KyStageMakerActiveStageItem Active => KyStageMakerActiveStageItem.Instance;

    /// <param name="aUseStageItemIdList">the pieces that lie in the slots</param>
    public void Initialize(IReadOnlyCollection<int> aUseStageItemIdList) => initializeStageItemList(aUseStageItemIdList);

    public void Open()
    {
        // The block lasts as long as the tween. Only OnFinishOpenCloseTween lifts it here, so the
        // tween has to report its end, or the input stays blocked.
        MainContentViewManager.Instance.SetBlocking(true);
        // MarkUsed only sets flags. It must come before ClearTargetCursor, whose update of the
        // items brings them to the screen.
        MarkUsed();
        m_stageItemList.ClearTargetCursor();
        m_btnCloseBg.SceneObject.SetActive(true);
        Move(isOpening: true);
    }

    public void Close()
    {
        MainContentViewManager.Instance.SetBlocking(true);
        m_stageItemList.ClearTargetCursor();
        m_btnCloseBg.SceneObject.SetActive(false);
        Move(isOpening: false);
    }

    /// <summary>The template calls it.</summary>
    public void OnFinishOpenCloseTween() => MainContentViewManager.Instance.SetBlocking(false);

    /// <summary>A marked slot takes the piece at once. Else the piece is marked, and waits for a slot.</summary>
    public void SelectItem(int aStageItemId)
    {
        // With no slot marked, a tap on piece 12 puts the cursor on it, a second tap on 12 clears
        // it, and a tap on 15 instead moves it to 15.
        if (Footer.GetTargetSlotInfo() is { } slot) KyStageMakerUiStageItemManager.Instance.ApplyItemToSlot(aStageItemId, slot);
        else if (GetTargetStageItemId() == aStageItemId) m_stageItemList.ClearTargetCursor();
        else m_stageItemList.SetTargetCursor(aStageItemId);
    }

    public int GetTargetStageItemId() => m_stageItemList.GetTargetStageItemId();
    /// <summary>
    /// Clears the cursor as well, since the piece has found its slot. UnuseItem leaves the cursor
    /// where it is.
    /// </summary>
    public void UseItem(int aStageItemId) => m_stageItemList.UseItem(aStageItemId, true);

    public void UnuseItem(int aStageItemId)
    {
        // A piece that leaves the slots must not stay selected for building, so it is deselected
        // if it is the one carried.
        KyStageMakerStageItemBase? carried = Active.SelectedObject;
        if (carried != null && carried.StageItemMastId == aStageItemId) Active.DeselectStageItem();
        m_stageItemList.UnuseItem(aStageItemId, false);
    }

    protected override void CreationStep()
    {
        base.CreationStep();
        KyGameUtility.SetIsEnableTweenList(m_openCloseTweeners, false);
        // From here on the closed state is set by hand. Move would also change the footer and
        // raise WayOut, though nothing had been open.
        m_btnCloseBg.SceneObject.SetActive(false);
        m_canvasGroup.Interactable = false;
        m_focusArea.Enabled = false;
    }

    protected override void StartStep()
    {
        m_btnOpenClose.OnClickUniqueAsObservable().Subscribe(_ => Toggle()).BindTo(this);
        // Close sets m_isOpen to false at once, so a further tap beside the catalogue does not
        // start the closing again.
        m_btnCloseBg.OnClickUniqueAsObservable().Where(_ => m_isOpen).Subscribe(_ => Close()).BindTo(this);
    }

    private void Toggle()
    {
        if (m_isOpen) Close();
        else Open();
    }

    /// <summary>Flicks have changed the slots since.</summary>
    private void MarkUsed()
    {
        List<KyStageMakerUiUseStageItemItem> slots = Footer.GetAllSlotInfo();
        // Headings have no record and so never count as used.
        foreach (KyStageMakerUiSelectStageItem entry in m_stageItemList.DataSource)
            entry.IsUse = entry.StageItemRecord is { } row && slots.Exists(slot => slot.Holds(row.id));
    }

    private void Move(bool isOpening)
    {
        // Set before WayIn or WayOut is raised at the end, so that whoever listens already reads
        // the new IsOpen.
        m_isOpen = isOpening;
        m_canvasGroup.Interactable = isOpening;
        m_focusArea.Enabled = isOpening;
        Footer.ChangeMode(isOpening ? KyStageMakerUiFooterMainMenu.Mode.SelectStageItem : KyStageMakerUiFooterMainMenu.Mode.EditStage);
        KyStageMakerUiUndoButton.Instance.SetVisible(!isOpening);
        KyStageMakerUiRedoButton.Instance.SetVisible(!isOpening);
        KyGameUtility.PlayTweenListBegining(m_openCloseTweeners, isOpening);
        (isOpening ? ((IHasWays)this).WayIn : ((IHasWays)this).WayOut).Raise();
    }

    private void initializeStageItemList(IReadOnlyCollection<int> aUseStageItemIdList)
    {
        KyMasterDataStageMakerItem pieces = KyMasterDataStageMakerItem.Instance;
        var entries = new List<KyStageMakerUiSelectStageItem>();
        for (int category = 0; category < (int)MASTER_STAGEMAKER_ID.DISPLAY_TYPE_NUM; category++)
        {
            // Entries with the same display_order are sorted by id, which keeps the order stable.
            // The array runs the query at once, which matters because the filter reads the loop's
            // own category variable.
            KyStageMakerUiSelectStageItem[] found =
            [
                .. pieces.GetRecordList()
                    .Where(row => row.isDisplay && row.display_category == category)
                    .OrderBy(static row => row.display_order)
                    .ThenBy(static row => row.id)
                    .Select(row => new KyStageMakerUiSelectStageItem(row) { IsUse = aUseStageItemIdList.Contains(row.id) }),
            ];
            // A category without visible pieces gets no heading. With two pieces in category 0,
            // none in 1 and three in 2, the list holds seven entries: a heading and two pieces,
            // then a heading and three.
            if (found.Length == 0) continue;
            entries.Add(new(pieces.GetCategoryName(category)));
            entries.AddRange(found);
        }
        m_stageItemList.SetData(entries);
    }
}
