namespace Main.Account.Profile;

/// <summary>A group of labels that unfolds below its heading.</summary>
public sealed class ProfileSelectFavoriteProfileLabelGroupComponent : Component
{
    public TextLabel labelText = null!;
    public Button openToggleBtn = null!;
    public ProfileSelectFavoriteProfileLabelList profileSelectFavoriteProfileLabelList = null!;
    public ScaleTween tcaleExttScaleExt = null!;
    public RotationTween arrowAnimation = null!;

    /// <summary>The room for the labels.</summary>
    public LayoutElement layoutElement = null!;
    public LayoutGroup cardInfoLayoutGroup = null!;
    public FlowLayout labelListLayout = null!;

    private float maxHeight;

    /// <summary>1 while the group is open.</summary>
    private int showFlag;

    /// <summary>Called when the group has unfolded or folded.</summary>
    public Action? OnTweenerHasFinished { get; set; }
    public ProfileSelectFavoriteProfileLabelGroupItem Item { get; private set; } = null!;

    /// <param name="finishHandler">called when the group has its size</param>
    public void SetData(
        ProfileSelectFavoriteProfileLabelGroupItem item, Action<ProfileSelectFavoriteProfileLabelGroupComponent> finishHandler)
    {
        Item = item;
        labelText.Text = KyMasterDataText.GetText(TEXT_GROUP_INDEX.EXITEM, item.ProfileLabelL.text_id);
        labelListLayout.CompactRule = item.ProfileLabelL.is_one_line == 1 ? CompactRule.MaxColumnCount : CompactRule.Flexible;
        profileSelectFavoriteProfileLabelList.SetData(item.SelectedProfileLabelNoList, item.View, item.ProfileLabelL.id, list =>
        {
            maxHeight = list.m_cardInfoSizeHeight + cardInfoLayoutGroup.MarginTop + cardInfoLayoutGroup.MarginBottom;
            ShowAtOnce();
            finishHandler(this);
            SceneObject.SetActive(list.DataSource.Count > 0);
        });
    }

    protected override void StartStep()
    {
        openToggleBtn.Click.Add(() =>
        {
            showFlag = 1 - showFlag;
            tcaleExttScaleExt.Play(showFlag == 1);
            arrowAnimation.Play(showFlag == 1);
        });
        tcaleExttScaleExt.Finished.Add(() => OnTweenerHasFinished?.Invoke());
    }

    /// <summary>What stands below makes room as the group unfolds.</summary>
    protected override void AfterFrameStep()
    {
        if (tcaleExttScaleExt.Enabled) layoutElement.PreferredHeight = maxHeight * tcaleExttScaleExt.Value.Y;
    }

    private void ShowAtOnce()
    {
        layoutElement.PreferredHeight = maxHeight * showFlag;
        foreach (Tweener tween in (Tweener[])[tcaleExttScaleExt, arrowAnimation])
        {
            tween.PlayFromStart(showFlag == 0);
            tween.Enabled = false;
            tween.Sample(showFlag, finished: false);
        }
    }
}
