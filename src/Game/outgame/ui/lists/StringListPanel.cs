namespace Main.Common;

/// <summary>A list of texts: the periods of scores, if it is given no others.</summary>
public sealed class StringListPanel : CustomListView<StringListPanelComponent, StringListPanelItem>
{
    private static readonly TEXT_ID_MAIN[] s_periods =
    [
        TEXT_ID_MAIN.TX_MAIN_BEFORE_SCORE, TEXT_ID_MAIN.TX_MAIN_TODAY_SCORE, TEXT_ID_MAIN.TX_MAIN_1WEEK_SCORE,
        TEXT_ID_MAIN.TX_MAIN_2WEEK_SCORE,
        TEXT_ID_MAIN.TX_MAIN_3WEEK_SCORE, TEXT_ID_MAIN.TX_MAIN_4WEEK_SCORE, TEXT_ID_MAIN.TX_MAIN_5WEEK_SCORE,
        TEXT_ID_MAIN.TX_MAIN_6WEEK_SCORE,
        TEXT_ID_MAIN.TX_MAIN_7WEEK_SCORE, TEXT_ID_MAIN.TX_MAIN_8WEEK_SCORE,
    ];

    /// <summary>Lines are as wide as the panel.</summary>
    public bool usePreferedSize;

    /// <summary>Fills an empty list.</summary>
    public void SetPeriodPanelData()
    {
        if (DataSource.Count == 0)
            DataSource.AddRange(s_periods.Select(static id => new StringListPanelItem { text = KyMasterDataText.GetText(id) }));
    }

    protected override void StartStep() => CacheData.ObservableMasterData.LoadText(TEXT_GROUP_INDEX.MAIN).Subscribe(_ =>
    {
        base.StartStep();
        SetPeriodPanelData();
        if (usePreferedSize)
            DefaultItem.SceneObject.GetOrAddComponent<LayoutElement>().PreferredWidth = ((RectTransform)Transform).Rect.Width;
    }).BindTo(this);
}
