/*
 * Draws one background entry and, when tapped, marks it in the parent list and has the stage
 * maker's battle manager load that background. SetData runs again whenever the list refreshes, so
 * everything that depends on the selection is set there.
 */
using Main.Common;
using static Vandrix.KyStageMakerUiBgItem;

namespace Vandrix;

/// <summary>A background in the list. A tap takes it.</summary>
public sealed class KyStageMakerUiBgComponent : CustomListViewItem<KyStageMakerUiBgItem>
{
    [TemplateField(Required = true)] public KyStageMakerUiBgList m_parentList = null!;
    [TemplateField(Required = true)] public Image m_img = null!;
    [TemplateField(Required = true)] public Button m_btn = null!;
    [TemplateField(Required = true)] public TextLabel m_txtName = null!;

    /// <summary>Above the first entry and below the last.</summary>
    public float m_marginTopBottom = 3;

    public override void SetData(KyStageMakerUiBgItem item)
    {
        Item = item;
        RowLayout!.MarginTop = item.Type == ItemType.Top ? m_marginTopBottom : 0;
        RowLayout.MarginBottom = item.Type == ItemType.Bottom ? m_marginTopBottom : 0;
        m_txtName.Text = item.Record.Name;
        m_btn.GetComponent<Image>()!.Sprite = item.IsSelected ? m_parentList.SpriteButtonSelected : m_parentList.SpriteButton;
        // The stage's present background cannot be tapped, so it is not loaded a second time.
        m_btn.Interactable = !item.IsSelected;
        // The row that only measures heights needs no picture.
        if (Name != DefaultItemCopyName) disposables.Add(m_img.ShowLoaded(item.Record.thumbnail));
    }

    protected override void StartStep() => m_btn.OnClickUniqueAsObservable().Subscribe(_ => Take()).BindTo(this);

    private void Take()
    {
        // Ignores the tap outside the stage maker and while a background is still changing.
        // Returning before the list is marked keeps the mark on the background that is really
        // being loaded.
        if (KyBattleManagerSwitcher.battleManager is not KyBattleManagerStageMaker { IsChangingGround: false } editor) return;
        m_parentList.OnClickItem(Item);
        editor.changeBackground(Item.Record.id);
    }
}
