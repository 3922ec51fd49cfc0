/*
 * Shows a hero's tile with its pictures, name and number of cleared challenges, counted from the
 * cached user data. A tap puts the hero's id into the shared arguments and only then raises
 * Chosen, so that a listener finds the right hero there.
 */
using Main.CacheData;
using Main.Common;

namespace Main.Battle.Single;

/// <summary>A hero with the number of its cleared challenges. It opens the hero's board, if the player owns it.</summary>
public sealed class HeroListPanelComponent : CustomListViewItem<HeroListPanelItem>
{
    public Button m_select = null!;
    public Image m_picture = null!, m_role = null!, m_progress = null!;
    public TextLabel m_name = null!, m_cleared = null!;
    public SceneObject m_lock = null!;

    /// <summary>The hero stands in the screens' arguments.</summary>
    public UiEvent Chosen = new();

    public override void SetData(HeroListPanelItem item)
    {
        Item = item;
        KyMasterDataHeroRecord hero = item.record;
        disposables.Add(m_picture.ShowLoaded(hero.UiThumbnail()));
        disposables.Add(m_role.ShowLoaded(hero.UiIcon()));
        m_name.Text = hero.ShortName;
        int cleared = Enumerable.Range(0, Board.Cells).Count(number => ObservableUserData.IsClearSingleBattle(hero.id, number));
        m_cleared.Text = $"{cleared}";
        // The cast comes before the division, as whole numbers would give 0 until all are cleared.
        // With 4 of 16 cleared the bar stands at 0.25.
        m_progress.FillAmount = (float)cleared / Board.Cells;
        bool isOwned = ObservableUserData.Hero.Get(hero.id) is not null;
        // A tile the list allows still stays off for a hero the player does not own.
        m_select.Interactable = item.interactable && isOwned;
        m_lock.SetActive(!isOwned);
    }

    protected override void StartStep()
    {
        base.StartStep();
        m_select.OnClickUnique(_ =>
        {
            MainViewArgs.Instance.SingleHeroId = Item.record.id;
            Chosen.Raise();
        }).BindTo(this);
    }
}
