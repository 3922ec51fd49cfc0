using Main.Common;

namespace Vandrix;

/// <summary>A tag, as wide as its text is long.</summary>
public sealed class KyStageMakerUiTagComponent : CustomListViewItem<KyStageMakerUiTagItem>
{
    /// <summary>The frame.</summary>
    public Image label = null!;
    public Button? button;

    /// <summary>Shown with a tag, and without one. They can be the same object, which is then hidden without.</summary>
    public SceneObject elementObject = null!, emptyObject = null!;
    public TextLabel labelText = null!;
    public LayoutElement layoutElement = null!;
    public float smallestLabelWidth, smallLabelWidth, middleLabelWidth, largeLabelWidth;

    public override void SetData(KyStageMakerUiTagItem item)
    {
        Item = item;
        SceneObject.SetActive(!item.IsHide);
        if (item.IsHide) return;
        bool isFilled = item.TagRecord is not null;
        labelText.Text = item.TagRecord?.Text ?? "";
        label.Enabled = isFilled;
        SetActive(isFilled);
        KyStageMakerTagUtility.SetLayoutElementWidthFromTagSize(
            labelText.Text, layoutElement, smallestLabelWidth, smallLabelWidth, middleLabelWidth, largeLabelWidth);
        if (button != null) button.Interactable = item.OnClick is not null;
    }

    public void SetActive(bool isActive)
    {
        elementObject.SetActive(isActive);
        if (emptyObject != elementObject) emptyObject.SetActive(!isActive);
    }

    protected override void StartStep()
    {
        if (button != null) button.OnClickUnique(_ => Item.OnClick?.Invoke(Item.SelectedTagIndex)).BindTo(this);
    }
}
