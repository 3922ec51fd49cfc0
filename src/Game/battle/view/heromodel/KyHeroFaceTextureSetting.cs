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
}

/// <summary>A face for some seconds.</summary>
[TemplateRecord]
public sealed class KyHeroFaceTextureBlinkElement
{
    public int FaceId;
    public float DurationMin, DurationMax;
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
}
