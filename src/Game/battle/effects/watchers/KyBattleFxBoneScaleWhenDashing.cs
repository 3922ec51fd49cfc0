/*
 * Resolves bone names to transforms once, in Initialize, and keeps them with their two scales.
 * IsDashStateChange then writes one scale or the other to every bone kept, without searching
 * again.
 */
namespace Vandrix;

/// <summary>Gives bones one scale while their hero dashes and another while it does not.</summary>
public sealed class KyBattleFxBoneScaleWhenDashing : KyBattleFxWhenDashingBase
{
    public List<InspectorSetting> settings = [];

    private readonly List<ParseSetting> parseSettings = [];

    public override void Initialize(int heroId, int heroVariation)
    {
        base.Initialize(heroId, heroVariation);
        // Without a hero no bones are kept, and later dash changes have nothing to scale.
        if (heroControl == null) return;

        foreach (InspectorSetting setting in settings)
        {
            // A name that the model does not have is skipped; the other bones still work.
            if (heroControl.Hero.HeroAnimation.TryGetBoneTransform(setting.boneName, out Transform? bone))
                parseSettings.Add(new ParseSetting(bone, setting.dashScale, setting.nonDashScale));
        }
        // Gives the bones their non-dash scale at once instead of waiting for the first dash to
        // end.
        IsDashStateChange(false);
    }

    protected override void IsDashStateChange(bool dashing)
    {
        foreach (ParseSetting setting in parseSettings) setting.transform.LocalScale = dashing ? setting.dashScale : setting.nonDashScale;
    }

    [TemplateRecord]
    public sealed class InspectorSetting
    {
        public string boneName = "";
        public Vector3 dashScale, nonDashScale;
    }

    private readonly record struct ParseSetting(Transform transform, Vector3 dashScale, Vector3 nonDashScale);
}
