namespace Vandrix;

/// <summary>Writes the effects of an attack: five values for each, and the id of the skill's row at the end.</summary>
public static class EffectList
{
    public const int ValuesPerEffect = 5;

    /// <summary>A whole list of one effect.</summary>
    public static List<float> Of(MASTER_CARD_ID effect, int recordId, float p1 = 0, float p2 = 0, float p3 = 0, float p4 = 0) =>
        [(int)effect, p1, p2, p3, p4, recordId];

    /// <summary>A whole list for a blow that throws its target up and a little away.</summary>
    public static List<float> OfKnockUp(float force, int recordId) =>
        Of(MASTER_CARD_ID.SKILL_UPPER_DAMAGE, recordId, p2: force * 0.949f, p3: force * 0.316f);

    public static void AddEffect(this List<float> list, MASTER_CARD_ID effect, float p1 = 0, float p2 = 0, float p3 = 0, float p4 = 0) =>
        list.AddRange([(int)effect, p1, p2, p3, p4]);

    public static void AddEffect(this List<float> list, KySkillParamGrowth.Parameter effect) =>
        list.AddEffect((MASTER_CARD_ID)effect.skillType, effect.param1, effect.param2, effect.param3, effect.param4);

    /// <param name="index">from 0; beyond the skill's slots the effect is all zero</param>
    public static KySkillParamGrowth.Parameter EffectAt(this KySkillParamGrowth skill, int index)
    {
        var effect = new KySkillParamGrowth.Parameter();
        skill.GetSkillParam(index, ref effect);
        return effect;
    }
}
