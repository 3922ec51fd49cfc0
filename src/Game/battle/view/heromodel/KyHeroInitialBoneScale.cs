/*
 * Runs through the settings once at the start, sets the scale of each bone it finds by name, and
 * then removes itself from the model.
 */
namespace Vandrix;

/// <summary>Scales some bones once, when the model is first shown.</summary>
public sealed class KyHeroInitialBoneScale : YbComponent
{
    public KyHeroInitialBoneScaleSetting[] BoneScaleSettingList = [];

    public void CopyParam(KyHeroInitialBoneScale aDst)
    {
        // Gives the target new setting objects, so later changes to one component do not reach the
        // other.
        aDst.BoneScaleSettingList = [.. BoneScaleSettingList.Select(static _ => new KyHeroInitialBoneScaleSetting())];
        for (int i = 0; i < BoneScaleSettingList.Length; i++) BoneScaleSettingList[i].Copy(aDst.BoneScaleSettingList[i]);
    }

    protected override void _onStart()
    {
        foreach (KyHeroInitialBoneScaleSetting setting in BoneScaleSettingList)
        {
            // An empty name is not searched for, and a bone that is not found is skipped.
            Transform? bone = setting.BoneName.Length == 0 ? null : Transform.FindDeepChild(setting.BoneName);
            if (bone != null) bone.LocalScale = setting.Scale;
        }
        Destroy(this);
    }
}

/// <summary>A bone and its scale.</summary>
[TemplateRecord]
public sealed class KyHeroInitialBoneScaleSetting
{
    public string BoneName = "";
    public Vector3 Scale = Vector3.One;

    public void Copy(KyHeroInitialBoneScaleSetting aDst)
    {
        aDst.BoneName = BoneName;
        aDst.Scale = Scale;
    }
}
