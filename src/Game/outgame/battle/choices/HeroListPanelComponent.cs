/*
 * Fills one row of the hero list with pictures, values and gauges, and reports a click with the
 * hero's id. The values come from the hero's parameters, the gauges' full lengths from one master
 * data record, and the lock from whether the player's own heroes include this one.
 */
using Main.CacheData;
using Main.Common;

namespace Main.Battle.Rank;

/// <summary>A hero with its values at the first level. One that the player lacks is locked.</summary>
public sealed class HeroListPanelComponent : CustomListViewItem<HeroListPanelItem>
{
    public TextLabel txtName = null!, txtInfo = null!;
    public Button selectButton = null!;
    public Image imgHero = null!, imgTypeIcon = null!, selected = null!;
    public TextLabel txtAttack = null!, txtGuard = null!, txtLife = null!, txtSpeed = null!;
    public Image imgAttack = null!, imgGuard = null!, imgLife = null!, imgSpeed = null!;
    public SceneObject imgLocked = null!;

    /// <summary>With the hero's id.</summary>
    public UiEvent<int> Chosen = new();

    public override void SetData(HeroListPanelItem item)
    {
        Item = item;
        KyMasterDataHeroRecord hero = item.record;
        txtName.Text = hero.Name;
        txtInfo.Text = hero.Info;
        disposables.Add(imgHero.ShowLoaded(hero.UiManMenu()));
        disposables.Add(imgTypeIcon.ShowLoaded(hero.UiIcon()));
        selected.SceneObject.SetActive(item.selected);
        KyMasterDataUtility.HeroParam values = KyMasterDataUtility.GetHeroParam(hero.id);
        KyMasterDataAllRecord full = KyMasterDataAll.GetRequired(vdx_Param_All_ID.HOME_HERO_PARAM_MAX);
        // The full values are param1, param2, param3 and param5 in this order; param4 is not read,
        // so the numbering skips one at speed.
        Show(txtAttack, imgAttack, values.Attack, full.param1);
        Show(txtGuard, imgGuard, values.Defence, full.param2);
        Show(txtLife, imgLife, values.Life, full.param3);
        Show(txtSpeed, imgSpeed, values.MoveSpeed, full.param5);
        bool isOwned = ObservableUserData.Hero.Get(hero.id) is not null;
        // A hero the player lacks stays unselectable even when the item is interactable.
        selectButton.Interactable = item.interactable && isOwned;
        imgLocked.SetActive(!isOwned);
    }

    protected override void StartStep()
    {
        base.StartStep();
        selectButton.Click.Add(() =>
        {
            // Set before the event, so that listeners already find the chosen hero in the
            // arguments.
            MainViewArgs.Instance.HeroId = Item.record.id;
            Chosen.Raise(Item.record.id);
        });
    }

    private static void Show(TextLabel text, Image gauge, float value, float full)
    {
        // Halves go away from zero: 12.5 reads 13, where the default rounding would give 12. The
        // gauge uses the unrounded value, so 12.5 of 50 fills a quarter.
        text.Text = $"{MathF.Round(value, MidpointRounding.AwayFromZero):0}";
        gauge.FillAmount = value / full;
    }
}
