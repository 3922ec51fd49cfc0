namespace Vandrix;

/// <summary>Hides the parts of an effect that need a feature which this machine must do without.</summary>
public sealed class KyBattleFxFeatureDisable : Component
{
    public FeatureDisableDefinition[] featureDisableDefinitions = [];

    protected override void EnablingStep()
    {
        foreach (FeatureDisableDefinition definition in featureDisableDefinitions)
            if (KyMasterDataDeviceBlock.IsDisabledFeature(definition.FeatureName)) definition.targetObjects.SetActive(false);
    }

    /// <summary>A feature of the table of blocked devices, and the parts that need it.</summary>
    [TemplateRecord]
    public sealed class FeatureDisableDefinition
    {
        public string FeatureName = "";
        public SceneObject[] targetObjects = [];
    }
}
