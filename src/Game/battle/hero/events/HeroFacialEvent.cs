namespace Vandrix;

/// <summary>A change of the face.</summary>
[TemplateRecord]
public sealed class HeroFacialEvent : TimelineEvent
{
    public enum Type { Set, Reset, Default, DefOnce, TempOn, TempOff }

    public Type set_type;
    public int facial_id;

    /// <summary>Which of the model's faces.</summary>
    public int face_index;
    public int hero_custom_level;
    public KyBattleHeroCustomLevel.Conditions hero_custom_level_condition;

    public HeroFacialEvent Clone() => (HeroFacialEvent)MemberwiseClone();
}
