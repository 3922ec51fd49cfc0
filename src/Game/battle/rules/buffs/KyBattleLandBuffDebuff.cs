namespace Vandrix;

/// <summary>One lasting effect on a land.</summary>
public sealed class KyBattleLandBuffDebuff
{
    /// <summary>0 for one that is not synchronised.</summary>
    public int Id;

    /// <summary>The use of the skill that made it.</summary>
    public int SkillLinkId;
    public int UserId;

    /// <summary>Seconds. A negative duration has no end.</summary>
    public float LastTime, Duration;
    public bool IsEnable = true;
    public KySkillParamGrowth? ParamLink;
    public KySkillParamGrowth.Parameter SkillParam;
    public ESkillSourceType sourceType;
    public float Param;

    public int EffectId => SkillParam.skillType;
    public float Param1 => SkillParam.param1;
    public float Param2 => SkillParam.param2;
    public float Param3 => SkillParam.param3;
    public float Param4 => SkillParam.param4;
}
