using Main.Common;

namespace Main.Account.Hero;

/// <summary>A hero's costumes, for the screen that fills it.</summary>
public sealed class CostumePanel : FixedListPanel<CostumePanelComponent, CostumePanelItem>;

public sealed class CostumePanelItem
{
    public int heroId, variationNo;
    public bool isSelected, isLocked;
}

/// <summary>One of them. Its template says what a tap does.</summary>
public sealed class CostumePanelComponent : FixedListPanelComponent<CostumePanelItem>
{
    public Image imgHero = null!;
    public SceneObject imgSelected = null!, imgLock = null!;
    public Button btnSelect = null!;

    public override void SetData(CostumePanelItem item)
    {
        Item = item;
        disposables.Add(imgHero.ShowLoaded(KyMasterDataHero.Instance.GetDeckIconFileById(item.heroId, item.variationNo)));
        imgSelected.SetActive(item.isSelected);
        imgLock.SetActive(item.isLocked);
        btnSelect.Interactable = !item.isSelected && !item.isLocked;
    }
}
