/*
 * Draws one hero of the ban list. A tap first flips the item's own flag and the mark, then hands
 * the hero and the new flag to the rule's Bar, which rewrites the option list without filling this
 * list again.
 */
using Main.Common;

namespace Main.Battle.Common;

/// <summary>A hero's face. A tap bars the hero, or allows it again.</summary>
public sealed class RegulationComponentHeroListComponent : FixedListPanelComponent<RegulationComponentHeroItem>
{
    public RegulationComponentHero m_rule = null!;
    public Button m_button = null!;
    public Image m_face = null!;
    public SceneObject imgNoUse = null!;

    public override void SetData(RegulationComponentHeroItem item)
    {
        Item = item;
        imgNoUse.SetActive(item.selected);
        disposables.Add(m_face.ShowLoaded(KyMasterDataHero.Instance.GetThumbnailFileById(item.heroId)));
    }

    protected override void StartStep() => m_button.Click.Add(() =>
    {
        Item.selected = !Item.selected;
        imgNoUse.SetActive(Item.selected);
        m_rule.Bar(Item.heroId, Item.selected);
    });
}
