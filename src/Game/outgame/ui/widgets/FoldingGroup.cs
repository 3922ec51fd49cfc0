namespace Main.Common;

/// <summary>A heading that unfolds what stands below it, and folds it again.</summary>
public abstract class FoldingGroup : Component
{
    public TextLabel labelText = null!;
    public Button openToggleBtn = null!;
    public ScaleTween tcaleExttScaleExt = null!;
    public RotationTween arrowAnimation = null!;

    /// <summary>The room for what unfolds, which stands on the same object as its layout.</summary>
    public LayoutElement layoutElement = null!;
    public LayoutGroup cardInfoLayoutGroup = null!;

    /// <summary>1 while the group is open.</summary>
    public int showFlag;

    private float maxHeight;

    /// <summary>Called when the group has unfolded or folded.</summary>
    public Action? OnTweenerHasFinished { get; set; }

    public void OpenCategory()
    {
        if (showFlag == 0) openToggleBtn.Click.Raise();
    }

    public void SetSizeByToggleStatus()
    {
        layoutElement.PreferredHeight = maxHeight * showFlag;
        ShowEnd(tcaleExttScaleExt);
        StartArrowAnimationImmediate();
    }

    public void StartScaleAnimation() => tcaleExttScaleExt.Play(showFlag == 1);
    public void StartArrowAnimation() => arrowAnimation.Play(showFlag == 1);
    public void StartArrowAnimationImmediate() => ShowEnd(arrowAnimation);

    /// <param name="height">of what unfolds, without the layout's margins</param>
    protected void SetContentHeight(float height)
    {
        maxHeight = height + cardInfoLayoutGroup.MarginTop + cardInfoLayoutGroup.MarginBottom;
        SetSizeByToggleStatus();
    }

    protected override void StartStep()
    {
        openToggleBtn.Click.Add(() =>
        {
            showFlag = 1 - showFlag;
            StartScaleAnimation();
            StartArrowAnimation();
        });
        tcaleExttScaleExt.Finished.Add(() =>
        {
            layoutElement.PreferredHeight = maxHeight * showFlag;
            OnTweenerHasFinished?.Invoke();
        });
    }

    /// <summary>What stands below makes room as the group unfolds.</summary>
    protected override void AfterFrameStep()
    {
        if (tcaleExttScaleExt.Enabled) layoutElement.PreferredHeight = maxHeight * tcaleExttScaleExt.Value.Y;
    }

    private void ShowEnd(Tweener tween)
    {
        tween.PlayFromStart(showFlag == 0);
        tween.Enabled = false;
        tween.Sample(showFlag, finished: false);
    }
}
