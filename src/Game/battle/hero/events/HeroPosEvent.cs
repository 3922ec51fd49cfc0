namespace Vandrix;

/// <summary>A sound, a voice or an effect at a bone.</summary>
[TemplateRecord]
public sealed class HeroPosEvent : TimelineEvent
{
    /// <summary>The name with "{variation}" in it, where <see cref="name"/> is already one costume's own.</summary>
    public string originalName = "";

    /// <summary>"{variation}" stands for the costume's number.</summary>
    public string name = "";

    /// <summary>"" for none.</summary>
    public string base_bone = "";
    public Vector3 offset;
    public Vector3 offrot;
    public Vector3 offscale = Vector3.One;
    public float particle_scale = 1;

    /// <summary>Whether it follows the bone.</summary>
    public bool is_attach;
    public HeroAttachType attach_type = HeroAttachType.All;

    /// <summary>Effects are left out below it.</summary>
    public EQualityLevel quality_level = EQualityLevel.Lv3;
    public int hero_custom_level;
    public KyBattleHeroCustomLevel.Conditions hero_custom_level_condition;

    /// <summary>By how much chance changes a sound's pitch, up and down.</summary>
    public float pitch;

    /// <summary>The group that chance picks from when there is no name.</summary>
    public int group_id;
    public int override_id;

    /// <summary>Later events find the effect as a bone of this name.</summary>
    public string regist_bone_name = "";

    /// <summary>Takes the place of <see cref="name"/> while the game runs.</summary>
    [NotInTemplate] public string notReadOnlyName = "";

    public string Name
    {
        get => notReadOnlyName.Length > 0 ? notReadOnlyName : name;
        set => notReadOnlyName = value;
    }

    public HeroPosEvent Clone() => (HeroPosEvent)MemberwiseClone();
}
