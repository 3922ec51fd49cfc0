/*
 * Picks a sound name by the attribute that SetParam has just stored and plays it at the object's
 * position. Attributes other than fire, water and tree give no name and stay silent.
 */
namespace Vandrix;

/// <summary>Lets a card's blow sound like its attribute.</summary>
public sealed class AttributeSound : KyBattleFxSubObject
{
    public string Fire = "se_hero_card_fire00", Water = "se_hero_card_water00", Tree = "se_hero_card_tree00";

    protected override void WhenTold()
    {
        string? name = m_attributeType switch
        {
            EAttributeType.Fire => Fire,
            EAttributeType.Water => Water,
            EAttributeType.Tree => Tree,
            _ => null,
        };
        if (name is not null) KyAudioManager.PlaySe3D(name, Transform.Position, 0, 0, false, false, null, -1, -1);
    }
}
