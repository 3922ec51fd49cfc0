namespace Vandrix;

/// <summary>Which cells of its sheet a face shows when. Their ids count from 1.</summary>
[TemplateRecord]
public sealed class KyHeroFaceTextureSetting
{
    public string TargetMaterialSurfix = "_f";
    public KyHeroFaceTextureDamage[] DamageFaceList = [];

    /// <summary>Round and round, outside battle and in it; the first face of each is the one at rest.</summary>
    public KyHeroFaceTextureBlinkElement[] BlinkElementList = [], BattleBlinkElementList = [];
    public KyHeroFaceTextureLipSetting[] LipSettingList = [];
    public KyHeroFaceTextureCombinationFace[] CombinationFaceSettingList = [];

    /// <summary>The damage faces stay shared.</summary>
    public void Copy(KyHeroFaceTextureSetting aDst)
    {
        aDst.TargetMaterialSurfix = TargetMaterialSurfix;
        aDst.DamageFaceList = [.. DamageFaceList];
        aDst.BlinkElementList = [.. BlinkElementList.Select(static element => element.Clone())];
        aDst.BattleBlinkElementList = [.. BattleBlinkElementList.Select(static element => element.Clone())];
        aDst.LipSettingList = [.. LipSettingList.Select(static lip => lip.Clone())];
        aDst.CombinationFaceSettingList = [.. CombinationFaceSettingList.Select(static face => face.Clone())];
    }
}

/// <summary>A face for some seconds.</summary>
[TemplateRecord]
public sealed class KyHeroFaceTextureBlinkElement
{
    public int FaceId;
    public float DurationMin, DurationMax;

    public KyHeroFaceTextureBlinkElement Clone() => (KyHeroFaceTextureBlinkElement)MemberwiseClone();

    public void Copy(KyHeroFaceTextureBlinkElement aDst)
    {
        aDst.FaceId = FaceId;
        aDst.DurationMin = DurationMin;
        aDst.DurationMax = DurationMax;
    }
}

/// <summary>A face after a hit: for how many seconds, and how often against the others.</summary>
[TemplateRecord]
public sealed class KyHeroFaceTextureDamage
{
    public int FaceId;
    public float Duration, Ratio;
}

/// <summary>The mouth for a letter.</summary>
[TemplateRecord]
public sealed class KyHeroFaceTextureLipSetting
{
    public string Text = "";
    public int FaceId;

    public KyHeroFaceTextureLipSetting Clone() => (KyHeroFaceTextureLipSetting)MemberwiseClone();
}

/// <summary>A face that is put together from the eyes of one and the mouth of another.</summary>
[TemplateRecord]
public sealed class KyHeroFaceTextureCombinationFace(int faceId, int upperFaceId, int lowerFaceId)
{
    public int FaceId = faceId, UpperFaceId = upperFaceId, LowerFaceId = lowerFaceId;

    public KyHeroFaceTextureCombinationFace() : this(0, 0, 0) { }

    public KyHeroFaceTextureCombinationFace Clone() => new(FaceId, UpperFaceId, LowerFaceId);
}
