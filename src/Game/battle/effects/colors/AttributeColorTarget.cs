/*
 * Writes the values of an attribute into the materials and particle systems that Collect has
 * gathered; before that the lists are empty and nothing is written. The material values come in as
 * arguments, since subclasses store them differently, while the values for particles are held
 * here.
 */
namespace Vandrix;

/// <summary>A branch of an effect that takes values from a card's attribute.</summary>
public abstract class AttributeColorTarget : EffectColorTarget
{
    public KyBattleFxAttributeColorSettingPropertyTargetCustomDataColor[] CustomDataColorList = [];
    public KyBattleFxAttributeColorSettingPropertyTargetCustomDataGradient[] CustomDataGradientList = [];

    internal void AdaptMaterials(
        KyBattleFxAttributeColorSettingPropertyTargetFloat[] floats, KyBattleFxAttributeColorSettingPropertyTargetColor[] colors,
        EAttributeType attribute, bool isBloom)
    {
        foreach (Material material in TargetMaterialList)
        {
            foreach (var value in floats) material.SetFloat(value.PropertyID, value.GetValue(attribute, isBloom));
            foreach (var value in colors) material.SetColor(value.PropertyID, value.GetValue(attribute, isBloom));
        }
    }

    internal void AdaptParticles(EAttributeType attribute, bool isBloom)
    {
        foreach (ParticleSystem particle in TargetParticleList)
        {
            foreach (var value in CustomDataColorList) particle.SetCustom(value.CustomData, value.GetValue(attribute, isBloom));
            // Runs after the colours because setting a colour clears the gradient of its stream;
            // where both lists name the same stream, the gradient therefore stays.
            foreach (var value in CustomDataGradientList) particle.SetCustom(value.CustomData, value.GetValue(attribute, isBloom));
            var shape = particle.GetComponent<AttributeShape>();
            if (shape != null) shape.Adapt(attribute);
        }
    }
}
