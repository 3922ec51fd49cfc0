/*
 * Shows one catalogue entry, either as a heading or as a piece. SetData switches between the two
 * roots and takes the size from the matching layout element. A click gives the piece's id to the
 * menu, which marks the piece or puts it into a slot, and then has the footer refreshed.
 */
using Main.Common;

namespace Vandrix;

/// <summary>An entry of the catalogue, as wide as the list when it is a heading.</summary>
public sealed class KyStageMakerUiSelectStageItemComponent : CustomListViewItem<KyStageMakerUiSelectStageItem>
{
    [TemplateField(Required = true)] public RectTransform m_rectTransform = null!;

    /// <summary>They tell how large the entry is.</summary>
    [TemplateField(Required = true)] public LayoutElement m_layoutCategoryName = null!, m_layoutMaterial = null!;
    [TemplateField(Required = true)] public SceneObject m_goCategoryNameRoot = null!, m_goMaterialRoot = null!;
    [TemplateField(Required = true)] public TextLabel m_txtCategoryName = null!;
    [TemplateField(Required = true)] public KyStageMakerUiSelectStageItemList m_parentList = null!;
    [TemplateField(Required = true)] public Button m_btnSelect = null!;
    [TemplateField(Required = true)] public Image m_imgThumbnail = null!;
    [TemplateField(Required = true)] public SceneObject m_goTargetCursor = null!;

    public override void SetData(KyStageMakerUiSelectStageItem item)
    {
        Item = item;
        bool isPiece = item.Type == KyStageMakerUiSelectStageItem.ItemType.Material;
        m_goCategoryNameRoot.SetActive(!isPiece);
        m_goMaterialRoot.SetActive(isPiece);
        LayoutElement size = isPiece ? m_layoutMaterial : m_layoutCategoryName;
        m_rectTransform.SizeDelta = new Vector2(size.MinWidth, size.MinHeight);
        // A heading has no StageItemRecord, so whatever reads the record must stay below this
        // return.
        if (!isPiece)
        {
            m_txtCategoryName.Text = item.CategoryName;
            return;
        }
        disposables.Add(m_imgThumbnail.ShowLoaded(item.StageItemRecord!.stageItemThumbnailPath));
        m_goTargetCursor.SetActive(item.IsTarget);
        // The two sprites belong to the list, so its entries share them.
        m_btnSelect.GetComponent<Image>()!.Sprite = item.IsUse ? m_parentList.SpriteButtonSelected : m_parentList.SpriteButton;
    }

    /// <summary>
    /// Item is read when the click comes, not when it is wired, so this one subscription serves
    /// whatever entry SetData set last.
    /// </summary>
    protected override void StartStep() => m_btnSelect.OnClickUniqueAsObservable().Subscribe(_ =>
    {
        KyStageMakerUiSelectStageItemMenu.Instance.SelectItem(Item.StageItemRecord!.id);
        KyStageMakerUiFooterMainMenu.Instance.UpdateItems();
    }).BindTo(this);
}
