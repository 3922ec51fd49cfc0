/*
 * Lets the player pick a deck icon from a panel that grows open and shrinks shut. Open moves the
 * panel under the cancel button, marks the present icon and plays the tween forward; Close plays
 * it backward, and its end calls Init, which hides the panel and returns it to its own parent. The
 * tween's Enabled flag serves as the busy state: while it is set, opening, closing and picking do
 * nothing. A pick raises OnChangeDeckIcon and then closes.
 */
using Main.Common;
using Main.Util;

namespace Main.Account.DeckEdit;

/// <summary>The icons from which a deck's is picked. It opens over the screen, and a tap beside it or the back key closes it.</summary>
public sealed class DeckIconList : CustomTileView<DeckIconItem, DeckIconData>, IOnClickAndroidBackKey
{
    /// <summary>
    /// Rows count from 0, so 30 icons in rows of 5 give 5 as the last row.
    /// </summary>
    private const int IconCount = 30, IconsInRow = 5, LastRow = IconCount / IconsInRow - 1;

    public TweenScaleExt tcaleExttScaleExt = null!;
    public Button btnCancel = null!;
    public UiEvent<int> OnChangeDeckIcon = new();

    private int currrentDeckIconNo;
    private Transform defaultParent = null!;

    /// <summary>Closes it at once.</summary>
    public void Init()
    {
        // A hidden panel has nothing to undo. Otherwise the tween is stopped first, as its flag
        // would block the next Open.
        if (!SceneObject.ActiveSelf) return;
        tcaleExttScaleExt.Enabled = false;
        btnCancel.SceneObject.SetActive(false);
        SceneObject.SetActive(false);
        Transform.SetParent(defaultParent, keepWorldPlacement: false);
    }

    /// <summary>
    /// Lays the cancel button over the given area, so that a tap there beside the icons closes the
    /// panel.
    /// </summary>
    public void SetCancelButtonSize(RectTransform rect)
    {
        var area = (RectTransform)btnCancel.Transform;
        area.Position = rect.Position;
        area.SizeDelta = rect.Rect.Size;
    }

    /// <summary>Closes it if it is open.</summary>
    public void Open(int deckIconNo)
    {
        if (tcaleExttScaleExt.Enabled) return;
        if (SceneObject.ActiveSelf)
        {
            Close();
            return;
        }
        Transform.SetParent(btnCancel.Transform, keepWorldPlacement: false);
        currrentDeckIconNo = deckIconNo;
        btnCancel.SceneObject.SetActive(true);
        SceneObject.SetActive(true);
        SetIconList();
        tcaleExttScaleExt.PlayFromStart();
        HomeUtilBase.PlaySeStatic(SoundSeMain.SE_UI_WINDOW_OPEN00);
    }

    public void Close()
    {
        if (tcaleExttScaleExt.Enabled) return;
        HomeUtilBase.PlaySeStatic(SoundSeMain.SE_UI_WINDOW_CLOSE00);
        currrentDeckIconNo = 0;
        tcaleExttScaleExt.PlayFromStart(forward: false);
    }

    public bool OnClickAndroidBackKey()
    {
        // The key counts as handled even while the tween runs and Close does nothing.
        Close();
        return true;
    }

    public void SetIconList()
    {
        // The items are made once; later openings only move the mark.
        if (DataSource.Count == 0)
            DataSource.AddRange(Enumerable.Range(0, IconCount).Select(static number => new DeckIconData { deckIconNumber = number }));
        Mark(currrentDeckIconNo);
    }

    public void OnSelectDeckIcon(DeckIconItem item)
    {
        if (tcaleExttScaleExt.Enabled) return;
        Mark(item.Item.deckIconNumber);
        OnChangeDeckIcon.Raise(item.Item.deckIconNumber);
        HomeUtilBase.PlaySeStatic(SoundSeMain.SE_UI_OK00);
        Close();
    }

    protected override void CreationStep()
    {
        base.CreationStep();
        // Must be read before Init and before any Open, which changes the parent.
        defaultParent = Transform.Parent!;
        btnCancel.Click.Add(Close);
        tcaleExttScaleExt.OnUpdateExt.Subscribe(_ => KeepIconInView()).BindTo(this);
        tcaleExttScaleExt.Finished.Add(() =>
        {
            if (tcaleExttScaleExt.IsForward) KeepIconInView();
            else Init();
        });
        Init();
    }

    protected override void StartStep() => OutOfWindowManagementWindows.RegisterWindowRoot(SceneObject, this);

    private void Mark(int iconNo)
    {
        // Marks one icon and clears the others; a number outside 0 to 29 leaves none marked.
        foreach (DeckIconData icon in DataSource) icon.isSelect = icon.deckIconNumber == iconNo;
        UpdateItems();
    }

    private void KeepIconInView()
    {
        // Icon 17 lies in row 3, which gives 1 - 3/5 = 0.4. Row 0 gives 1, the top, and row 5
        // gives 0, the bottom. It runs on each tween update, and once more at the end of opening.
        int row = currrentDeckIconNo / IconsInRow;
        if (tcaleExttScaleExt.IsForward) ScrollView!.VerticalNormalizedPosition = 1 - (float)row / LastRow;
    }
}

public sealed class DeckIconData
{
    public int deckIconNumber;
    public bool isSelect;
}

/// <summary>One of the icons.</summary>
public sealed class DeckIconItem : CustomListViewItem<DeckIconData>
{
    public Image imgDeckIcon = null!;
    public SceneObject selected = null!;
    public Button btnSelect = null!;
    public UiEvent<DeckIconItem> OnSelected = new();

    public override void SetData(DeckIconData item)
    {
        Item = item;
        disposables.Add(imgDeckIcon.ShowLoaded(KyMasterDataUtility.DeckIconPath(item.deckIconNumber)));
        selected.SetActive(item.isSelect);
    }

    protected override void StartStep() => btnSelect.Click.Add(() => OnSelected.Raise(this));
}
