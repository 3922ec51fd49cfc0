using Main.Util;

namespace Main.Battle.Common;

/// <summary>The rule that bars heroes. Who may edit it sees them all; others see those that are barred.</summary>
public sealed class RegulationComponentHero : RegulationRow
{
    public RegulationComponentHeroList m_heroes = null!;

    public void Bar(int heroId, bool isBarred)
    {
        Item.options.Remove(heroId);
        if (isBarred) Item.options.Add(heroId);
        HomeUtilBase.PlaySwitch(isBarred);
    }

    protected override void Refresh()
    {
        m_heroes.SceneObject.SetActive(Item.available);
        if (!Item.available) return;
        m_heroes.DataSource = [.. KyMasterDataHero.GetRecordListForDisplay()
            .Select(hero => new RegulationComponentHeroItem { heroId = hero.id, selected = Item.options.Contains(hero.id) })
            .Where(hero => Item.editable || hero.selected)];
        m_heroes.UpdateItems();
        m_heroes.SetButtonInteractable(Item.editable);
    }
}
